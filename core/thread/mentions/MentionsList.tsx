import { useEffect } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { keepsFocus, outOfReach } from '../../device/views/keyboardFocus';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import type { Suggestion } from './requests';
import { ROW_HEIGHT, SuggestionRow } from './SuggestionRow';

export const PANEL_MS = 200;
const MAX_VISIBLE_ROWS = 3;

type Props = {
  isOpen: boolean;
  isLoading: boolean;
  suggestions: Suggestion[];
  color: string;
  onChoose: (mention: string) => void;
};

/** The panel of suggestions beside a composer's field. */
export function MentionsList({ isOpen, isLoading, suggestions, color, onChoose }: Props) {
  const { t } = useTranslationContext();
  const rows = Math.min(Math.max(suggestions.length, 1), MAX_VISIBLE_ROWS);
  const target = isOpen ? rows * ROW_HEIGHT + 2 * SPACING_XS : 0;
  const height = useSharedValue(0);
  useEffect(() => height.set(withTiming(target, { duration: PANEL_MS })), [height, target]);
  const unfolding = useAnimatedStyle(() => ({ height: height.get() }));
  const isEmpty = suggestions.length === 0;
  return (
    <Animated.View style={[styles.panel, unfolding]}>
      <View {...keepsFocus} {...outOfReach(!isOpen)} style={styles.inside}>
        <ScrollView keyboardShouldPersistTaps="always">
          {suggestions.map((suggestion, index) => (
            <View key={suggestion.mention} style={index > 0 && styles.parted}>
              <SuggestionRow {...suggestion} color={color} onChoose={onChoose} />
            </View>
          ))}
          {isOpen && isEmpty && !isLoading && (
            <KvText style={styles.nothing}>{t('common-no-result')}</KvText>
          )}
        </ScrollView>
        {isLoading && (
          <ActivityIndicator color={color} style={[styles.veil, !isEmpty && styles.tint]} />
        )}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { overflow: 'hidden', backgroundColor: COLOR_WHITE_DEFAULT },
  inside: { flex: 1, paddingHorizontal: SPACING_S, paddingVertical: SPACING_XS },
  parted: { borderTopWidth: 0.5, borderTopColor: COLOR_GREY_MEDIUM },
  nothing: { marginVertical: SPACING_S, textAlign: 'center', color: COLOR_BLACK_LIGHT },
  veil: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none' },
  tint: { backgroundColor: 'rgba(200, 200, 200, 0.3)' },
});
