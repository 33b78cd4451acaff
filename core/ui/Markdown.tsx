/*
 * Turns marked-up text into HTML and draws that with native views, using the app's own fonts and
 * the link colour it is given. A pressed link is handed to the function from useLinks, which makes
 * the address absolute and then picks one of three ways to open it. The scheme is tested first,
 * then whether the page belongs to the platform.
 */
import { RenderHTML } from '@native-html/render';
import { useNavigation } from '@react-navigation/native';
import MarkdownIt from 'markdown-it';
import { useWindowDimensions } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { openUrl } from '../device/urlOpener';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppStore } from '../store/hooks';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  FONT_BOLD,
  FONT_ITALIC,
  FONT_REGULAR,
  SPACING_M,
} from '../theme/theme';
import { DropDownHolder } from './dialogs/DropDownHolder';
import { getAbsoluteUrl } from './links/absoluteUrl';
import { isInternalUrl, redirectToInternalUrl } from './links/platformLinks';
import { type Opener, openRoute } from './routes/openRoute';

/**
 * Tags written in the text are kept as HTML, bare addresses become links and a single line break
 * is kept as a break.
 */
const converter = new MarkdownIt({ html: true, linkify: true, breaks: true, xhtmlOut: true });

const FONTS = [FONT_REGULAR, FONT_BOLD, FONT_ITALIC];
const BASE_STYLE = { color: COLOR_BLACK_DEFAULT, fontFamily: FONT_REGULAR, fontSize: 16 };
const TEXT_PROPS = { maxFontSizeMultiplier: 1 };
/**
 * Inline styles in the text can't change these two, so the fonts set here hold throughout.
 */
const IGNORED_STYLES = ['fontFamily', 'lineHeight'] as const;
const IGNORED_TAGS = ['head', 'script'];

/**
 * The font file itself is bold, so the weight goes back to normal; otherwise the system may look
 * for a bolder variant of the named font or thicken it.
 */
const heading = (fontSize: number) => ({ fontSize, fontFamily: FONT_BOLD, fontWeight: 'normal' });

const tagStyles = (color: string) => ({
  a: { color, textDecorationColor: color },
  strong: { fontFamily: FONT_BOLD, fontWeight: 'normal' },
  em: { fontFamily: FONT_ITALIC, fontStyle: 'normal' },
  ul: { paddingLeft: SPACING_M },
  ol: { paddingLeft: SPACING_M },
  h1: heading(28),
  h2: heading(22),
  h3: heading(17.5),
  h4: heading(15),
  blockquote: {
    marginHorizontal: 0,
    padding: 6,
    borderLeftWidth: 5,
    borderLeftColor: COLOR_GREY_MEDIUM,
    backgroundColor: COLOR_GREY_LIGHT,
  },
});

/** A text of the platform, written with markup. */
export function Markdown({ string, color }: { string: string; color: string }) {
  const { width } = useWindowDimensions();
  const openLink = useLinks();
  // Where the conversion yields nothing, an empty paragraph is passed on, so the renderer never
  // gets an empty source.
  return (
    <RenderHTML
      source={{ html: converter.render(string) || '<p></p>' }}
      contentWidth={width}
      systemFonts={FONTS}
      baseStyle={BASE_STYLE}
      tagsStyles={tagStyles(color) as never}
      defaultTextProps={TEXT_PROPS}
      ignoredStyles={IGNORED_STYLES as never}
      ignoredDomTags={IGNORED_TAGS}
      renderersProps={{ a: { onPress: (_event, href) => openLink(href) } }}
    />
  );
}

/** Platform pages open their screens, other pages the in-app web page, the rest another app. */
function useLinks() {
  const navigation: Opener = useNavigation();
  const { getState } = useAppStore();
  const { t } = useTranslationContext();
  const { BASIC_URL } = useConfigContext().config.env;
  return (address: string) => {
    const uri = getAbsoluteUrl(address, BASIC_URL);
    // Whatever isn't a web address, such as "mailto:" or "tel:", goes to the system, and a failure
    // to open it is shown with the address. The scheme may be in capitals.
    if (!/^https?:/i.test(uri)) {
      openUrl(uri).catch(() => DropDownHolder.showCustomDropDown(`${t('invalid-link')}${uri}`));
      return;
    }
    if (!isInternalUrl(uri, BASIC_URL)) {
      openRoute(navigation, 'Online', { screen: 'ExternalLink', params: { uri } });
      return;
    }
    // The store is read when the link is pressed, not subscribed to: the ids are current then, and
    // a change in them doesn't redraw the text.
    const { spheres, orgs } = getState();
    const memberships = { sphereAllIds: spheres.allIds, orgAllIds: orgs.allIds };
    const { name, params, key } = redirectToInternalUrl(uri, BASIC_URL, memberships, t);
    openRoute(navigation, name, params as never, key);
  };
}
