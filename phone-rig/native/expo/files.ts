// The file system, and the pickers that put files into it.
import { fromBase64, uuid } from '../bytes.ts';
import { disk, readFile } from '../disk.ts';
import { askDriver, noteCall, phone } from '../driver.ts';
import { nothing, resolving } from '../standIn.ts';
import { SharedObject, sharedClass } from './objects.ts';

const CACHE = 'file:///cache/';

/**
 * Folders aren't stored, so what lies in one is found by how the addresses begin.
 */
const filesAt = (place: string) => [...disk.keys()].filter((uri) => uri.startsWith(place));

class Entry extends SharedObject {
  uri: string;
  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  validatePath() {}
  get exists() {
    return filesAt(this.uri).length > 0;
  }
  delete() {
    for (const uri of filesAt(this.uri)) disk.delete(uri);
  }
}

class FileSystemDirectory extends Entry {
  constructor(uri: string) {
    super(uri.replace(/\/?$/, '/'));
  }
  /**
   * Stores nothing, so `exists` stays false until a file lies in the folder.
   */
  create() {}
  listAsRecords() {
    // Cuts each address down to its first step: `a.png`, `b/c.png` and `b/d.png` give `a.png`,
    // `b/` and `b/`, and the set below joins the last two.
    const names = filesAt(this.uri).map((uri) => uri.slice(this.uri.length).replace(/\/.*/, '/'));
    return [...new Set(names)].map((name) => ({
      uri: this.uri + name,
      isDirectory: name.endsWith('/'),
    }));
  }
}

class FileSystemFile extends Entry {
  get size() {
    return readFile(this.uri).length;
  }
  create() {
    // A file that is there already loses its bytes. An empty array is truthy, so `readFile` still
    // finds the file.
    disk.set(this.uri, new Uint8Array());
  }
  open() {
    // Appends by storing a new, longer array. The file must exist by the first write, or
    // `readFile` throws.
    const writeBytes = (bytes: Uint8Array) =>
      disk.set(this.uri, Uint8Array.from([...readFile(this.uri), ...bytes]));
    return { writeBytes, close: nothing };
  }
  async write(base64: string) {
    disk.set(this.uri, fromBase64(base64));
  }
  async bytes() {
    return readFile(this.uri);
  }
  async copy(folder: Entry) {
    // Relies on the slash that `FileSystemDirectory` puts at the end of its address.
    disk.set(folder.uri + this.uri.split('/').pop(), readFile(this.uri));
  }
  async move(folder: Entry) {
    // The copy reads the file, so it has to come before the deletion.
    await this.copy(folder);
    this.delete();
  }
  async canPreview() {
    return true;
  }
  async preview() {
    noteCall('preview', this.uri, this.size);
  }
}

/**
 * Each pick holds the driver's picture, whatever its name says, `Bail.pdf` included.
 */
function pick(name: string) {
  disk.set(CACHE + name, fromBase64(askDriver('picture')));
  return { uri: CACHE + name };
}

async function pickPhoto() {
  // The asset's `fileName` differs from the end of its `uri`, since the file lies under a fresh
  // UUID.
  const photo = { fileName: 'Été 1.png', mimeType: 'image/png', type: 'image' };
  const asset = { ...pick(`${uuid()}.png`), ...photo, width: 200, height: 200 };
  return { canceled: false, assets: [asset] };
}

/**
 * Saving ignores what was done to the image: it stores the driver's picture anew.
 */
const Image = sharedClass({ saveAsync: async () => pick(`${uuid()}.jpg`) });
const Context = sharedClass({ renderAsync: async () => new Image() });

export const fileModules = {
  FileSystem: {
    FileSystemFile,
    FileSystemDirectory,
    FileSystemUploadTask: sharedClass(),
    FileSystemDownloadTask: sharedClass(),
    cacheDirectory: CACHE,
    documentDirectory: 'file:///documents/',
    pickFileAsync: async ({ multipleFiles }: { multipleFiles?: boolean }) =>
      multipleFiles ? [pick('Bail.pdf')] : pick('Bail.pdf'),
  },
  ExponentImagePicker: {
    requestCameraPermissionsAsync: resolving({ granted: true, status: 'granted' }),
    launchImageLibraryAsync: pickPhoto,
    // An app that ends while the camera is open never gets an answer, so this promise stays
    // pending.
    launchCameraAsync: () => (phone.camera === 'ends the app' ? new Promise(nothing) : pickPhoto()),
    // The launch after that collects the photo here.
    getPendingResultAsync: async () => (phone.camera === 'has ended the app' ? pickPhoto() : null),
  },
  ExpoImageManipulator: { Context, Image, manipulate: () => new Context() },
  ExpoAsset: { downloadAsync: async (url: string) => CACHE + url },
};
