import type { ReactNode } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { baseStyles } from '../../theme/theme';
import { AboveKeyboard } from '../../ui/AboveKeyboard';
import { CloseButton } from '../../ui/CloseButton';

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
