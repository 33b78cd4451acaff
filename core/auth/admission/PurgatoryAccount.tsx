import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';
import { type AccountMenuEntry, AccountMenuItem } from '../../account/AccountMenuItem';
import { AppVersion } from '../../account/AppVersion';
import { Logout } from '../../account/Logout';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_INNER_TRUNE } from '../../theme/theme';

/** What a held user may do with their account. */
export function PurgatoryAccount() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const rows: AccountMenuEntry[] = [
    { id: '0', icon: 'cog', title: t('my-account'), routeName: 'MyAccount' },
    {
      id: '1',
      icon: 'informations-o',
      title: t('cgu-and-legal-notice'),
      routeName: 'ExternalLink',
      params: { uri: config.app.legalMentionsUrl },
    },
  ];
  return (
    <ScrollView contentContainerStyle={styles.menu}>
      {rows.map((item) => (
        <AccountMenuItem
          key={item.id}
          item={item}
          onPress={() => navigation.navigate(item.routeName, item.params)}
        />
      ))}
      <Logout />
      <AppVersion />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  menu: { gap: SPACING_INNER_TRUNE, padding: SPACING_INNER_TRUNE },
});
