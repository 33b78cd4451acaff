import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  getPendingResultAsync,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  requestCameraPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
  VideoExportPreset,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import { typeOfName, UNKNOWN_TYPE } from './fileTypes';
import type { Picked } from './picked';
import { keepCopy } from './pickedCopies';

// A cancelled picker answers with nothing; one that fails, or may not be used, throws.

export const takePhoto = () => openCamera('images');
export const takeVideo = () => openCamera('videos');

async function openCamera(kind: MediaType): Promise<Picked | undefined> {
  if (!(await requestCameraPermissionsAsync()).granted) throw new Error('access-denied');
  return (await keepAssets(await launchCameraAsync({ mediaTypes: [kind] })))[0];
}

/** Several photos, as JPEG, and videos. */
export async function pickFromGallery(
  videoQuality: 'MediumQuality' | 'HighestQuality' = 'MediumQuality',
): Promise<Picked[]> {
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images', 'videos'],
    allowsMultipleSelection: true,
    videoExportPreset: VideoExportPreset[videoQuality],
    preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
    shouldDownloadFromNetwork: true,
  });
  return keepAssets(result, isOtherPicture);
}

/** One photo, which the user crops: to a square in the round frame, else freely. */
export async function pickSingleImage({ isRound = false } = {}): Promise<Picked | undefined> {
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    // iOS crops to squares only, which would cut a photographed paper.
    allowsEditing: isRound || Platform.OS !== 'ios',
    ...(isRound && { aspect: [1, 1], shape: 'oval' }),
  });
  return (await keepAssets(result))[0];
}

/** What was taken or chosen while Android had ended the app. */
export async function takeInterrupted(): Promise<Picked[]> {
  const result = await getPendingResultAsync();
  return result && 'assets' in result ? keepAssets(result, isOtherPicture) : [];
}

/** Files of any type. */
export async function pickDocuments({ multiple = false } = {}): Promise<Picked[]> {
  const { result } = await (multiple
    ? File.pickFileAsync({ multipleFiles: true })
    : File.pickFileAsync({ multipleFiles: false }));
  return Promise.all([result ?? []].flat().map(({ uri }) => keep(uri)));
}

async function keep(uri: string, name?: string | null, type?: string): Promise<Picked> {
  const copy = await keepCopy(uri);
  const filename = name ? withExtension(name, copy.extension) : copy.name;
  const mime = typeOfName(filename) ?? type ?? UNKNOWN_TYPE;
  return { path: copy.uri, filename, mime, size: copy.size };
}

/** The gallery names the original, whatever it has been converted to: "IMG_1.HEIC" for a JPEG. */
function withExtension(name: string, extension: string): string {
  if (!extension || typeOfName(name) === typeOfName(extension)) return name;
  return name.replace(/\.[^.]*$/, '') + extension.toUpperCase();
}

/** One after the other: an old phone has no memory for ten photos at once. */
async function keepAssets({ assets }: ImagePickerResult, needsJpeg = isHeic): Promise<Picked[]> {
  const kept: Picked[] = [];
  for (const asset of assets ?? []) {
    const { fileName, mimeType, width, height } = asset;
    const type = typeOfName(asset.uri) ?? mimeType ?? '';
    const uri = needsJpeg(type) ? await toJpeg(asset.uri) : asset.uri;
    kept.push({ ...(await keep(uri, fileName, mimeType)), width, height });
  }
  return kept;
}

const isHeic = (type: string) => /^image\/hei[cf]/.test(type);
/** As a JPEG, a GIF would no longer move. */
const isOtherPicture = (type: string) => /^image\/(?!jpe?g$|gif$)/.test(type);

async function toJpeg(uri: string): Promise<string> {
  const context = ImageManipulator.manipulate(uri);
  const image = await context.renderAsync();
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.9 });
  context.release();
  image.release();
  return saved.uri;
}
