import { memo, useEffect, useState } from 'react';
import { subscribeToTalk, unsubscribeFromTalk } from '../../api/liveUpdates';
import { MessageCard } from '../card/MessageCard';
import { isInPlainSight, type Sight, useSight } from './sight';

type Props = { item: number; externalId: string; color: string; sight: Sight; routeKey: string };

const READING_TIME = 1000;
/** A post that a fling carries past within this time isn't worth two messages to the broker. */
const PASSING_TIME = 500;

/** A row of the feed. The list hands it another post when its own has left the screen. */
export const RenderItem = memo(function RenderItem({
  item,
  externalId,
  color,
  sight,
  routeKey,
}: Props) {
  const isVisible = useSight(sight, ({ visible }) => visible.includes(item));
  const isDisabled = useSight(
    sight,
    ({ visible, isScrolling }) => isScrolling && visible.includes(item),
  );
  const isPlain = useSight(sight, (inSight) => isInPlainSight(inSight, item));
  const isLookedAt = useSight(
    sight,
    (inSight) => inSight.isInFront && isInPlainSight(inSight, item),
  );
  // Kept under a menu: else a post marked as unread there would be read again as it closes.
  const [readId, setReadId] = useState(0);
  if (readId !== 0 && (readId !== item || !isPlain)) setReadId(0);

  useEffect(() => {
    if (!isLookedAt) return;
    const timer = setTimeout(() => setReadId(item), READING_TIME);
    return () => clearTimeout(timer);
  }, [isLookedAt, item]);

  useEffect(() => {
    if (item < 0) return;
    const timer = setTimeout(() => subscribeToTalk(item, routeKey), PASSING_TIME);
    return () => {
      clearTimeout(timer);
      unsubscribeFromTalk(item, routeKey);
    };
  }, [item, routeKey]);

  return (
    <MessageCard
      truneId={item}
      externalId={externalId}
      color={color}
      disabled={isDisabled}
      isReadable={readId === item}
      isMinimallyVisible={isVisible}
    />
  );
});
