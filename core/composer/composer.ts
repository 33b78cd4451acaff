import { useEffect } from 'react';
import type { Picked } from '../device/files/picked';
import { useAppSelector, useAppStore } from '../store/hooks';
import { releasePicked } from '../store/pickedFiles';
import type { AppDispatch, RootState } from '../store/store';
import {
  type AttachmentsActions,
  type ComposerAttachments,
  initialAttachments,
  type PickedFile,
  type PickedGif,
} from '../tables/attachments';
import type { WrittenBody } from '../tables/unsentWrites';
import { checkFileSize, kindOfType } from '../ui/files';

const change =
  <Type extends Exclude<keyof AttachmentsActions, 'RESET_ATTACHMENT'>>(type: Type) =>
  (composer: string, file: AttachmentsActions[Type]['file']) => ({
    type,
    file,
    meta: { of: composer },
  });

export const addPicture = change('ADD_PICTURE');
export const removePicture = change('REMOVE_PICTURE');
export const addDocument = change('ADD_DOCUMENT');
export const removeDocument = change('REMOVE_DOCUMENT');
export const addGif = change('ADD_GIF');
export const removeGif = change('REMOVE_GIF');

export const resetAttachments = (composer: string) => ({
  type: 'RESET_ATTACHMENT',
  meta: { of: composer },
});

export const getAttachments = (state: RootState, composer: string) =>
  state.attachments[composer] ?? initialAttachments;

export const hasAttachments = ({ pictures, documents, gifs }: ComposerAttachments) =>
  pictures.length + documents.length + gifs.length > 0;

/** Sorts files by what they show. */
export const addFiles =
  (composer: string, files: PickedFile[] = [], gifs: PickedGif[] = []) =>
  (dispatch: AppDispatch) => {
    for (const file of files) {
      dispatch((kindOfType(file.mime) === 'image' ? addPicture : addDocument)(composer, file));
    }
    for (const gif of gifs) dispatch(addGif(composer, gif));
  };

/** How often each composer is on the phone: a thread may be open in two stacks. */
const open = new Map<string, number>();

/**
 * Sorts picked files into a composer, and says whether all of them were within the limit. A video may
 * be ready only after its composer was left: then nobody wants it any more.
 */
export function addPicked(composer: string, files: Picked[], maxFileSize = Infinity) {
  return (dispatch: AppDispatch) => {
    if (!open.has(composer)) {
      releasePicked(files);
      return true;
    }
    const isSmall = ({ size }: Picked) => checkFileSize(size, maxFileSize);
    const tooLarge = files.filter((file) => !isSmall(file));
    dispatch(addFiles(composer, files.filter(isSmall)));
    releasePicked(tooLarge);
    return tooLarge.length === 0;
  };
}

/** What a composer hands over when it sends. */
export function toBody(
  string: string,
  externalId: string,
  { pictures, documents, gifs }: ComposerAttachments,
): WrittenBody {
  return { string, sphere_id: externalId, attachments: { pictures, documents }, gifs };
}

/** What waits in a composer. It goes when the last one of this name does. */
export function useAttachments(composer: string) {
  const store = useAppStore();
  useEffect(() => {
    open.set(composer, (open.get(composer) ?? 0) + 1);
    return () => {
      const left = (open.get(composer) ?? 1) - 1;
      if (left > 0) {
        open.set(composer, left);
        return;
      }
      open.delete(composer);
      const { pictures, documents } = getAttachments(store.getState(), composer);
      store.dispatch(resetAttachments(composer));
      releasePicked([...pictures, ...documents]);
    };
  }, [composer, store]);
  return useAppSelector((state) => getAttachments(state, composer));
}
