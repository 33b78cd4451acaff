import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles, COLOR_GREY_NIGHT } from '../../theme/theme';
import { AboveKeyboard } from '../../ui/AboveKeyboard';
import { controlLabel } from '../../ui/controlLabel';
import { KvIcon } from '../../ui/KvIcon';
import { Touchable } from '../../ui/Touchable';

/** A white page without a header, with a cross in its corner. */
export function ClosablePage({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const { t } = useTranslationContext();
  return (
    <AboveKeyboard>
      <SafeAreaView edges={['top']} style={baseStyles.flex1}>
        <Touchable aria-label={controlLabel(t, 'close')} onPress={onClose} style={styles.cross}>
          <KvIcon name="close" size={16} color={COLOR_GREY_NIGHT} />
        </Touchable>
        {children}
      </SafeAreaView>
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({ cross: { alignSelf: 'flex-end', padding: 14 } });
