import { type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useInvertedWheel } from '../device/views/useInvertedWheel';
import { MESSAGE_STYLE } from '../spheres/card/messageStyle';
import { getMessageStyleSelector } from '../spheres/posts/selectors';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import type { CommentEntity } from '../tables/comments';
import { COLOR_GREY_BG } from '../theme/theme';
import { Comment } from './comments/Comment';
import { readThread } from './requests';
import { useCommentIdsToDisplay } from './selectors';
import { Loader, OldestEnd } from './ThreadEnds';
import { useCommentPages } from './useCommentPages';

export type ThreadListHandle = { scrollToNewest: () => void };

type InSight = { viewableItems: { index?: number | null }[] };

type Props = {
  ref: Ref<ThreadListHandle>;
  parentId: number;
  externalId: string;
  sphereColor: string;
  canWrite: boolean;
  onReply: (comment: CommentEntity) => void;
  onTakeBack: (comment: CommentEntity) => void;
};

const ANY_PART = { itemVisiblePercentThreshold: 1 };
/** A new comment moves the list only for a reader who is at its end. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };
const SCROLL_TRIES = 10;

/** A post and its comments. The list is upside down: it begins with the newest, at the composer. */
export function ThreadList({ ref, sphereColor, ...row }: Props) {
  const { parentId: truneId, externalId } = row;
  const dispatch = useAppDispatch();
  const ids = useCommentIdsToDisplay(truneId);
  const style = useAppSelector((state) => getMessageStyleSelector(state, { truneId }));
  const color = MESSAGE_STYLE[style]?.color ?? sphereColor;

  const seen = useRef(-1);
  useEffect(() => {
    if (ids.length > seen.current) dispatch(readThread(truneId, externalId));
    seen.current = ids.length;
  }, [ids.length, dispatch, truneId, externalId]);

  const { onMove, loadOlder } = useCommentPages(truneId, ids);
  const latest = useRef({ ids, onMove });
  useLayoutEffect(() => {
    latest.current = { ids, onMove };
  });
  // The list takes one such function for its whole life.
  const [onViewable] = useState(() => ({ viewableItems }: InSight) => {
    latest.current.onMove(viewableItems.at(-1)?.index ?? undefined);
  });

  const list = useRef<FlatList<number>>(null);
  useInvertedWheel(list);
  useImperativeHandle(ref, () => ({
    scrollToNewest: () => list.current?.scrollToOffset({ offset: 0 }),
  }));
  const goal = useRef({ id: 0, triesLeft: 0 });
  const scrollToGoal = () => {
    const index = latest.current.ids.indexOf(goal.current.id);
    if (index >= 0) list.current?.scrollToIndex({ index, viewPosition: 0.5 });
  };
  const scrollToComment = (id: number) => {
    goal.current = { id, triesLeft: SCROLL_TRIES };
    scrollToGoal();
  };
  /** Rows are laid out as the list comes near them: it goes as far as it knows, and looks again. */
  const approachGoal = ({ index = 0, averageItemLength = 0 }) => {
    if (goal.current.triesLeft === 0) return;
    goal.current.triesLeft -= 1;
    list.current?.scrollToOffset({ offset: index * averageItemLength, animated: false });
    setTimeout(scrollToGoal, 150);
  };

  return (
    <FlatList
      ref={list}
      inverted
      testID="thread"
      data={ids}
      keyExtractor={String}
      renderItem={({ item, index }) => (
        <Comment
          {...row}
          id={item}
          prevId={ids[index - 1]}
          nextId={ids[index + 1]}
          color={color}
          onScroll={scrollToComment}
        />
      )}
      ListHeaderComponent={<Loader truneId={truneId} color={color} />}
      ListFooterComponent={
        <OldestEnd
          truneId={truneId}
          externalId={externalId}
          color={color}
          shown={ids.length}
          onRetry={loadOlder}
        />
      }
      windowSize={9}
      viewabilityConfig={ANY_PART}
      onViewableItemsChanged={onViewable}
      onScroll={() => onMove()}
      onScrollToIndexFailed={approachGoal}
      maintainVisibleContentPosition={KEEP_PLACE}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: COLOR_GREY_BG },
  content: { flexGrow: 1, justifyContent: 'flex-end' },
});
