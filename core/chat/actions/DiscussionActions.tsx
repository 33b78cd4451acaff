import { useNavigation } from '@react-navigation/native';
import type { TextStyle } from 'react-native';
import { DiscussionRight } from '../../../discussions/constants';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { press } from '../../store/press';
import { COLOR_BLACK_LIGHT, COLOR_YELLOW_DEFAULT } from '../../theme/theme';
import { TouchableItem } from '../../ui/dialogs/TouchableItem';
import { openRoute } from '../../ui/routes/openRoute';
import type { useClosing } from '../../ui/routes/useClosing';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { selectDiscussion, useDiscussionInfos } from '../selectors';

type Props = {
  discussionId: string;
  /** The screen or the sheet that holds the rows, and that they close. */
  dialog: ReturnType<typeof useClosing>;
  staysForFavorite?: boolean;
  color?: string;
  style?: TextStyle;
};

const ENDINGS = [
  {
    right: DiscussionRight.LEAVE_PERMANENTLY,
    key: 'discussions-leave',
    icon: 'open-sphere',
    route: 'LeaveDiscussionPermanentlyModal',
  },
  {
    right: DiscussionRight.DESTROY,
    key: 'discussions-remove',
    icon: 'delete',
    route: 'DestroyDiscussionModal',
  },
] as const;

/** What the user may do with a discussion as a whole, in its menu and on its info screen. */
export function DiscussionActions({ discussionId, staysForFavorite = false, ...row }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { addTofavorites, removeFromFavorites } = useDiscussionsContext();
  const { discussionName } = useDiscussionInfos(discussionId);
  const discussion = useAppSelector((state) => selectDiscussion(state, discussionId));
  const isFavorite = discussion?.bookmarked;
  const toggleFavorite = () =>
    press(`favorite ${discussionId}`, () =>
      isFavorite ? removeFromFavorites(discussionId) : addTofavorites(discussionId, discussionName),
    );
  return (
    <>
      <TouchableItem
        {...row}
        name={t(isFavorite ? 'remove-from-favorites' : 'add-to-favorites')}
        icon={isFavorite ? 'star-off' : 'star'}
        iconColor={isFavorite ? COLOR_BLACK_LIGHT : COLOR_YELLOW_DEFAULT}
        goBackAfterPress={!staysForFavorite}
        onPress={toggleFavorite}
      />
      {ENDINGS.filter(({ right }) => discussion?.rights?.includes(right)).map((ending) => (
        <TouchableItem
          {...row}
          key={ending.key}
          name={t(ending.key)}
          icon={ending.icon}
          onPress={() => openRoute(navigation, ending.route, { discussionId })}
        />
      ))}
    </>
  );
}
