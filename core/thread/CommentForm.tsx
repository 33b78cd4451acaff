import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { AttachmentsButton } from '../composer/AttachmentsButton';
import { toBody } from '../composer/composer';
import { composerStyles, talkFormStyle } from '../composer/composerStyles';
import { SendButton } from '../composer/SendButton';
import { ThumbnailAttachmentsList } from '../composer/ThumbnailAttachmentsList';
import { useComposer } from '../composer/useComposer';
import { GrowingTextInput } from '../device/views/GrowingTextInput';
import { keepsFocus } from '../device/views/keyboardFocus';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { getMaxFileSizeSelector } from '../spheres/selectors';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { composerOf } from '../tables/attachments';
import type { CommentEntity } from '../tables/comments';
import { COLOR_GREY_NIGHT, SPACING_S } from '../theme/theme';
import { AttachedComment } from './comments/AttachedComment';
import { remove, write } from './comments/requests';
import { MentionsList } from './mentions/MentionsList';
import { useAutocompletePersons } from './mentions/useAutocompletePersons';

export type CommentFormHandle = {
  replyTo: (comment: CommentEntity) => void;
  /** Takes up a comment that could not be sent, with its files and its quote. */
  takeBack: (comment: CommentEntity) => void;
};

type Props = {
  ref: Ref<CommentFormHandle>;
  externalId: string;
  truneId: number;
  sphereColor: string;
  autoFocus?: boolean;
  onSend: () => void;
};

/** The bar at the foot of a thread. What is typed stays in here: no letter draws the list again. */
export function CommentForm({ ref, externalId, truneId, sphereColor, autoFocus, onSend }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const maxFileSize = useAppSelector((state) => getMaxFileSizeSelector(state, { externalId }));
  const composer = composerOf.post(truneId);
  const { text, setText, attachments, canSend, maxLength, takeBack, submit } =
    useComposer<number>(composer);
  const [quoted, setQuoted] = useState<CommentEntity>();
  const input = useRef<TextInputInstance>(null);
  const { field, panel } = useAutocompletePersons({
    externalId,
    text,
    onChangeText: (next) => setText(next.slice(0, maxLength)),
  });

  useImperativeHandle(ref, () => ({
    replyTo: (comment) => {
      setQuoted(comment);
      input.current?.focus();
    },
    takeBack: ({ id, draft, string_original, attached_comment }) => {
      const files = Object.values(draft?.attachments ?? {}).flat();
      takeBack({ id, text: string_original, files, gifs: draft?.gifs });
      setQuoted((chosen) => attached_comment ?? chosen);
      input.current?.focus();
    },
  }));

  const send = () =>
    submit((replaced) => {
      const reply = quoted && { attached_comment_id: quoted.id };
      dispatch(write({ ...toBody(text, externalId, attachments), parent: truneId, ...reply }));
      for (const id of replaced) dispatch(remove(id, truneId));
      setQuoted(undefined);
      onSend();
      return true;
    });

  return (
    <View>
      {quoted && (
        <View style={styles.reply}>
          <AttachedComment
            attachedComment={quoted}
            color={sphereColor}
            close={() => setQuoted(undefined)}
          />
        </View>
      )}
      <MentionsList {...panel} color={sphereColor} />
      <View style={composerStyles.wrapper}>
        <View style={composerStyles.attachments}>
          <AttachmentsButton
            composer={composer}
            externalId={externalId}
            maxFileSize={maxFileSize}
          />
        </View>
        <View style={[talkFormStyle().sendBox, styles.box]}>
          <GrowingTextInput
            {...field}
            ref={input}
            autoFocus={autoFocus}
            enablesReturnKeyAutomatically
            maxLength={maxLength}
            aria-label={t('spherePage-comment')}
            placeholder={t('spherePage-comment')}
            placeholderTextColor={COLOR_GREY_NIGHT}
            style={composerStyles.input}
          />
          <View {...keepsFocus}>
            <SendButton canSend={canSend} onPress={send} />
          </View>
        </View>
      </View>
      <ThumbnailAttachmentsList composer={composer} />
    </View>
  );
}

const styles = StyleSheet.create({
  reply: { paddingTop: SPACING_S, paddingHorizontal: SPACING_S },
  box: { flex: 1 },
});
