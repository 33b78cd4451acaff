/*
 * Explains the deletion of the account and starts it in two steps. Pressing the link asks the
 * platform for a code, and only when that request succeeds does the dialog open where the code is
 * typed. Nothing is deleted from this screen. The request runs through press, under a key that
 * also tells the link when to show its spinner.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { useTestAccount } from '../../store/useTestAccount';
import { SPACING_M } from '../../theme/theme';
import { openRoute } from '../../ui/routes/openRoute';
import { usePlace } from '../../ui/routes/usePlace';
import { SettingsPage, SettingsText } from '../components/SettingsPage';
import { TextLink } from '../components/TextLink';
import { changeAccount } from '../requests';

/**
 * The press and the busy state find each other by this text, so both must use the same constant.
 */
const ASKING = 'deletion code';

/** Says what a deletion means, and asks the platform for the code that confirms it. */
export function AccountDeletion() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const markPlace = usePlace();
  const { isTestAccount } = useTestAccount();
  const isAsking = useIsPressed(ASKING);

  const askForCode = async () => {
    // A test account stops here: no request goes out and no dialog opens.
    if (isTestAccount) return;
    // The mark is taken before the wait, because the user may leave while the request runs.
    // Without the check that follows, the dialog would open over some other screen.
    const isHere = markPlace();
    await dispatch(changeAccount('accountDeletionRequested'));
    if (isHere()) openRoute(navigation, 'AccountDeletionValidationModal');
  };

  return (
    <SettingsPage>
      <SettingsText>{t('delete-account-description', { app: config.env.APP_NAME })}</SettingsText>
      <SettingsText>{t('delete-account-request')}</SettingsText>
      <View style={styles.link}>
        <TextLink isBusy={isAsking} onPress={() => press(ASKING, askForCode)} style={styles.text}>
          {t('delete-my-account')}
        </TextLink>
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'center', margin: SPACING_M },
  text: { textDecorationLine: 'underline' },
});
