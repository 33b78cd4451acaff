import { StyleSheet, type ViewStyle } from 'react-native';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_BG,
  COLOR_GREY_LIGHT,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
} from '../theme/theme';

export const MAX_MESSAGE_LENGTH = 3000;

/** The rounded box around the field of a comment or a chat message, and its send button. */
export const talkFormStyle = (isChat = false) =>
  ({
    sendBox: {
      flexDirection: 'row',
      alignItems: 'flex-end',
      minHeight: 44,
      borderRadius: 22,
      backgroundColor: isChat ? COLOR_GREY_LIGHT : COLOR_GREY_BG,
    },
  }) satisfies Record<string, ViewStyle>;

/** The bar at the foot of a thread or a chat. */
export const composerStyles = StyleSheet.create({
  wrapper: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingVertical: SPACING_S,
    paddingRight: SPACING_S,
  },
  attachments: { flexDirection: 'row', paddingBottom: 2, paddingHorizontal: SPACING_S },
  input: {
    flex: 1,
    maxHeight: 150,
    paddingTop: 12,
    paddingBottom: 12,
    paddingLeft: SPACING_M,
    paddingRight: 0,
    color: COLOR_BLACK_DEFAULT,
    fontFamily: FONT_REGULAR,
    fontSize: 15,
    lineHeight: 20,
  },
  submitButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
