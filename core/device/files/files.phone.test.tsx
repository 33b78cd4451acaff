import { File, Paths } from 'expo-file-system';
import { ImageManipulator } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { createVideoPlayer } from 'expo-video';
import { Platform } from 'react-native';
import { createDownload, hasDownload, removeAllDownloads, removeDownload } from './downloads';
import { copyIdOf, listCopies, readableAddress, removeCopy } from './pickedCopies';
import { pickFromGallery, pickSingleImage } from './pickers';
import { drawVideoFrame } from './videoFrame';

jest.mock('expo-crypto', () => ({ randomUUID: () => String(Math.random()).slice(2) }));
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual('expo-image-picker'),
  launchImageLibraryAsync: jest.fn(),
}));
jest.mock('expo-video', () => ({ createVideoPlayer: jest.fn() }));
jest.mock('expo-image-manipulator', () => ({
  ImageManipulator: { manipulate: jest.fn() },
  SaveFormat: {},
}));

function cached(name: string, content: string) {
  const file = new File(Paths.cache, name);
  file.writeSync(content);
  return file.uri;
}

test("a gallery's photos become JPEGs of the app's own, which an update of the app doesn't lose", async () => {
  const release = () => {};
  const image = {
    release,
    saveAsync: async () => ({ uri: cached('converted.jpg', 'jpeg bytes') }),
  };
  jest
    .mocked(ImageManipulator.manipulate)
    .mockReturnValue({ release, renderAsync: async () => image } as never);
  const assets = [
    { uri: cached('a.heic', 'heic'), fileName: 'IMG_1.HEIC', mimeType: 'image/heic' },
    { uri: cached('b.jpeg', 'b'), fileName: 'Plage.jpg' },
    { uri: cached('c.mov', 'cc'), fileName: null },
    { uri: cached('d.png', 'png'), fileName: 'Écran.png' },
    { uri: cached('e', 'webp'), fileName: 'Affiche.webp', mimeType: 'image/webp' },
    { uri: cached('f.gif', 'gif'), fileName: 'Bravo.gif' },
  ];
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ assets } as never);

  const picked = await pickFromGallery();
  expect(picked).toMatchObject([
    { filename: 'IMG_1.JPG', mime: 'image/jpeg', size: 10 },
    { filename: 'Plage.jpg', mime: 'image/jpeg', size: 1 },
    { filename: 'c.mov', mime: 'video/quicktime', size: 2 },
    { filename: 'Écran.JPG', mime: 'image/jpeg', size: 10 },
    { filename: 'Affiche.JPG', mime: 'image/jpeg', size: 10 },
    { filename: 'Bravo.gif', mime: 'image/gif', size: 3 },
  ]);
  const path = picked[0]?.path ?? '';
  const beforeUpdate = path.replace(Paths.document.uri, 'file:///earlier/');
  expect(beforeUpdate).not.toBe(path);
  expect(new File(readableAddress(beforeUpdate)).textSync()).toBe('jpeg bytes');
  for (const name of ['Bail%20%5B2%5D.pdf', '%ff%']) {
    expect(readableAddress(`file:///picked/1/${name}`)).toMatch(`/picked/1/${name}`);
  }
  expect(copyIdOf('file:///picked/1/..%2F..%2Fstore')).toBeUndefined();
  await removeCopy(copyIdOf(path) ?? '');
  expect(await listCopies()).toHaveLength(5);
});

test('only the round frame cuts a picture to a square', async () => {
  const isCutSquare = async (isRound: boolean) => {
    const assets = [{ uri: cached('g.png', 'png') }];
    const picker = jest.mocked(launchImageLibraryAsync).mockResolvedValue({ assets } as never);
    expect(await pickSingleImage({ isRound })).toMatchObject({ mime: 'image/png' });
    const { allowsEditing, aspect } = picker.mock.lastCall?.[0] ?? {};
    // The frame of iOS knows no other shape.
    return Boolean(allowsEditing && (Platform.OS === 'ios' || aspect));
  };
  expect([await isCutSquare(true), await isCutSquare(false)]).toEqual([true, false]);
});

test('two downloads of one name stay apart', async () => {
  const [one, other] = [createDownload('notes.txt'), createDownload('notes.txt')];
  for (const [download, text] of [
    [one, 'a'],
    [other, 'x'],
    [one, 'b'],
  ] as const) {
    await download.append(Uint8Array.of(text.charCodeAt(0)));
  }
  const paths = [one.finish(), other.finish()] as const;
  expect(paths.map((path) => new File(path).textSync())).toEqual(['ab', 'x']);
  removeDownload(paths[0]);
  expect(paths.map(hasDownload)).toEqual([false, true]);
  removeAllDownloads();
  expect(hasDownload(paths[1])).toBe(false);
});

test("a video's picture is found by its name as it is written on Android, and encoded on iOS", async () => {
  const replaceAsync = jest.fn();
  const player = { replaceAsync, generateThumbnailsAsync: async () => ['frame'], release() {} };
  jest.mocked(createVideoPlayer).mockReturnValue(player as never);
  expect(await drawVideoFrame('file:///picked/1/Ma%20vid%C3%A9o.mp4')).toBe('frame');
  const name = Platform.OS === 'ios' ? 'Ma%20vid%C3%A9o.mp4' : 'Ma vidéo.mp4';
  expect(replaceAsync).toHaveBeenCalledWith(`file:///picked/1/${name}`);
});
