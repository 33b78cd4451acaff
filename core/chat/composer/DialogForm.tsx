import { useNavigation } from '@react-navigation/native';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { AttachmentsButton } from '../../composer/AttachmentsButton';
import { ButtonCircle } from '../../composer/ButtonCircle';
import { composerStyles, talkFormStyle } from '../../composer/composerStyles';
import { GifContext, openGifSearch } from '../../composer/gifs/openGifSearch';
import { SendButton } from '../../composer/SendButton';
import { useComposer } from '../../composer/useComposer';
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
import { KvIcon } from '../../ui/KvIcon';
import { Separator } from '../../ui/layout/Separator';
import { useIsGone } from '../conversation/useIsGone';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { AttachmentThumbnailList } from './AttachmentThumbnailList';

export type DialogFormHandle = {
  /** Takes up a message that could not be sent. */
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
  const { text, setText, attachments, canSend, maxLength, takeBack, submit } =
    useComposer<string>(composer);
  const input = useRef<TextInputInstance>(null);
  const reason = useIsGone(discussionId)
    ? 'error-object-trune-not-found'
    : 'discussions-connection-server-error';

  useImperativeHandle(ref, () => ({
    takeBack: ({ id, body, sending: { file, gif } = {} }) => {
      const isText = !file && !gif;
      takeBack({ id, text: isText ? body : '', files: file && [file], gifs: gif && [gif] });
      input.current?.focus();
    },
  }));

  const sendAll = () =>
    submit((replaced) => {
      if (!send({ discussionId, text, attachments })) {
        DropDownHolder.showErrorMessage(t(reason));
        return false;
      }
      for (const id of replaced) dispatch(dialogsActions.tempDialogRemoved({ id }));
      onSend();
      return true;
    });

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
            maxLength={maxLength}
            aria-label={t('chat-dialog')}
            placeholder={t('chat-dialog')}
            placeholderTextColor={COLOR_GREY_NIGHT}
            style={composerStyles.input}
          />
          <View {...keepsFocus}>
            <SendButton canSend={canSend} onPress={sendAll} />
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
