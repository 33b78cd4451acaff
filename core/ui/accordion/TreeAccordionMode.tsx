/*
 * Draws a tree node as two separate areas to press, side by side, with a line below. The first
 * holds the caret and an optional icon and toggles the accordion; the second holds the label and
 * calls onChevronPress, leaving the open state alone. A spinner beside the label shows loading.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT } from '../../theme/theme';
import { MaybeTouchable } from '../buttons/MaybeTouchable';
import { Touchable } from '../buttons/Touchable';
import { KvIcon } from '../KvIcon';
import { Separator } from '../layout/Separator';
import { AccordionChevron, type AccordionControl } from './AccordionChevron';
import { OFFSET_CARET_MARGIN, TreeHeader, TreeLabel, WrapperChevron } from './treeParts';

/**
 * There is no disabled flag here: the caret of a node can always be pressed.
 */
type Props = Omit<AccordionControl, 'disabled'> & {
  label: string;
  /**
   * Despite its name it belongs to the label, not the caret. Without it the trailing chevron isn't
   * drawn.
   */
  onChevronPress?: () => void;
  labelIcon?: string;
  isLoading?: boolean;
};

/** A node of a tree: its caret opens it, its label leads to the node itself. */
export function TreeAccordionMode({
  isOpen,
  onPress,
  chevron,
  label,
  onChevronPress,
  labelIcon,
  isLoading = false,
}: Props) {
  // The caret's touch area is extended on three sides but not to the right, where it would reach
  // into the label.
  return (
    <>
      <TreeHeader>
        <Touchable
          aria-expanded={isOpen}
          aria-label={label}
          hitSlop={{ top: 14, bottom: 14, left: 14 }}
          onPress={onPress}
          style={styles.caret}
        >
          <AccordionChevron {...chevron} name="caret-right" size={18} color={COLOR_GREY_NIGHT} />
          {!!labelIcon && (
            <KvIcon name={labelIcon} size={16} color={COLOR_GREY_NIGHT} style={styles.icon} />
          )}
        </Touchable>
        <MaybeTouchable
          accessibilityRole="link"
          aria-busy={isLoading}
          aria-label={label}
          onPress={onChevronPress}
          style={[styles.label, !labelIcon && styles.besideCaret]}
        >
          <TreeLabel>{label}</TreeLabel>
          {isLoading && <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} />}
          {!!onChevronPress && <WrapperChevron />}
        </MaybeTouchable>
      </TreeHeader>
      <Separator color={COLOR_GREY_MEDIUM} />
    </>
  );
}

/**
 * The same margin follows the caret in both cases: it sits on the icon if there is one, otherwise
 * on the label.
 */
const styles = StyleSheet.create({
  caret: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  icon: { marginLeft: OFFSET_CARET_MARGIN },
  label: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  besideCaret: { marginLeft: OFFSET_CARET_MARGIN },
});
