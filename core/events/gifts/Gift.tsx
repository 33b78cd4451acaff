import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { GiftRecord } from '../../tables/trunes';
import { COLOR_GREY_LIGHT, COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { textStyles } from '../../ui/styles/textStyles';

type Props = { gift: GiftRecord; giver?: string; sphereColor: string };

const SIGN = 46;

function getTitle({ type = '', data }: GiftRecord) {
  if (type === 'points') return `${data?.points ?? 0} ${data?.points_name ?? ''}`;
  if (type === 'trunies') return `${data?.trunies ?? 0} trunies`;
  return type === 'badge' ? (data?.badge?.name ?? '') : type;
}

/** The reward that a post gives. */
export function Gift({ gift, giver, sphereColor: color }: Props) {
  const { t } = useTranslationContext();
  const picture = gift.data?.badge?.img;
  const line = (key: string, logins: string | undefined, lines: number) => (
    <KvText numberOfLines={lines} style={[styles.line, textStyles.regular]}>
      {t(key)} <KvText style={[styles.line, { color }]}>{logins}</KvText>
    </KvText>
  );
  return (
    <View style={styles.card}>
      <View style={[styles.icon, { backgroundColor: color }]}>
        <KvIcon name="reward" size={30} color={COLOR_WHITE_DEFAULT} />
      </View>
      <View style={styles.texts}>
        <KvText style={[textStyles.bold, { color }]}>{getTitle(gift).toUpperCase()}</KvText>
        {line('gift-offered-by', giver, 1)}
        {line('gift-to', gift.receivers?.trim().split(/\s+/).join(', '), 3)}
      </View>
      <View style={styles.sign}>
        {gift.type === 'points' && <KvIcon name="star-o" size={SIGN} color={color} />}
        {gift.type === 'trunies' && <KvIcon name="trunies" size={SIGN} color={color} />}
        {gift.type === 'badge' && !!picture && <BadgePicture address={picture} />}
      </View>
    </View>
  );
}

function BadgePicture({ address }: { address: string }) {
  const source = usePictureSource(address);
  return (
    <Image
      source={source}
      recyclingKey={address}
      contentFit="contain"
      accessible={false}
      style={styles.badge}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: SPACING_S,
    flexDirection: 'row',
    borderRadius: SPACING_S,
    overflow: 'hidden',
    backgroundColor: COLOR_GREY_LIGHT,
  },
  icon: { width: 50, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, padding: SPACING_S },
  line: { fontSize: 14, lineHeight: 19 },
  sign: { width: 60, alignItems: 'center', justifyContent: 'center' },
  badge: { width: SIGN, height: SIGN },
});
