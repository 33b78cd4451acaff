/*
 * Builds the action menu for another person: report, block or unblock, then the caller's own
 * actions. The hook returns a function that opens the menu, or undefined while there is no person,
 * which callers use to hide the button. Each entry leads to a further modal, so choosing one here
 * changes nothing by itself.
 */
import { useNavigation } from '@react-navigation/native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { BlockModalType, ReportTargetType } from '../../spheres/moderation/targets';
import type { MiniProfilePerson } from '../../tables/profiles';
import type { ActionMenuButton } from '../../ui/dialogs/ActionMenu';
import { openRoute } from '../../ui/routes/openRoute';
import { useClosing } from '../../ui/routes/useClosing';
import type { ProfileAction } from '../openProfile';

/** What opens the menu about another person, once they are known. */
export function useProfileMenu(
  person: MiniProfilePerson | undefined,
  isBlocked: boolean,
  moreActionsList: ProfileAction[] = [],
) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { close } = useClosing();
  // This return has to stay below the hooks, whose number must be the same on every render.
  if (!person) return undefined;

  // Both moderation modals receive the login under the name `id`.
  const { login: id, complete_name: completeName } = person;
  const buttonsData: ActionMenuButton[] = [
    {
      name: t('report'),
      icon: 'report',
      onPress: () =>
        openRoute(navigation, 'ReportModal', { id, reportTarget: ReportTargetType.PROFILE }),
    },
    {
      name: t(isBlocked ? 'unblock' : 'block'),
      icon: 'block',
      onPress: () =>
        openRoute(navigation, 'BlockModal', { id, type: BlockModalType.USER, completeName }),
    },
    ...moreActionsList.map(({ name, icon, onPress }) => ({
      name,
      icon,
      onPress: () =>
        openRoute(navigation, 'ValidationModal', {
          title: name,
          description: t('confirm-action'),
          // The caller's action runs after a confirmation, and is handed to `close` instead of
          // being called here, so that the profile is closed along with it.
          onAccept: () => close(onPress),
        }),
    })),
  ];
  return () => openRoute(navigation, 'ActionMenuModal', { buttonsData });
}
