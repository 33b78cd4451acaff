import { useNavigation } from '@react-navigation/native';
import { memo, use } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { recordError } from '../device/crashReports';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { getRolesSelector } from '../orgs/selectors';
import { openProfile, PUBLIC_PROFILE, SPHERE_PROFILE } from '../profiles/openProfile';
import { useAppSelector } from '../store/hooks';
import { COLOR_BLACK_DEFAULT, FONT_REGULAR } from '../theme/theme';
import { LongPressContext } from '../ui/buttons/pressContexts';
import { copyToClipboard } from '../ui/copyToClipboard';
import { ErrorBoundary } from '../ui/ErrorBoundary';
import { KvText } from '../ui/KvText';
import { useOpenLink } from '../ui/links/useOpenLink';
import { convertText } from './conversion';
import { HTML } from './HTML';
import type { RichLink, RichNode } from './richText';

type TextOfSphere = {
  string: string;
  /** Of links and mentions. */
  color?: string;
  /** The sphere in which mentioned people are shown, and that colours the in-app web page. */
  externalId?: string;
  /** Colours the in-app web page of a text that belongs to no sphere. */
  orgId?: number | string | null;
  /** All the text takes `color`. */
  forceTextColor?: boolean;
};

type Props = TextOfSphere & {
  /** The labels of the organization's roles. */
  roles?: readonly string[];
  defaultTextProps?: TextProps;
};

const NO_ROLES: string[] = [];

function hasUnlinkedPart(node: RichNode | string): boolean {
  if (typeof node === 'string') return /[^\s\u00ad]/.test(node);
  if ('link' in node && node.link) return false;
  return !('children' in node) || node.children.some(hasUnlinkedPart);
}

/** A text of the platform: markdown with HTML, mentions and the platform's markers. */
export function Markdown(props: Props) {
  const { string, color, externalId, forceTextColor, roles = NO_ROLES, defaultTextProps } = props;
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation();
  const openLink = useOpenLink();
  const openRowMenu = use(LongPressContext);
  const accent = color || config.color.primary;
  const textColor = forceTextColor ? accent : COLOR_BLACK_DEFAULT;

  const open = ({ login, href = '' }: RichLink) => {
    if (!login)
      return openLink(href, externalId ? { externalId } : { orgId: props.orgId ?? undefined });
    openProfile(navigation, {
      login,
      ...(externalId ? { type: SPHERE_PROFILE, entityId: externalId } : { type: PUBLIC_PROFILE }),
      enableDiscussion: true,
      moreActionsList: [],
    });
  };

  const nodes = convertText(string, { accent, textColor, roles }, t);
  const hold = ({ href }: RichLink) => {
    // A text of links alone has no other place where its row's menu could be asked for.
    if (href && (!openRowMenu || nodes.some(hasUnlinkedPart))) copyToClipboard(href, t);
    else openRowMenu?.();
  };

  return (
    <HTML
      nodes={nodes}
      onUrlPress={open}
      onUrlLongPress={hold}
      defaultTextProps={defaultTextProps}
    />
  );
}

/** For what people write: it knows the organization's roles, and falls back to the text as typed. */
export const MarkdownWithErrorBoundary = memo(function MarkdownWithErrorBoundary(
  text: TextOfSphere,
) {
  const { orgId } = text;
  const roles = useAppSelector((state) => getRolesSelector(state, { orgId }));
  return (
    // A list reuses its rows: one text's failure mustn't stay with the next.
    <ErrorBoundary
      resetKey={text.string}
      recordError={(failure) => recordError('MARKDOWN_ERROR', String(failure))}
      ErrorComponent={<KvText style={styles.typed}>{text.string}</KvText>}
    >
      <Markdown {...text} roles={roles.map(({ label }) => label)} />
    </ErrorBoundary>
  );
});

const styles = StyleSheet.create({ typed: { fontFamily: FONT_REGULAR } });
