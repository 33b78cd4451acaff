import { useLayoutEffect, useRef, useState } from 'react';
import { useAppDispatch } from '../store/hooks';
import type { PickedFile, PickedGif } from '../tables/attachments';
import { useTypedText } from '../ui/routes/typedText';
import { addFiles, hasAttachments, resetAttachments, useAttachments } from './composer';
import { MAX_MESSAGE_LENGTH } from './composerStyles';

type Unsent<Id> = { id: Id; text: string; files?: PickedFile[]; gifs?: PickedGif[] };

/**
 * What is written at the foot of a list. What could not be sent can be taken back into it, and stays in
 * the list until it has gone out from here: so it is never in the composer alone.
 */
export function useComposer<Id>(composer: string) {
  const dispatch = useAppDispatch();
  const attachments = useAttachments(composer);
  const [text, setText] = useState('');
  const canSend = text.trim() !== '' || hasAttachments(attachments);
  useTypedText(canSend && (text || true));
  const [takenBack, setTakenBack] = useState<Unsent<Id>[]>([]);
  const attached: object[] = Object.values(attachments).flat();
  const left = takenBack.filter(
    ({ text: unsent, files = [], gifs = [] }) =>
      (unsent && text.trim()) || [...files, ...gifs].some((file) => attached.includes(file)),
  );
  // What has been taken out of the composer again won't be sent from it.
  if (left.length < takenBack.length) setTakenBack(left);

  // A slow phone hands over two presses before it has drawn what the first one did.
  const isPressed = useRef(false);
  useLayoutEffect(() => {
    isPressed.current = false;
  });

  return {
    text,
    setText,
    attachments,
    canSend,
    // A text taken back above another may be longer than what can be typed: it stays whole.
    maxLength: Math.max(MAX_MESSAGE_LENGTH, text.length),
    takeBack(unsent: Unsent<Id>) {
      if (isPressed.current || left.some(({ id }) => id === unsent.id)) return;
      isPressed.current = true;
      setTakenBack([...left, unsent]);
      setText((typed) => [unsent.text, typed].filter(Boolean).join('\n'));
      dispatch(addFiles(composer, unsent.files, unsent.gifs));
    },
    /** `send` is told what goes out anew, and may leave all as it is by answering false. */
    submit(send: (replaced: Id[]) => boolean) {
      if (!canSend || isPressed.current || !send(left.map(({ id }) => id))) return;
      isPressed.current = true;
      setText('');
      dispatch(resetAttachments(composer));
    },
  };
}
