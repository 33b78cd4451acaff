/*
 * Shows a bottom sheet of sign-in choices and leaves what a press does to OtherConnections. The
 * route's params may replace the rows and the display mode; otherwise the three usual rows appear
 * in default mode.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { Provider } from '../session/oauth';
import { SPACING_L } from '../theme/theme';
import { BottomSheets } from '../ui/dialogs/BottomSheets';
import { type ScreenProps, useClosing } from '../ui/routes/useClosing';
import { OtherConnections, type SignInProviderItem } from './components/OtherConnections';
import type { OtherConnectionsRouteParams } from './openOffline';

/** The other ways to sign in. */
export function OtherConnectionsModal({
  route,
}: ScreenProps<OtherConnectionsRouteParams | undefined>) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  // Array order is display order. The directory row has a null provider, which OtherConnections
  // tells apart from a missing one.
  const usualItems: SignInProviderItem[] = [
    {
      provider: Provider.GOOGLE,
      label: t('loginPage-signin-with', { provider: 'Google' }),
      withImage: true,
    },
    {
      provider: Provider.APPLE,
      label: t('loginPage-signin-with', { provider: 'Apple' }),
      withImage: true,
    },
    { provider: null, label: t('ldap-connection'), withImage: true },
  ];
  // Params may be absent altogether. The defaults replace undefined alone, so an empty items array
  // is kept and gives no rows.
  const { mode = 'default', items = usualItems } = route.params ?? {};
  return (
    <BottomSheets withLine onClose={() => close()} containerStyle={styles.sheet}>
      <OtherConnections items={items} mode={mode} />
    </BottomSheets>
  );
}

const styles = StyleSheet.create({ sheet: { paddingHorizontal: SPACING_L } });
