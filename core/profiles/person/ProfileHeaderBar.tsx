/*
 * Lays a close button, and a menu button if there is a handler for it, over the top of the page.
 * The bar decides nothing itself and passes presses to the two callbacks.
 */
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { HEADER_HEIGHT } from '../../ui/headers/BaseContentHeader';
import { HeaderIcon } from '../../ui/headers/HeaderIcon';

type Props = { onClose: () => void; onMore?: () => void };

export function ProfileHeaderBar({ onClose, onMore }: Props) {
  const { t } = useTranslationContext();
  const look = { color: COLOR_WHITE_DEFAULT, style: styles.button };
  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={styles.bar}>
      <HeaderIcon
        {...look}
        icon="chevron-down"
        iconSize={18}
        accessibilityLabel={t('close')}
        onPress={onClose}
      />
      {onMore && <HeaderIcon {...look} icon="dot-horizontal" onPress={onMore} />}
    </SafeAreaView>
  );
}

/**
 * Being absolute, the bar takes no room in the layout, so the content below has to bring its own
 * top offset, as `HEAD.top` does. With `space-between` a lone close button stays on the left.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  button: { width: 48, height: HEADER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
