import { dictionary } from '../../tables/dictionary';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREEN_BRIGHT,
  COLOR_ORANGE_DARK,
  COLOR_RED_BRIGHT,
  COLOR_RED_DEFAULT,
  COLOR_STYLE_IMPORTANT,
  COLOR_STYLE_LOVE,
  COLOR_STYLE_WINTER,
  COLOR_YELLOW_DARK,
} from '../../theme/theme';
import type { IconName } from '../../ui/KvIcon';

/** The colour that a post's style gives it in place of the sphere's, and the badge on its avatar. */
export const MESSAGE_STYLE = dictionary<{ color: string; icon?: IconName }>({
  'ws-style-question': { color: COLOR_BLUE_DEFAULT, icon: 'style-question' },
  'ws-style-suggestion': { color: COLOR_YELLOW_DARK, icon: 'style-suggestion' },
  'ws-style-compliment': { color: COLOR_GREEN_BRIGHT, icon: 'style-compliment' },
  'ws-style-important': { color: COLOR_STYLE_IMPORTANT, icon: 'style-important' },
  'ws-style-problem': { color: COLOR_RED_BRIGHT, icon: 'style-problem' },
  'ws-style-reward': { color: COLOR_YELLOW_DARK },
  'ws-style-winter': { color: COLOR_STYLE_WINTER },
  'ws-style-love': { color: COLOR_STYLE_LOVE },
  'ws-style-sun': { color: COLOR_ORANGE_DARK },
  'ws-style-christmas': { color: COLOR_RED_DEFAULT },
});
