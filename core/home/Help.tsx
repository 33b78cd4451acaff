/*
 * Offers one menu item, which opens the support form. The form's texts travel as route params, so
 * the screen holds no state of its own and waits for no answer.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';
import { AccountMenuItem } from '../account/AccountMenuItem';
import { useConfigContext } from '../config/ConfigProvider';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { openRoute } from '../ui/routes/openRoute';
import { withComponentOverride } from '../ui/withComponentOverride';

function CoreHelp() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation();
  // The texts are translated at the press and not by the form, which shows them as they come. The
  // form's title, labels and success message therefore all have to be given here.
  const writeToSupport = () =>
    openRoute(navigation, 'SupportFormModal', {
      title: t('contact-support'),
      desc: t('contact-support-text'),
      placeholderSubject: t('subject'),
      placeholderMessage: t('message'),
      buttonLabel: t('send'),
      successMessage: t('contact-support-success'),
    });
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <AccountMenuItem
        item={{
          color: config.color.primaryLight,
          icon: 'forum-sphere',
          title: 'Contacter le support',
          style: styles.item,
        }}
        onPress={writeToSupport}
      />
    </ScrollView>
  );
}
CoreHelp.displayName = CustomScreensKeys.Help;

export const Help = withComponentOverride(CoreHelp);

/**
 * The item's margin is vertical only, as the content's padding already keeps it off the sides.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 15 },
  item: { marginVertical: 15 },
});
