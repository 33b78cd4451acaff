import { extensionOfType } from '../device/files/fileTypes';
import { COLOR_GREY_NIGHT } from '../theme/colors';

const words = (list: string) => list.trim().split(/\s+/);

/** In this order: of two kinds that list an extension, the later one gives the icon. */
const DOCS_TYPE = {
  PDF: { icon: 'file-pdf', ext: words('pdf indd') },
  WORD: { icon: 'file-word', ext: words('doc docx') },
  PPT: { icon: 'file-powerpoint', ext: words('pps ppsx ppt pptx ppx ppm') },
  EXCEL: { icon: 'file-excel', ext: words('xls xlsx xlr') },
  IMAGE: {
    icon: 'file-image',
    ext: words(`
      ase art bmp blp cd5 cit cpt cr2 cut dds dib djvu egt exif gif gpl grf icns ico iff jng jpeg
      jpg jfif jp2 jps lbm max miff mng msp nitf ota pbm pc1 pc2 pc3 pcf pcx pdn pgm PI1 PI2 PI3
      pict pct pnm pns ppm psb psd pdd psp px pxm pxr qfx raw rle sct sgi rgb int bw tga tiff tif
      vtf xbm xcf xpm 3dv amf ai awg cgm cdr cmx dxf e2d eps fs gbr odg svg stl vrml x3d sxd v2d
      vnd wmf emf xar png webp jxr hdp wdp cur ecw liff nrrd pam pgf rgba inta sid ras sun`),
  },
  AUDIO: { icon: 'file-audio', ext: words('mp2 mp3 mp4') },
  VIDEO: {
    icon: 'file-video',
    ext: words(`
      3g2 3gp aaf asf avchd avi drc flv m2v m4p m4v mkv mng mov mp2 mp4 mpe mpeg mpg mpv mxf nsv
      ogg ogv qt rm rmvb roq svi vob webm wmv yuv`),
  },
  TEXT: {
    icon: 'file-text',
    ext: words('odt pages rtf rtfx wdp txt wps readme msg log sub srt xml'),
  },
  TAB: { icon: 'file-numbers', ext: words('ods wks tab tsv rdf numbers') },
  ZIP: { icon: 'file-zip', ext: words('7z gz gzip rar tar tgz zip') },
} satisfies Record<string, { icon: string; ext: string[] }>;

const MEBIBYTE = 1024 * 1024;

export const isImage = (ext: string) => DOCS_TYPE.IMAGE.ext.includes(ext);
export const isVideo = (ext: string) => DOCS_TYPE.VIDEO.ext.includes(ext);

export function getFileIcon(ext: string): { name: string; color: string } {
  const kind = Object.values(DOCS_TYPE).findLast((candidate) => candidate.ext.includes(ext));
  return { name: kind?.icon ?? 'file-pages', color: COLOR_GREY_NIGHT };
}

/** What a file of this MIME type is. A type that the table lacks ("video/hevc") goes by its first half. */
export function kindOfType(mime = ''): 'image' | 'video' | 'other' {
  const ext = extensionOfType(mime);
  if (ext ? isImage(ext) : mime.startsWith('image/')) return 'image';
  if (ext ? isVideo(ext) : mime.startsWith('video/')) return 'video';
  return 'other';
}

export function filterVideos<File extends { mime?: string }>(files: readonly File[]): File[] {
  return files.filter(({ mime }) => kindOfType(mime) === 'video');
}

export const checkFileSize = (size: number, limitInMb: number) => size <= limitInMb * MEBIBYTE;

export const getBasename = (path?: string | null) => (path ? path.split('/').at(-1) : undefined);

/** The name at an address's end, as people read it: "a%20b.pdf" is "a b.pdf". */
export function getDecodedBasename(url?: string): string {
  const name = getBasename(url) ?? '';
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** The text after the name's last dot; the whole name when it has none, so "readme" is a text. */
export const getExtname = (path?: string | null) => getBasename(path)?.split('.').at(-1);

/** A name's extension as `getFileIcon`, `isImage` and `isVideo` take it. */
export const extensionOf = (name?: string | null) => getExtname(name)?.toLowerCase() ?? '';

/** "a.b.pdf" is "a.b" and "pdf"; "Makefile" and ".profile" have no extension. */
export function splitFileName(filename: string): { name: string; ext: string } {
  const dot = filename.lastIndexOf('.');
  if (dot <= 0) return { name: filename, ext: '' };
  return { name: filename.slice(0, dot), ext: filename.slice(dot + 1) };
}

/** File systems take 255 bytes, and a letter may need four. */
const LONGEST_NAME = 50;
const LONGEST_EXTENSION = 12;

/** Paths give these a meaning, and Android refuses a file's address with brackets in it. */
const UNSAFE = /[\p{Cc}\p{Cf}\p{Cs}\\:*?"<>|%#^`[\]{}]/gu;

/** A title that others wrote as a name that stays inside its folder on every phone. */
export function safeFileName(title: string): string {
  const plain = (getBasename(title) ?? '').replace(UNSAFE, '_');
  const { name, ext } = splitFileName(plain.trim());
  const cut = (text: string, length: number) => [...text].slice(0, length).join('');
  const stem = cut(name.replace(/^\.+/, ''), LONGEST_NAME) || 'file';
  return ext ? `${stem}.${cut(ext, LONGEST_EXTENSION)}` : stem;
}
