import { memo } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, SPACING_L, SPACING_S } from '../theme/theme';
import { KvIcon } from './KvIcon';
import { KvText } from './KvText';
import { Size, Spacer } from './Spacer';

type Props = {
  message?: string;
  isLoading?: boolean;
  /** Shows the message; by default whenever nothing is loading. */
  isDisplaying?: boolean;
  icon?: string;
  loaderSize?: 'small' | 'large';
  textStyle?: StyleProp<TextStyle>;
};

/** What a list shows while it has nothing to list. */
export const EmptyComponent = memo(function EmptyComponent({
  message,
  isLoading = false,
  isDisplaying = !isLoading,
  icon,
  loaderSize = 'large',
  textStyle,
}: Props) {
  const { t } = useTranslationContext();
  return (
    <View style={styles.container}>
      {isLoading && <ActivityIndicator size={loaderSize} color={COLOR_GREY_NIGHT} />}
      {isDisplaying && (
        <View style={styles.message}>
          {icon && (
            <>
              <KvIcon name={icon} size={50} color={COLOR_GREY_NIGHT} />
              <Spacer size={Size.L} />
            </>
          )}
          <KvText style={[styles.text, textStyle]}>{message ?? t('common-on-construct')}</KvText>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_S,
    padding: SPACING_L,
  },
  message: { alignItems: 'center' },
  text: { textAlign: 'center', color: COLOR_GREY_NIGHT },
});
