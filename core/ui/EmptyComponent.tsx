import { memo } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { getErrorMessage, type ShownError } from '../api/errorMessages';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useLoad } from '../store/useLoad';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_L, SPACING_S } from '../theme/theme';
import { Button } from './buttons/Button';
import { KvIcon } from './KvIcon';
import { KvText } from './KvText';
import { Size, Spacer } from './layout/Spacer';

type Props = {
  message?: string;
  /** The name of the load that fills the list: the message shows only once that is done. */
  load?: string;
  /** Why there is nothing, for what doesn't load by name. */
  failure?: ShownError | null;
  /** Offered under the reason. */
  onRetry?: () => void;
  isLoading?: boolean;
  /** Shows the message; by default whenever nothing is loading. */
  isDisplaying?: boolean;
  icon?: string;
  loaderSize?: 'small' | 'large';
  textStyle?: StyleProp<TextStyle>;
};

/** What a list shows while it has nothing to list: that it waits, that there is nothing, or why. */
export const EmptyComponent = memo(function EmptyComponent({
  message,
  load,
  failure,
  onRetry,
  isLoading = false,
  isDisplaying,
  icon,
  loaderSize = 'large',
  textStyle,
}: Props) {
  const { t } = useTranslationContext();
  const stand = useLoad(load);
  const isWaiting = isLoading || stand.isWaiting;
  const reason = isWaiting ? undefined : (failure ?? stand.failure);
  const glyph = reason ? 'report' : icon;
  return (
    <View style={styles.container}>
      {isWaiting && <ActivityIndicator size={loaderSize} color={COLOR_GREY_NIGHT} />}
      {(reason || (isDisplaying ?? !isWaiting)) && (
        <View style={styles.message}>
          {glyph && (
            <>
              <KvIcon name={glyph} size={50} color={COLOR_GREY_NIGHT} />
              <Spacer size={Size.L} />
            </>
          )}
          <KvText style={[styles.text, textStyle]}>
            {reason ? getErrorMessage(reason, t) : message}
          </KvText>
        </View>
      )}
      {reason && onRetry && (
        <Button onPress={() => onRetry()} style={styles.retry}>
          {t('common-try-again')}
        </Button>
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
  text: { textAlign: 'center', color: COLOR_BLACK_LIGHT },
  retry: { marginTop: SPACING_S, paddingHorizontal: SPACING_L },
});
