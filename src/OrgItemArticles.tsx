import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import {
  OrgItemArticlesList,
  type OrgItemArticlesProps,
} from '../core/orgs/articles/strip/OrgItemArticlesList';
import { COLOR_BLACK_DEFAULT, COLOR_WHITE_DEFAULT, SPACING_M } from '../core/theme/theme';
import { Touchable } from '../core/ui/buttons/Touchable';
import { KvIcon } from '../core/ui/KvIcon';
import { KvText } from '../core/ui/KvText';
import { openRoute } from '../core/ui/routes/openRoute';

/** Its members find the customer's benefits under their articles. */
const ORG_WITH_LINK = 19081;
const LINK = 'https://www.nivora.example/avantages';

export function OrgItemArticles(props: OrgItemArticlesProps) {
  return (
    <OrgItemArticlesList
      {...props}
      additionalComponent={props.orgId === ORG_WITH_LINK && <ButtonExternalLink />}
    />
  );
}

function ButtonExternalLink() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const open = () =>
    openRoute(navigation, 'Online', { screen: 'ExternalLink', params: { uri: LINK } });
  return (
    <Touchable accessibilityRole="link" onPress={open} style={styles.button}>
      <KvText style={styles.label}>{t('benefits-link')}</KvText>
      <KvIcon name="file-external-link" size={14} color={COLOR_WHITE_DEFAULT} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    marginHorizontal: SPACING_M,
    marginBottom: 12,
    paddingHorizontal: SPACING_M,
    borderRadius: 6,
    backgroundColor: COLOR_BLACK_DEFAULT,
  },
  label: { color: COLOR_WHITE_DEFAULT, fontSize: 14 },
});
