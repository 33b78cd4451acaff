/*
 * Lists the sign-in choices and gives each row the handler that fits its provider. A real provider
 * goes to oAuth, null to the directory screen and a missing one to the sign-in form. While
 * useModalSignIn reports loading, a spinner replaces the rows.
 */
import { useNavigation } from '@react-navigation/native';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { Provider } from '../../session/oauth';
import type { Opener } from '../../ui/routes/openRoute';
import { useClosing } from '../../ui/routes/useClosing';
import { openOffline } from '../openOffline';
import { useModalSignIn } from '../useModalSignIn';
import { OtherConnectionItem } from './OtherConnectionItem';

export type SignInProviderItem = {
  /** Null is an organization's directory; without one, the row opens the sign-in form. */
  provider?: Provider | null;
  /** Already translated. */
  label: string;
  withImage?: boolean;
};

type Props = { items: SignInProviderItem[]; mode: 'default' | 'button' };

/**
 * Row height and spacing for each mode; the heights match those OtherConnectionItem gives its
 * buttons.
 */
const ROWS = { default: { height: 40, gap: 10 }, button: { height: 44, gap: 15 } };

export function OtherConnections({ items, mode }: Props) {
  const { t } = useTranslationContext();
  const { color } = useConfigContext().config;
  const navigation = useNavigation<Opener>();
  const { close } = useClosing();
  const { oAuth, loadSigninModal, isLoading } = useModalSignIn();
  const { height, gap } = ROWS[mode];

  // Reserves the height of the rows and the gaps between them, so the sheet doesn't collapse
  // around the spinner. Three default rows give 3 * (40 + 10) - 10 = 140.
  if (isLoading) {
    return (
      <View style={[styles.waiting, { height: items.length * (height + gap) - gap }]}>
        <ActivityIndicator aria-label={t('common-loading')} size="large" color={color.primary} />
      </View>
    );
  }
  // Runs during render and returns the handler for a later press. The last two cases pass their
  // next step to close, because this list sits in a sheet that has to go first; for a provider,
  // oAuth supplies the handler.
  const choose = ({ provider }: SignInProviderItem) => {
    if (provider) return oAuth(provider);
    if (provider === null) return () => close(() => openOffline(navigation, 'SigninLDAP'));
    return () => close(loadSigninModal);
  };
  // Labels serve as keys, so they must be unique within a list.
  return (
    <View style={[styles.rows, { gap, paddingTop: gap }]}>
      {items.map((item) => (
        <OtherConnectionItem
          key={item.label}
          item={item}
          isBordered={mode === 'button'}
          onPress={choose(item)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { justifyContent: 'center' },
  rows: { alignSelf: 'center' },
});
