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
  useTypedText(text.trim() !== '');
  const canSend = text.trim() !== '' || hasAttachments(attachments);
  const takenBack = useRef<Id[]>([]);

  // A slow phone hands over two presses before it has drawn what the first one did.
  const isPressed = useRef(false);
  useLayoutEffect(() => {
    isPressed.current = false;
    if (!canSend) takenBack.current = [];
  });

  return {
    text,
    setText,
    attachments,
    canSend,
    // A text taken back above another may be longer than what can be typed: it stays whole.
    maxLength: Math.max(MAX_MESSAGE_LENGTH, text.length),
    takeBack({ id, text: unsent, files, gifs }: Unsent<Id>) {
      if (isPressed.current || takenBack.current.includes(id)) return;
      isPressed.current = true;
      takenBack.current.push(id);
      setText((typed) => [unsent, typed].filter(Boolean).join('\n'));
      dispatch(addFiles(composer, files, gifs));
    },
    /** `send` is told what goes out anew, and may leave all as it is by answering false. */
    submit(send: (replaced: Id[]) => boolean) {
      if (!canSend || isPressed.current || !send(takenBack.current)) return;
      isPressed.current = true;
      setText('');
      dispatch(resetAttachments(composer));
    },
  };
}
