import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { KvText } from '../KvText';
import { footer } from '../styles/eventCard';
import { pill } from '../styles/pill';
import { textStyles } from '../styles/textStyles';
import { Touchable } from './Touchable';
import { touchSlop } from './touchArea';

export const EVENT_ACCEPT = 'accept';
export const EVENT_DECLINE = 'decline';

const HEIGHT = 30;

type Props = {
  textDecline?: string;
  textAccept?: string;
  decline?: () => void;
  accept?: () => void;
  /** The choice already made: only the other one is offered. */
  myChoice?: typeof EVENT_ACCEPT | typeof EVENT_DECLINE | '';
  isLoading?: boolean;
  color?: string;
  /** Of the accept half alone. */
  disabled?: boolean;
  isAcceptFirst?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

export function DoubleButton({
  textDecline = '',
  textAccept = '',
  decline,
  accept,
  myChoice = '',
  isLoading = false,
  color,
  disabled = false,
  isAcceptFirst = false,
  containerStyle,
}: Props) {
  const { config } = useConfigContext();
  const acceptColor = color ?? config.color.primary;
  const spinner = isLoading && <ActivityIndicator size="small" color={acceptColor} />;
  const declining = myChoice !== EVENT_DECLINE && (
    <Half
      key={EVENT_DECLINE}
      text={textDecline}
      color={COLOR_BLACK_DEFAULT}
      onPress={decline}
      spinner={spinner}
      style={!myChoice && isAcceptFirst && footer.btn}
    />
  );
  const accepting = myChoice !== EVENT_ACCEPT && (
    <Half
      key={EVENT_ACCEPT}
      text={textAccept}
      color={acceptColor}
      onPress={accept}
      disabled={disabled}
      spinner={spinner}
      style={!myChoice && !isAcceptFirst && footer.btn}
    />
  );
  const halves = isAcceptFirst ? [accepting, declining] : [declining, accepting];
  return (
    <View style={[styles.bar, containerStyle]}>
      {isLoading && myChoice ? <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} /> : halves}
    </View>
  );
}

type HalfProps = {
  text: string;
  color: string;
  onPress?: () => void;
  disabled?: boolean;
  spinner: React.ReactNode;
  style?: StyleProp<ViewStyle>;
};

function Half({ text, color, onPress, disabled, spinner, style }: HalfProps) {
  return (
    <Touchable
      aria-label={text}
      disabled={disabled}
      hitSlop={touchSlop(Number.POSITIVE_INFINITY, HEIGHT)}
      onPress={onPress}
      style={[styles.half, style]}
    >
      {spinner || (
        <KvText
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[textStyles.h2, textStyles.center, { color, opacity: disabled ? 0.4 : 1 }]}
        >
          {text}
        </KvText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    ...pill({ height: HEIGHT, color: COLOR_WHITE_DEFAULT, shadow: 10 }),
    paddingHorizontal: SPACING_S,
  },
  half: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
});
