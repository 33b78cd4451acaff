/*
 * Shows one address of the account with its status and what can be done with it. The status and
 * the account's provider decide which controls appear, and useEmailActions does the work behind
 * them. Busy signs come from the press keys, which are built from the address's id, so work on one
 * address doesn't set the other cards spinning.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { type AccountEmail, EmailStatus, selectProvider } from '../../session/accountV2';
import { useAppSelector } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import {
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_INNER_TRUNE,
  SPACING_M,
  SPACING_XXS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { TextLink } from '../components/TextLink';
import { getMailStatus, isPrimaryEmail } from './addresses';
import { removing, resending, useEmailActions } from './useEmailActions';

export function EmailCard({ emailData }: { emailData: AccountEmail }) {
  const { t } = useTranslationContext();
  const { remove, resend, makePrimary } = useEmailActions();
  const hasProvider = useAppSelector(selectProvider);
  const isRemoving = useIsPressed(removing(emailData));
  const isResending = useIsPressed(resending(emailData));
  const { email, status } = emailData;
  const stamp = getMailStatus(status);
  // Two rules lock a card: an outside provider manages the account, or the address is the primary
  // one. Such a card shows neither link nor bin.
  const isEditable = !hasProvider && !isPrimaryEmail(emailData);
  const isPending = status === EmailStatus.PENDING;
  // One link serves two purposes. Without a provider, a PENDING address gets a stamp and the link
  // to resend its confirmation; a VALIDATED one has no stamp and can be made primary; the PRIMARY
  // one has a stamp and no link. An address without a status gets no link either, but keeps its
  // bin.
  const link = t(isPending ? 'resend-email-pending' : 'set-primary-email');
  return (
    <View style={styles.card}>
      <KvText style={[styles.address, isEditable && styles.besideBin]}>{email}</KvText>
      <View style={styles.line}>
        {stamp && (
          <View style={[styles.stamp, { backgroundColor: stamp.color }]}>
            <KvText style={styles.status}>{t(stamp.translationKey)}</KvText>
          </View>
        )}
        {isEditable && !!status && (
          <View style={styles.link}>
            <TextLink
              label={`${link}: ${email}`}
              isBusy={isResending}
              onPress={() => (isPending ? resend : makePrimary)(emailData)}
            >
              {link}
            </TextLink>
          </View>
        )}
      </View>
      {isEditable && (
        <Touchable
          aria-label={`${t('delete')}: ${email}`}
          disabled={isRemoving}
          onPress={() => remove(emailData)}
          style={styles.bin}
        >
          {isRemoving ? (
            <ActivityIndicator color={COLOR_RED_BRIGHT} />
          ) : (
            <KvIcon name="delete" size={18} color={COLOR_RED_BRIGHT} />
          )}
        </Touchable>
      )}
    </View>
  );
}

/**
 * The bin lies over the card's top right corner, outside the flow, so besideBin has to keep a long
 * address from running under it. Its paddingTop of 8 lowers the icon's centre from 22 to 8 + 36 /
 * 2 = 26.
 */
const styles = StyleSheet.create({
  card: { gap: SPACING_INNER_TRUNE, padding: SPACING_M },
  address: { fontSize: 16, lineHeight: 22 },
  besideBin: { marginRight: 33 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACING_INNER_TRUNE },
  stamp: { paddingVertical: SPACING_XXS, paddingHorizontal: SPACING_INNER_TRUNE, borderRadius: 5 },
  status: { color: COLOR_WHITE_DEFAULT, fontFamily: FONT_BOLD, fontSize: 13 },
  link: { marginLeft: 'auto' },
  bin: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 48,
    height: 44,
    paddingTop: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
