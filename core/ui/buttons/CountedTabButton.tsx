import type { BottomTabBarButtonProps } from '@react-navigation/bottom-tabs';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { RootState } from '../../store/rootReducer';
import { cappedCount, NewsBadge } from '../NewsBadge';
import { newsLabel } from '../newsLabel';
import { useSeenSelector } from '../routes/CoverWatch';
import { TabButton } from './TabButton';

type Props = BottomTabBarButtonProps & {
  selectCount: (state: RootState) => number;
  isCapped?: boolean;
};

/** The button of a tab that wears a count. As a tab's option, each count would draw the whole bar. */
export function CountedTabButton({ selectCount, isCapped = false, children, ...props }: Props) {
  const { t } = useTranslationContext();
  const count = useSeenSelector(selectCount);
  return (
    <TabButton {...props} aria-label={newsLabel(t, props['aria-label'] ?? '', count)}>
      {children}
      {count > 0 && (
        <NewsBadge style={styles.badge}>{isCapped ? cappedCount(count) : count}</NewsBadge>
      )}
    </TabButton>
  );
}

const styles = StyleSheet.create({
  // At the icon's upper corner: a longer count grows over the icon, not into the next tab.
  badge: { top: 2, right: '50%', marginRight: -26 },
});
