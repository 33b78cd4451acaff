/*
 * Draws the tile of a sphere's video meeting and decides what a press does. The provider is read
 * from the option's details: one kind is joined through the app's own meeting request, another
 * opens as a room in the in-app browser, and the rest lead to a message.
 */
import { encodeComponent } from '../../api/apiPath';
import { useConfigContext } from '../../config/ConfigProvider';
import { openInAppBrowser } from '../../device/addresses/inAppBrowser';
import { joinMeeting, useIsJoining } from '../../events/meeting/joinMeeting';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { press } from '../../store/press';
import type { SphereOption } from '../../tables/spheres';
import { Tile } from './Tile';

const VISIO_TYPE = { BBB: 'bbb', WHEREBY: 'whereby' } as const;

type Props = {
  externalId: string;
  /** Its details name the provider. */
  option: SphereOption;
  color: string;
  /** Says why the tool doesn't open. */
  tell: (title: string, message: string) => void;
};

/** The sphere's video meeting. */
export function VisioTile({ externalId, option: { enabled, details }, color, tell }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { WHEREBY_ROOM_PREFIX } = useConfigContext().config.env;
  const meeting = { external_id: externalId };
  // Follows the same meeting object that joinMeeting is given, so the spinner belongs to this
  // sphere's meeting.
  const isJoining = useIsJoining(meeting);
  // Details that aren't a text count as no provider, which ends in the message with the tool's
  // general name.
  const provider = typeof details === 'string' ? details : '';
  // Matches by the beginning, so a longer value that starts with bbb counts as well, whereas the
  // other provider must match exactly.
  const isPlatformsOwn = provider.startsWith(VISIO_TYPE.BBB);
  const name = t('sphereTools-visio-tool-name');

  // The order matters: a tool that is off must explain itself before any provider is tried.
  const open = () => {
    if (!enabled) return tell(name, t('sphereTools-disabled'));
    if (isPlatformsOwn) return dispatch(joinMeeting(meeting));
    if (provider === VISIO_TYPE.WHEREBY && WHEREBY_ROOM_PREFIX) {
      // The id is encoded because it becomes part of an address.
      const room = WHEREBY_ROOM_PREFIX + encodeComponent(externalId);
      return press(`room ${externalId}`, () => openInAppBrowser(room));
    }
    // Evens out the capitals for the message: OTHER and other both become Other. An empty provider
    // stays empty, and the tool's name is used instead.
    const type = provider.charAt(0).toUpperCase() + provider.slice(1).toLowerCase();
    tell(name, t('sphereTools-visio-not-available', { type: type || name }));
  };

  // An enabled tool of another provider shows that provider's name as its title; otherwise the
  // general name is shown.
  return (
    <Tile
      icon="visio"
      title={(enabled && !isPlatformsOwn && provider) || name}
      enabled={enabled}
      isLoading={isJoining}
      sphereColor={color}
      onPress={open}
    />
  );
}
