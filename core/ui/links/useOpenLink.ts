import { useNavigation } from '@react-navigation/native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppStore } from '../../store/hooks';
import { type LinkOrigin, openLink } from './openLink';

/** `openLink` for a component. It reads the store at the press, so no change of it draws anything. */
export function useOpenLink() {
  const navigation = useNavigation();
  const { getState } = useAppStore();
  const { t } = useTranslationContext();
  return (address: string, origin?: LinkOrigin) =>
    openLink({ navigation, getState, t }, address, origin);
}
