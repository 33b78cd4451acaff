/*
 * Lays administrators out in a centred row that scrolls sideways once there are more than two.
 * Column width depends on how many there are, so that long names are cut to one line instead of
 * pushing their neighbours away.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { OrgAdmin } from '../tables/orgs';
import { COLOR_BLACK_LIGHT, SPACING_S, SPACING_XXS } from '../theme/theme';
import { KvText } from '../ui/KvText';
import { Avatar } from '../ui/people/Avatar';

type Props = { admins: readonly OrgAdmin[]; displayFullName?: boolean };

/** The administrators of an organization or a sphere, side by side. */
export function AdminsList({ admins, displayFullName = false }: Props) {
  const { width } = useWindowDimensions();
  // On a window 460 wide, a single administrator may take all 460 and two may take 200 each, which
  // still fits without scrolling. Three could need 600, hence scrollEnabled from the third on.
  const maxWidth = admins.length > 1 ? width / 2.3 : width;
  return (
    <ScrollView
      horizontal
      scrollEnabled={admins.length > 2}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {admins.map(({ login, avatar, fullname, complete_name }) => (
        <View key={login} style={[styles.admin, { maxWidth }]}>
          <Avatar avatar={avatar} width={45} />
          {displayFullName && (
            <KvText numberOfLines={1} style={styles.text}>
              {fullname || complete_name}
            </KvText>
          )}
          <KvText numberOfLines={1} style={[styles.text, styles.login]}>{`@${login}`}</KvText>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 1, justifyContent: 'center' },
  admin: { alignItems: 'center', gap: SPACING_XXS, paddingHorizontal: SPACING_S },
  text: { maxWidth: '100%' },
  login: { fontSize: 14, color: COLOR_BLACK_LIGHT },
});
