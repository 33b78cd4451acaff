/*
 * Lays out spheres in one of two ways, each sphere inside a boundary of its own. The mode names
 * what a sphere looks like, not where the list runs: ROW stacks full rows from top to bottom,
 * while COLUMN gives tiles that scroll sideways.
 */
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import type { SphereEntity } from '../../tables/spheres';
import { SPACING_M, SPACING_S } from '../../theme/theme';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { SUMMARY_MODE, type SummaryMode } from '../summaryEntries';
import { SphereItemRoot } from './SphereItemRoot';

/**
 * Keys must differ within a list, so no more than one sphere in it may have an empty id, which
 * becomes '0'.
 */
const keyOf = ({ external_id }: SphereEntity) => external_id || '0';

/** Else the row follows its first tile when another sphere moves in front of it. */
const FROM_THE_START = { disabled: true };

const Gap = () => <View style={styles.gap} />;

/** Spheres in a row that scrolls, or one below the other. */
export function SphereList({ spheres, mode }: { spheres: SphereEntity[]; mode: SummaryMode }) {
  // Callers can pass an empty list without a check, and no padding is left behind.
  if (spheres.length === 0) return null;
  if (mode === SUMMARY_MODE.ROW) {
    return (
      <View style={styles.column}>
        {spheres.map((sphere, index) => (
          <RecordBoundary key={keyOf(sphere)} record={sphere}>
            <SphereItemRoot stack sphere={sphere} withBorder={index > 0} />
          </RecordBoundary>
        ))}
      </View>
    );
  }
  // FlashList reuses the views of tiles that scroll out, so state kept inside a tile could turn up
  // under another sphere.
  return (
    <FlashList
      horizontal
      data={spheres}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <SphereItemRoot sphere={item} />
        </RecordBoundary>
      )}
      ItemSeparatorComponent={Gap}
      maintainVisibleContentPosition={FROM_THE_START}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.ends}
    />
  );
}

const styles = StyleSheet.create({
  gap: { width: SPACING_S },
  ends: { paddingHorizontal: SPACING_S },
  column: { gap: SPACING_S, paddingHorizontal: SPACING_M, paddingBottom: SPACING_S },
});
