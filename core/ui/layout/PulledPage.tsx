import { useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { RefreshControl } from '../../device/views/RefreshControl';
import { COLOR_GREY_BG } from '../../theme/theme';

type Props = Pick<ScrollViewProps, 'children' | 'style' | 'testID'> & {
  color: string;
  /** The spinner shows until its promise has settled. */
  onPull: () => unknown;
};

/** At the very top nothing is held: a phone would slide a banner that arrives there out of sight. */
const FIRST_IN_SIGHT = { minIndexForVisible: 0, autoscrollToTopThreshold: 0 };

/**
 * A page of blocks that is pulled down for news. The block that is being read keeps its place when
 * one above it grows; so only a pull shows the spinner, which pushes them all down.
 */
export function PulledPage({ color, onPull, style, ...page }: Props) {
  const [isPulled, setIsPulled] = useState(false);
  const pull = async () => {
    setIsPulled(true);
    await onPull();
    setIsPulled(false);
  };
  return (
    <ScrollView
      {...page}
      style={[styles.page, style]}
      contentContainerStyle={styles.blocks}
      maintainVisibleContentPosition={FIRST_IN_SIGHT}
      refreshControl={<RefreshControl color={color} refreshing={isPulled} onRefresh={pull} />}
    />
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: COLOR_GREY_BG },
  blocks: { flexGrow: 1 },
});
