import type { ViewStyle } from 'react-native';
import {
  COLOR_GREY_LIGHT,
  COLOR_TRANSPARENT,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
  SPACING_XS,
} from '../theme/theme';

/** Around the line of an author's name: the bubble clips what reaches beyond its top. */
export const NAME_SLOP = { top: SPACING_S, bottom: 16, left: SPACING_S, right: SPACING_S };

/** Round but for one corner, which tells one's own bubbles from those of others. */
function corners(isOwner: boolean, isChat: boolean): ViewStyle {
  if (isChat) {
    const square = isOwner ? { borderBottomRightRadius: 0 } : { borderBottomLeftRadius: 0 };
    return { borderRadius: 10, ...square };
  }
  const square = isOwner ? { borderTopLeftRadius: 0 } : { borderTopRightRadius: 0 };
  return { borderRadius: 15, ...square };
}

/** The boxes of a comment's or a chat message's bubble. */
export function bubble(isOwner: boolean, fill: string, isChat = false) {
  const shape = corners(isOwner, isChat);
  return {
    container: { ...shape, backgroundColor: fill, maxWidth: '100%', overflow: 'hidden' },
    wrapper: { ...shape, padding: SPACING_S, backgroundColor: isOwner ? COLOR_TRANSPARENT : fill },
    docsContainer: { ...shape, marginTop: SPACING_XS, backgroundColor: fill },
    callerMessageContainer: {
      borderRadius: 7,
      ...(isOwner
        ? { borderTopLeftRadius: 0, borderBottomRightRadius: 0 }
        : { borderTopRightRadius: 0, borderBottomLeftRadius: 0 }),
      padding: SPACING_S,
      backgroundColor: isOwner ? COLOR_WHITE_DEFAULT : COLOR_GREY_LIGHT,
    },
  } satisfies Record<string, ViewStyle>;
}
