import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { MessageCard } from '../spheres/card/MessageCard';
import { getMessageSelector } from '../spheres/posts/selectors';
import { useAppSelector } from '../store/hooks';
import { useLoad } from '../store/useLoad';
import { COLOR_WHITE_DEFAULT, SPACING_L, SPACING_M, SPACING_XS } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { commentsLoad } from './comments/requests';
import { getThread } from './selectors';

/** So few comments fit one page. */
const FEW = 10;

type LoaderProps = { truneId: number; color: string };

/** It has its height while nothing loads too: nothing moves when something does. */
export function Loader({ truneId, color }: LoaderProps) {
  const isLoading = useAppSelector((state) => getThread(state, truneId).loadingComments);
  return <View style={styles.loader}>{isLoading && <ActivityIndicator color={color} />}</View>;
}

type Props = LoaderProps & { externalId: string; shown: number; onRetry: () => void };

/** Above the oldest comment: the post itself, from the moment when nothing older is left to load. */
export function OldestEnd({ truneId, externalId, color, shown, onRetry }: Props) {
  const { failure } = useLoad(commentsLoad(truneId));
  const isComplete = useAppSelector((state) => {
    const { isAsked, canLoadMore } = getThread(state, truneId);
    const count = getMessageSelector(state, { truneId })?.children.count ?? 0;
    return count <= Math.max(FEW, shown) || (isAsked && !canLoadMore);
  });
  const [displayParent, setDisplayParent] = useState(isComplete);
  if (isComplete && !displayParent) setDisplayParent(true);

  if (displayParent) {
    return (
      <View style={styles.post}>
        <MessageCard
          truneId={truneId}
          externalId={externalId}
          color={color}
          disabled
          isFullscreen
        />
      </View>
    );
  }
  if (failure) return <EmptyComponent failure={failure} onRetry={onRetry} />;
  return (
    <View style={styles.older}>{shown > 0 && <Loader truneId={truneId} color={color} />}</View>
  );
}

const styles = StyleSheet.create({
  loader: { height: SPACING_L, justifyContent: 'center' },
  older: { paddingVertical: SPACING_M },
  post: { marginBottom: SPACING_XS, backgroundColor: COLOR_WHITE_DEFAULT },
});
