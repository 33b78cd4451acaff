import { View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { KvIcon } from '../../ui/KvIcon';
import { pill } from '../../ui/styles/pill';

const HEIGHT = 25;

/** Ends a row that was cut. Without `onPress` it is a mere sign, inside something pressable. */
export function ViewMoreButton({
  sphereColor,
  onPress,
}: {
  sphereColor: string;
  onPress?: () => void;
}) {
  const { t } = useTranslationContext();
  const dots = <KvIcon name="dot-horizontal" size={15} color={sphereColor} />;
  if (!onPress) return <View style={sign}>{dots}</View>;
  return (
    <KvButton aria-label={t('common-show-more')} circleButton height={HEIGHT} onPress={onPress}>
      {dots}
    </KvButton>
  );
}

const sign = pill({ height: HEIGHT, color: COLOR_WHITE_DEFAULT, isCircle: true });
