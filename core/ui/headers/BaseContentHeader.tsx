import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_BLACK_DEFAULT, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { HeaderBar } from './HeaderBar';
import { HeaderTitle } from './HeaderTitle';
import { drawHeaderPart, type HeaderOptions } from './headerOptions';

export const HEADER_HEIGHT = 44;

export type BaseContentHeaderProps = {
  options: HeaderOptions;
  hasBadge?: boolean;
  count?: number;
  isLoading?: boolean;
  color?: string;
  hideSeparator?: boolean;
  /** Narrow side parts, which leave more room to the title: by default where nothing stands on the right. */
  compact?: boolean;
  /** The title may be a whole question: a long one takes two smaller lines. */
  wrapsTitle?: boolean;
};

export function BaseContentHeader({
  options,
  hasBadge = false,
  count = 0,
  isLoading = false,
  color = COLOR_BLACK_DEFAULT,
  hideSeparator = false,
  compact,
  wrapsTitle,
}: BaseContentHeaderProps) {
  const { title, titleAction, headerTitle } = options;
  const OwnTitle = typeof headerTitle === 'function' ? (headerTitle as ComponentType) : undefined;
  const isCompact = compact ?? !options.headerRight;
  const side = isCompact ? { minWidth: 44 } : { width: 100 };
  return (
    <>
      <View style={styles.row}>
        <View style={[side, !OwnTitle && styles.left]}>{drawHeaderPart(options.headerLeft)}</View>
        <View style={styles.middle}>
          {OwnTitle ? (
            <OwnTitle />
          ) : (
            <HeaderTitle
              title={title}
              wraps={wrapsTitle}
              onPress={titleAction}
              hasBadge={hasBadge}
              count={count}
            />
          )}
        </View>
        <View style={side}>{drawHeaderPart(options.headerRight)}</View>
      </View>
      {!hideSeparator && <HeaderBar color={color} isLoading={isLoading} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'stretch',
    justifyContent: 'space-between',
    height: HEADER_HEIGHT,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  // It gives way before a long title does.
  left: { minWidth: 44, flexShrink: 1e6 },
  middle: { flexGrow: 1, flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
});
