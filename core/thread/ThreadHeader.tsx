import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { getIsPrivateSelector, getLastActiveSelector } from '../spheres/posts/selectors';
import { useSphereColor } from '../spheres/useSphereColor';
import { useAppSelector } from '../store/hooks';
import { COLOR_WHITE_DEFAULT } from '../theme/theme';
import type { BaseContentHeaderProps } from '../ui/headers/BaseContentHeader';
import { BaseHeader } from '../ui/headers/BaseHeader';
import { ConnectionBanner } from '../ui/headers/ConnectionBanner';
import { KvIcon } from '../ui/KvIcon';
import { Avatar } from '../ui/people/Avatar';
import type { ThreadRouteParams } from './openThread';
import { getThread } from './selectors';

type Props = BaseContentHeaderProps & { route: { params?: object } };

export function ThreadHeader({ options, route }: Props) {
  const { externalId, truneId } = route.params as ThreadRouteParams;
  const color = useSphereColor(externalId);
  const isLoading = useAppSelector((state) => {
    const { loadingComments, loadingTrune } = getThread(state, truneId);
    return loadingComments || loadingTrune;
  });
  const parts = {
    ...options,
    headerTitle: () => <ViewersThreadHeader truneId={truneId} />,
    headerRight: () => <Lock truneId={truneId} />,
  };
  return (
    <View>
      <BaseHeader compact options={parts} color={color} isLoading={isLoading} />
      <ConnectionBanner />
    </View>
  );
}

const BORDER = { borderWidth: 3, borderColor: COLOR_WHITE_DEFAULT };

/** Those who have last looked at the post. */
function ViewersThreadHeader({ truneId }: { truneId: number }) {
  const viewers = useAppSelector((state) => getLastActiveSelector(state, { truneId }));
  return (
    <View style={styles.viewers}>
      {viewers.map(({ login, avatar }, index) => (
        <Avatar
          key={login}
          width={30}
          avatar={avatar}
          border={BORDER}
          style={index > 0 && styles.overlapping}
        />
      ))}
    </View>
  );
}

function Lock({ truneId }: { truneId: number }) {
  const { t } = useTranslationContext();
  const isPrivate = useAppSelector((state) => getIsPrivateSelector(state, { truneId }));
  if (!isPrivate) return null;
  return (
    <View accessible role="img" aria-label={t('newTrunePage-private')} style={styles.lock}>
      <KvIcon name="lock" size={20} />
    </View>
  );
}

const styles = StyleSheet.create({
  viewers: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  overlapping: { marginLeft: -10 },
  lock: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
