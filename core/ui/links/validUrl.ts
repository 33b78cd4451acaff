const LETTER = 'a-z\\u00a1-\\uffff';
const LABEL = `[${LETTER}\\d](?:[${LETTER}\\d_-]{0,62}[${LETTER}\\d])?`;
const HOST_NAME = `(?:${LABEL}\\.)+[${LETTER}]{2,}\\.?`;

const PRIVATE = String.raw`(?:10|127|169\.254|192\.168|172\.(?:1[6-9]|2\d|3[01]))\.`;
const FIRST = String.raw`(?:[1-9]\d?|1\d\d|2[01]\d|22[0-3])`;
const MIDDLE = String.raw`(?:1?\d{1,2}|2[0-4]\d|25[0-5])`;
const LAST = String.raw`(?:[1-9]\d?|1\d\d|2[0-4]\d|25[0-4])`;
const PUBLIC_IP = String.raw`(?!${PRIVATE})${FIRST}\.${MIDDLE}\.${MIDDLE}\.${LAST}`;

const PUBLIC_URL = new RegExp(
  String.raw`^(?:(?:https?|ftp):)?//(?:\S+@)?(?:${PUBLIC_IP}|${HOST_NAME})(?::\d{2,5})?(?:[/?#]\S*)?$`,
);

/** Whether a whole text is an absolute address on the public web. */
export const isValidUrl = (text: string) => PUBLIC_URL.test(text);
