import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { ButtonCircle, raised } from '../../composer/ButtonCircle';
import { useConfigContext } from '../../config/ConfigProvider';
import { keepsFocus, outOfReach } from '../../device/views/keyboardFocus';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_DARK, COLOR_WHITE_DEFAULT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import type { getPrivacies, TrunePrivacy } from '../privacies';

type Props = {
  privacies: ReturnType<typeof getPrivacies>;
  privacy: TrunePrivacy;
  setPrivacy: (privacy: TrunePrivacy) => void;
};

/** Shows who may read the new post, and unfolds the other choices above itself. */
export function PrivacyBtn({ privacies, privacy, setPrivacy }: Props) {
  const { t } = useTranslationContext();
  const brand = useConfigContext().config.color.primary;
  const [isExtended, setIsExtended] = useState(false);
  const choices = Object.entries(privacies);

  const shown = useSharedValue(0);
  useEffect(
    () => shown.set(withTiming(isExtended ? 1 : 0, { duration: 200 })),
    [shown, isExtended],
  );
  const unfolding = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: (1 - shown.get()) * 25 }],
  }));

  const choose = (choice: string) => {
    setPrivacy(choice as TrunePrivacy);
    setIsExtended(false);
  };

  return (
    <View {...keepsFocus} style={styles.column}>
      <View {...outOfReach(!isExtended)} style={!isExtended && styles.folded}>
        <Animated.View role="radiogroup" style={unfolding}>
          {choices.map(([choice, { icon, size }]) => {
            const color = choice === privacy ? brand : COLOR_GREY_DARK;
            return (
              <Touchable
                key={choice}
                accessibilityRole="radio"
                aria-checked={choice === privacy}
                onPress={() => choose(choice)}
                style={styles.choice}
              >
                <ButtonCircle color={COLOR_WHITE_DEFAULT} hasShadow>
                  <KvIcon name={icon} size={size} color={color} />
                </ButtonCircle>
                <View style={[styles.pill, raised]}>
                  <KvText style={[styles.label, { color }]}>{t(`newTrunePage-${choice}`)}</KvText>
                </View>
              </Touchable>
            );
          })}
        </Animated.View>
      </View>
      <Touchable
        aria-label={t(`newTrunePage-${privacy}`)}
        aria-expanded={isExtended}
        disabled={choices.length < 2}
        hitSlop={touchSlop(40)}
        onPress={() => setIsExtended(!isExtended)}
      >
        <ButtonCircle color={COLOR_WHITE_DEFAULT} hasShadow>
          <KvIcon name={privacies[privacy]?.icon ?? ''} size={25} color={brand} />
        </ButtonCircle>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'flex-start', gap: SPACING_S / 2, pointerEvents: 'box-none' },
  folded: { pointerEvents: 'none' },
  choice: { flexDirection: 'row', gap: SPACING_S, paddingVertical: SPACING_S / 2 },
  pill: {
    justifyContent: 'center',
    paddingHorizontal: SPACING_M,
    borderRadius: 20,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  label: { fontSize: 17 },
});
