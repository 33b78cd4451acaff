/*
 * Chooses how to show an automatic post by the kind that getAutomaticKind finds. A welcome and a
 * file added to a box have layouts of their own, filled from fields parsed out of the post's text;
 * other kinds are drawn as Markdown. A post without a kind gives nothing.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { TruneEntity } from '../../tables/trunes';
import { Markdown } from '../../text/Markdown';
import { parseBoxMessage, parseWelcomeMessage } from '../../text/markers';
import { FONT_REGULAR } from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { AutoDelete } from './AutoDelete';
import { getAutomaticKind } from './automaticMessages';

type Props = { trune: TruneEntity; messageColor: string; externalId: string };

/** What stands under the header of a post that the platform wrote. */
export function AnonymousMessage({ trune, messageColor: color, externalId }: Props) {
  const kind = getAutomaticKind(trune);
  if (kind === 'welcome') return <Welcome message={trune} color={color} />;
  if (kind === 'box') return <BoxFile message={trune} color={color} />;
  // Here kind is either a remaining kind or falsy, and a falsy one is returned as it is, so
  // nothing is drawn.
  return kind && <Markdown string={trune.string_original} color={color} externalId={externalId} />;
}

type CardProps = { message: TruneEntity; color: string };

function Welcome({ message, color }: CardProps) {
  const { t } = useTranslationContext();
  // If the text can't be parsed, the name is undefined and the greeting stands without it.
  const name = parseWelcomeMessage(message.string_original)?.fullname;
  // The face comes from the first picture attached to the post, and is left out when there is
  // none.
  const avatar = message.pictures?.[0]?.path;
  return (
    <View style={styles.row}>
      {!!avatar && <Avatar avatar={avatar} width={55} />}
      <KvText style={styles.text}>
        {!!name && <KvText style={[styles.name, { color }]}>{`${name} `}</KvText>}
        {t('trune-welcome')}
      </KvText>
    </View>
  );
}

function BoxFile({ message, color }: CardProps) {
  const { t } = useTranslationContext();
  // The empty object lets the destructuring work when parsing gives nothing. All three fields must
  // then be filled, even sphereName, which isn't displayed; otherwise the general error text
  // appears.
  const { login, fileName, sphereName } = parseBoxMessage(message.string_original) ?? {};
  // The countdown stands outside the choice, so it also shows under the error text.
  return (
    <>
      {login && fileName && sphereName ? (
        <KvText style={styles.text}>
          <KvText style={[styles.text, { color }]}>{`@${login} `}</KvText>
          {`${t('box-file-added')}\n${fileName}`}
        </KvText>
      ) : (
        <KvText style={[styles.text, { color }]}>{t('error-default')}</KvText>
      )}
      <AutoDelete trune={message} color={color} />
    </>
  );
}

/**
 * Shrinking lets a long text wrap beside the avatar instead of running out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flexShrink: 1, fontFamily: FONT_REGULAR, fontSize: 16, lineHeight: 22 },
  name: { fontSize: 16 },
});
