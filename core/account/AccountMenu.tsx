/*
 * Lays out the menu's rows in one scrolling column, with the logout button and the version below
 * them. Each row only reports its press; the navigation is done here, with the entry's route and
 * params.
 */
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SPACING_INNER_TRUNE, SPACING_M } from '../theme/theme';
import { type AccountMenuEntry, AccountMenuItem } from './AccountMenuItem';
import { AppVersion } from './AppVersion';
import { Logout } from './Logout';

/** Rows that open their routes, and under them the way out and the app's version. */
export function AccountMenu({ data }: { data: AccountMenuEntry[] }) {
  // With `ParamListBase` any string is accepted as a route, so the compiler doesn't notice a
  // misspelled `routeName`.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <ScrollView contentContainerStyle={styles.menu}>
      <View style={styles.rows}>
        {data.map((item) => (
          <AccountMenuItem
            key={item.id}
            item={item}
            onPress={() => navigation.navigate(item.routeName, item.params)}
          />
        ))}
      </View>
      <Logout />
      <AppVersion />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  menu: { paddingHorizontal: SPACING_M },
  rows: { gap: SPACING_INNER_TRUNE, marginVertical: SPACING_M },
});
