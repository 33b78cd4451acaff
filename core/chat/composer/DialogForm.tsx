import { useNavigation } from '@react-navigation/native';
import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { AttachmentsButton } from '../../composer/AttachmentsButton';
import { ButtonCircle } from '../../composer/ButtonCircle';
import {
  addDocument,
  addGif,
  addPicture,
  hasAttachments,
  resetAttachments,
  useAttachments,
} from '../../composer/composer';
import { composerStyles, MAX_MESSAGE_LENGTH, talkFormStyle } from '../../composer/composerStyles';
import { GifContext, openGifSearch } from '../../composer/gifs/openGifSearch';
import { SendButton } from '../../composer/SendButton';
import { GrowingTextInput } from '../../device/views/GrowingTextInput';
import { keepsFocus } from '../../device/views/keyboardFocus';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { composerOf } from '../../tables/attachments';
import { type Dialog, dialogsActions } from '../../tables/dialogs';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT, SPACING_XS } from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { kindOfType } from '../../ui/files';
import { KvIcon } from '../../ui/KvIcon';
import { Separator } from '../../ui/layout/Separator';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { AttachmentThumbnailList } from './AttachmentThumbnailList';

export type DialogFormHandle = {
  /** Takes a message that could not be sent out of the list. */
  takeBack: (copy: Dialog) => void;
};

type Props = {
  ref: Ref<DialogFormHandle>;
  discussionId: string;
  autoFocus?: boolean;
  onSend: () => void;
};

const MEBIBYTE = 1_048_576;

/** The bar at the foot of a chat. What is written is sent, or still in here. */
export function DialogForm({ ref, discussionId, autoFocus, onSend }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { send, uploadMaxFileSize } = useDiscussionsContext();
  const composer = composerOf.discussion(discussionId);
  const attachments = useAttachments(composer);
  const [text, setText] = useState('');
  const input = useRef<TextInputInstance>(null);

  // A slow phone hands over two presses before it has drawn what the first one did.
  const isPressed = useRef(false);
  useLayoutEffect(() => {
    isPressed.current = false;
  });

  useImperativeHandle(ref, () => ({
    takeBack: ({ id, body, sending: { file, gif } = {} }) => {
      if (isPressed.current) return;
      isPressed.current = true;
      const addFile = kindOfType(file?.mime) === 'image' ? addPicture : addDocument;
      if (file) dispatch(addFile(composer, file));
      else if (gif) dispatch(addGif(composer, gif));
      else setText((typed) => [body, typed].filter(Boolean).join('\n'));
      dispatch(dialogsActions.tempDialogRemoved({ id }));
      input.current?.focus();
    },
  }));

  const canSend = text.trim() !== '' || hasAttachments(attachments);
  const submit = () => {
    if (!canSend || isPressed.current) return;
    if (!send({ discussionId, text, attachments })) {
      DropDownHolder.showErrorMessage(t('discussions-connection-server-error'));
      return;
    }
    isPressed.current = true;
    dispatch(resetAttachments(composer));
    setText('');
    onSend();
  };

  return (
    <View>
      <Separator color={COLOR_GREY_MEDIUM} />
      <View style={composerStyles.wrapper}>
        <View style={[composerStyles.attachments, styles.buttons]}>
          <AttachmentsButton
            isChat
            composer={composer}
            maxFileSize={uploadMaxFileSize && uploadMaxFileSize / MEBIBYTE}
          />
          <GifButton composer={composer} />
        </View>
        <View style={[talkFormStyle(true).sendBox, styles.box]}>
          <GrowingTextInput
            ref={input}
            value={text}
            onChangeText={setText}
            autoFocus={autoFocus}
            enablesReturnKeyAutomatically
            maxLength={MAX_MESSAGE_LENGTH}
            aria-label={t('chat-dialog')}
            placeholder={t('chat-dialog')}
            placeholderTextColor={COLOR_GREY_NIGHT}
            style={composerStyles.input}
          />
          <View {...keepsFocus}>
            <SendButton canSend={canSend} onPress={submit} />
          </View>
        </View>
      </View>
      <AttachmentThumbnailList composer={composer} attachments={attachments} />
    </View>
  );
}

function GifButton({ composer }: { composer: string }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const open = () =>
    openGifSearch(navigation, { context: GifContext.DISCUSSION, contextId: composer });
  return (
    <Touchable aria-label={controlLabel(t, 'gif')} hitSlop={touchSlop(40)} onPress={open}>
      <ButtonCircle>
        <KvIcon name="gif" size={22} color={COLOR_GREY_NIGHT} />
      </ButtonCircle>
    </Touchable>
  );
}

const styles = StyleSheet.create({ buttons: { paddingHorizontal: SPACING_XS }, box: { flex: 1 } });
