/*
 * Shows the host's avatar and name above one or two lines that say where the invitation leads.
 * Which lines appear depends on which of the two names is empty, and a press on the host's name
 * goes to the caller's handler.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { InvitationEntity } from '../../tables/invitations';
import { FONT_BOLD, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { textStyles } from '../../ui/styles/textStyles';

type Props = {
  host: InvitationEntity['host'];
  /**
   * Empty for an invitation to an organization alone: the first line then uses the other wording
   * and the organization's name.
   */
  sphereName: string;
  /**
   * With the sphere Garden and the organization Town, the first line names Garden and the second
   * Town. With Town alone, it moves to the first line and the second is left out, so it isn't
   * named twice.
   */
  orgName: string;
  loadMiniProfile: () => void;
};

/** Who invites, and where to. */
export function InvitationHeader({ host, sphereName, orgName, loadMiniProfile }: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  return (
    <View style={styles.row}>
      <Avatar width={35} avatar={host.avatar} />
      <View style={styles.texts}>
        <Touchable
          accessibilityRole="link"
          hitSlop={touchSlop(Number.POSITIVE_INFINITY, 18)}
          onPress={loadMiniProfile}
        >
          <KvText numberOfLines={1} style={[textStyles.h3, { color: config.color.primary }]}>
            {host.complete_name ?? `@${host.login}`}
          </KvText>
        </Touchable>
        <KvText style={styles.line}>
          {t(sphereName ? 'invitations-invited-you' : 'invitations-invited-you-org')}
          <KvText style={styles.name}>{sphereName || orgName}</KvText>
        </KvText>
        {sphereName !== '' && orgName !== '' && (
          <KvText style={styles.line}>
            {t('invitations-from-org')}
            <KvText style={styles.name}>{orgName}</KvText>
          </KvText>
        )}
      </View>
    </View>
  );
}

/**
 * The texts take the width that the avatar leaves, so a long name is cut to one line instead of
 * running out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACING_S },
  texts: { flex: 1 },
  line: { lineHeight: 20 },
  name: { fontFamily: FONT_BOLD },
});
