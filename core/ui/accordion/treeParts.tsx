import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
} from '../../theme/theme';
import { BaseText } from '../BaseText';
import { KvIcon } from '../KvIcon';

/** The width of a node's caret, by which each deeper level stands further in. */
export const OFFSET_WIDTH = 18;
export const OFFSET_CARET_MARGIN = 5;

export function TreeHeader({ children }: { children: ReactNode }) {
  return <View style={treeStyles.header}>{children}</View>;
}

export function TreeLabel({ children, color }: { children: string; color?: string }) {
  return (
    <BaseText numberOfLines={1} style={[styles.label, { color: color || COLOR_BLACK_DEFAULT }]}>
      {children}
    </BaseText>
  );
}

export function WrapperChevron() {
  return (
    <View style={styles.chevron}>
      <KvIcon name="chevron-left" size={15} color={COLOR_GREY_NIGHT} />
    </View>
  );
}

export const treeStyles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
});

const styles = StyleSheet.create({
  label: {
    flex: 1,
    marginLeft: 10,
    marginRight: 20,
    fontFamily: FONT_REGULAR,
    fontSize: 15,
    lineHeight: 20,
  },
  chevron: { width: 30, alignItems: 'center', transform: [{ rotate: '180deg' }] },
});
