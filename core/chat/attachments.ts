import type { Translate } from '../i18n/TranslationProvider';
import type { Dialog } from '../tables/dialogs';
import { extensionOf, getDecodedBasename, isImage, isVideo } from '../ui/files';
import { isTenorGif } from '../ui/links/outsideLinks';
import { isValidUrl } from '../ui/links/validUrl';

export type Attachment = { url: string; name: string; kind: 'image' | 'video' | 'file' };

/** An address on this phone counts only on the user's own unsent copy: others could name any file. */
export function attachmentOf({ attachedUrl: url, sending }: Dialog): Attachment | undefined {
  if (!url || !(sending || isValidUrl(url))) return undefined;
  const name = sending?.file?.filename ?? getDecodedBasename(url);
  const extension = extensionOf(name);
  return { url, name, kind: isImage(extension) ? 'image' : isVideo(extension) ? 'video' : 'file' };
}

/** A message on one line: its text, or the kind of its attachment. */
export function previewOf(dialog: Dialog, t: Translate): string {
  const attachment = attachmentOf(dialog);
  if (!attachment) return dialog.body.replace(/\s/g, ' ');
  return t(`chat-dialog-${isTenorGif(attachment.url) ? 'gif' : attachment.kind}`);
}
