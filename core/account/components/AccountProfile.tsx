/*
 * Draws a card from the account record in the store: picture and names, then the bio, then the
 * number of trunies. Each of these three parts appears only when its own field is filled, so a
 * partly filled record gives a smaller card and no blank places. Nothing is loaded or changed
 * here; the card follows the store through selectAccount.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { MiniProfileHeader } from '../../profiles/components/MiniProfileHeader';
import { selectAccount } from '../../session/account';
import { useAppSelector } from '../../store/hooks';
import { Markdown } from '../../text/Markdown';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  COLOR_YELLOW_DARK,
  SPACING_INNER_TRUNE,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';

/** The signed-in user's card. */
export function AccountProfile() {
  const { toNumber } = useTranslationContext();
  const { config } = useConfigContext();
  const { login, complete_name, avatar, bio, trunies } = useAppSelector(selectAccount);
  // The double negation turns an empty login or bio into false, since React Native wants no bare
  // string inside a View. The number is compared with null instead: 0 trunies still shows its
  // pill, while null and undefined hide it.
  return (
    <View style={styles.card}>
      {!!login && (
        <MiniProfileHeader completeName={complete_name} login={login}>
          <Avatar avatar={avatar} width={80} style={styles.avatar} />
        </MiniProfileHeader>
      )}
      {!!bio && (
        <>
          <View style={styles.bar} />
          <ScrollView alwaysBounceVertical={false} style={styles.bio}>
            <Markdown string={bio} color={config.color.primary} />
          </ScrollView>
        </>
      )}
      {trunies != null && (
        <View style={styles.pill}>
          <KvIcon name="trunies" size={18} color={COLOR_YELLOW_DARK} />
          <KvText>{` ${toNumber(trunies, { precision: 0 })} trunies`}</KvText>
        </View>
      )}
    </View>
  );
}

/**
 * A ScrollView grows into free room by default; flexGrow 0 stops that, so a short bio takes just
 * its own height. The pill's radius of 16 is half its height of 32, which makes its ends fully
 * round.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: SPACING_S,
    paddingVertical: SPACING_L,
    paddingHorizontal: SPACING_M,
    borderBottomWidth: 1,
    borderBottomColor: COLOR_GREY_MEDIUM,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  avatar: { marginBottom: SPACING_INNER_TRUNE },
  bar: { width: 40, height: 3, borderRadius: 2, backgroundColor: COLOR_GREY_SEPARATOR },
  // The card stands still over the menu: a long text must leave it room.
  bio: { flexGrow: 0, maxHeight: 76, maxWidth: '100%' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 32,
    paddingHorizontal: SPACING_M,
    borderRadius: 16,
    backgroundColor: COLOR_GREY_LIGHT,
  },
});
