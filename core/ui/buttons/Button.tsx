import type { ReactNode } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps, StyleSheet } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { KvText } from '../KvText';
import { BaseButton, type BaseButtonProps } from './BaseButton';

export type ButtonProps = Omit<BaseButtonProps, 'children'> & {
  /** A plain text is drawn in white. */
  children?: ReactNode;
  loading?: boolean;
  loadingProps?: Pick<ActivityIndicatorProps, 'color' | 'size'>;
};

export function Button({ children, loading = false, loadingProps, style, ...props }: ButtonProps) {
  const { config } = useConfigContext();
  const isText = typeof children === 'string';
  return (
    <BaseButton
      aria-label={isText ? children : undefined}
      aria-busy={loading}
      {...props}
      color={config.color.primary}
      style={[styles.button, style]}
    >
      {loading ? (
        <ActivityIndicator {...loadingProps} />
      ) : isText ? (
        <KvText style={styles.label}>{children}</KvText>
      ) : (
        children
      )}
    </BaseButton>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 44, paddingVertical: 12, paddingHorizontal: SPACING_S },
  label: { color: COLOR_WHITE_DEFAULT, textAlign: 'center' },
});
