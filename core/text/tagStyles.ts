import type { MixedStyleRecord } from '@native-html/transient-render-engine';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  SPACING_S,
  SPACING_XS,
} from '../theme/theme';

export const TEXT_FONT_SIZE = 16;

const spaced = { marginTop: SPACING_S, marginBottom: SPACING_S };
const heading = (fontSize: number) => ({ fontSize, marginTop: 16, marginBottom: SPACING_XS });
const onGrey = { color: COLOR_BLACK_DEFAULT, backgroundColor: COLOR_GREY_LIGHT };
const cell = { padding: SPACING_XS, borderWidth: 0.5, borderColor: COLOR_GREY_MEDIUM };

/** What differs from a browser's own styles. Size and colour that aren't named are inherited. */
export const tags = (color: string): MixedStyleRecord => ({
  p: spaced,
  a: { color, textDecorationColor: color },
  center: { textAlign: 'center' },
  ul: { ...spaced, paddingLeft: 0 },
  ol: { ...spaced, paddingLeft: 0 },
  h1: heading(28),
  h2: heading(22),
  h3: heading(17.5),
  h4: heading(15),
  h5: heading(13),
  h6: heading(11),
  code: onGrey,
  pre: { ...spaced, ...onGrey, padding: 6 },
  blockquote: {
    ...onGrey,
    marginTop: SPACING_XS,
    marginBottom: SPACING_XS,
    marginLeft: 0,
    marginRight: 0,
    padding: 6,
    borderLeftWidth: 5,
    borderLeftColor: COLOR_GREY_MEDIUM,
  },
  table: spaced,
  td: cell,
  th: { ...cell, ...onGrey },
});

export function classes(color: string): MixedStyleRecord {
  const plainLink = { color, textDecorationLine: 'none' } as const;
  return { mention: plainLink, tag: plainLink };
}
