import { typeOfName, UNKNOWN_TYPE } from './fileTypes';
import type { Picked } from './picked';
import { keepCopy } from './pickedCopies.web';

const CAMERA = { capture: 'environment' };

export const takePhoto = async () => (await pick({ accept: 'image/*', ...CAMERA }))[0];
export const takeVideo = async () => (await pick({ accept: 'video/*', ...CAMERA }))[0];
export const pickFromGallery = () => pick({ accept: 'image/*,video/*', multiple: '' });
/** A browser has nothing to crop with. */
export const pickSingleImage = async () => (await pick({ accept: 'image/*' }))[0];
export const takeInterrupted = async (): Promise<Picked[]> => [];
export const pickDocuments = ({ multiple = false } = {}) => pick(multiple ? { multiple: '' } : {});

async function pick(attributes: Record<string, string>): Promise<Picked[]> {
  const input = document.createElement('input');
  for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value);
  Object.assign(input, { type: 'file', hidden: true });
  document.body.append(input);
  await new Promise((resolve) => {
    input.addEventListener('change', resolve);
    input.addEventListener('cancel', resolve);
    input.click();
  });
  input.remove();
  return Promise.all([...(input.files ?? [])].map(keep));
}

async function keep(file: File): Promise<Picked> {
  const mime = file.type || (typeOfName(file.name) ?? UNKNOWN_TYPE);
  const path = await keepCopy(file);
  const dimensions = mime.startsWith('image/') ? await measure(file) : undefined;
  return { path, filename: file.name, mime, size: file.size, ...dimensions };
}

async function measure(file: File) {
  const picture = await createImageBitmap(file).catch(() => undefined);
  const dimensions = picture && { width: picture.width, height: picture.height };
  picture?.close();
  return dimensions;
}
