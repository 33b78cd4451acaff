import mime from 'mime';

/** The usual extension of a MIME type. */
export const extensionOfType = (type: string) => mime.getExtension(type) ?? undefined;

/** The MIME type that a file's name stands for, in capitals too. */
export const typeOfName = (name: string) => mime.getType(name) ?? undefined;

export const UNKNOWN_TYPE = 'application/octet-stream';
