import type { ReactNode } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { baseStyles } from '../../theme/theme';
import { CloseButton } from '../../ui/buttons/CloseButton';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';

/** A white page without a header, with a cross in its corner. */
export function ClosablePage({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  return (
    <AboveKeyboard>
      <SafeAreaView edges={['top']} style={baseStyles.flex1}>
        <CloseButton onPress={onClose} />
        {children}
      </SafeAreaView>
    </AboveKeyboard>
  );
}
