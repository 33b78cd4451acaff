/*
 * Shows the current scope and category as two outlined chips, each with an icon and a label. The
 * texts and icons come from the shared label maps, with the scope named after its organization or
 * sphere where that name is known. The chips hold no state, and both call the same handler, so the
 * parent decides what a press opens.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import {
  UnifiedSearchCategoryI18n,
  UnifiedSearchCategoryIcon,
  UnifiedSearchScopeIcon,
  useScopeLabel,
} from '../labels';
import type { SearchParams, SearchPlace } from '../searchParams';

/**
 * Sets the minimum height, the rounding and the touch area together, so that the ends stay half
 * circles when it changes.
 */
const HEIGHT = 34;

type Props = SearchPlace & { searchParams: SearchParams; onChipPress: () => void };

/** Says where the search looks, and for what. */
export function UnifiedSearchChips({ searchParams, orgId, sphereId, onChipPress }: Props) {
  const { t } = useTranslationContext();
  const scopeLabel = useScopeLabel({ orgId, sphereId });
  const { scope, category } = searchParams;
  // The scope icon map has entries for a sphere and an organization only, so both network scopes
  // take the fallback icon. The category map is complete and needs none.
  return (
    <View style={styles.row}>
      <Chip
        iconName={UnifiedSearchScopeIcon[scope] ?? 'my-spheres'}
        text={scopeLabel(scope)}
        onPress={onChipPress}
      />
      <Chip
        iconName={UnifiedSearchCategoryIcon[category]}
        text={t(UnifiedSearchCategoryI18n[category])}
        onPress={onChipPress}
      />
    </View>
  );
}

type ChipProps = { iconName: IconName; text: string; onPress: () => void };

function Chip({ iconName, text, onPress }: ChipProps) {
  // The slop is computed from 44 and the chip's own 34, so the second argument has to follow the
  // drawn height.
  return (
    <Touchable hitSlop={touchSlop(44, HEIGHT)} onPress={onPress} style={styles.chip}>
      <KvIcon name={iconName} size={20} color={COLOR_BLACK_LIGHT} />
      <KvText numberOfLines={1} style={styles.text}>
        {text}
      </KvText>
    </Touchable>
  );
}

/**
 * A long name shrinks to one cut-off line, since the chip can't grow wider than the row and its
 * text may shrink. Two chips that don't fit side by side wrap onto two lines.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SPACING_S,
    paddingHorizontal: SPACING_M,
    paddingTop: SPACING_S,
    paddingBottom: 5,
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: HEIGHT,
    paddingLeft: SPACING_S,
    paddingRight: 12,
    borderWidth: 1,
    borderRadius: HEIGHT / 2,
    borderColor: COLOR_GREY_NIGHT,
  },
  text: { flexShrink: 1, fontSize: 14 },
});
