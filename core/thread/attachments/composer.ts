import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/store';
import {
  type AttachmentsActions,
  type ComposerAttachments,
  initialAttachments,
} from '../../tables/attachments';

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

/** What waits in a composer. It goes when the composer does. */
export function useAttachments(composer: string) {
  const dispatch = useAppDispatch();
  useEffect(() => () => void dispatch(resetAttachments(composer)), [composer, dispatch]);
  return useAppSelector((state) => getAttachments(state, composer));
}
