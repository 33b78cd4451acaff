/*
 * Draws one sphere as a pressable logo with its name, either as a tile of fixed size or as a row.
 * What a press and a long press do comes from a hook that gets the same record. The memo compares
 * that record by identity, so a change shows only when it arrives as a new object.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SphereLogo } from '../../spheres/SphereLogo';
import { getType } from '../../spheres/sphereType';
import { useSphereEntry } from '../../spheres/useSphereEntry';
import { getThemeColor } from '../../tables/sphereColor';
import type { SphereEntity } from '../../tables/spheres';
import { COLOR_GREY_MEDIUM, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { newsLabel } from '../../ui/newsLabel';

type Props = {
  sphere: SphereEntity;
  /** A whole row instead of a tile. */
  stack?: boolean;
  /**
   * The stacked list sets this from its second row on, so that no line stands above the first.
   */
  withBorder?: boolean;
};

/** A sphere on the home. Redrawn only when its own record changes. */
export const SphereItemRoot = memo(function SphereItemRoot({
  sphere,
  stack = false,
  withBorder = false,
}: Props) {
  const { t } = useTranslationContext();
  const { press, longPress } = useSphereEntry(sphere);
  // The touch area grows above and below but not to the sides, where it would reach into the
  // neighbouring tiles.
  return (
    <Touchable
      aria-label={newsLabel(t, sphere.name, sphere.news)}
      hitSlop={{ top: 18, bottom: 18 }}
      onPress={press}
      onLongPress={longPress}
      style={[stack ? styles.row : styles.tile, withBorder && styles.border]}
    >
      <SphereLogo
        dimension={40}
        color={getThemeColor(sphere)}
        image={sphere.image}
        type={getType(sphere)}
        news={sphere.news}
      />
      <KvText numberOfLines={2} style={[styles.name, stack ? styles.beside : styles.below]}>
        {sphere.name}
      </KvText>
    </Touchable>
  );
});

/**
 * In a tile, 6 of padding, a logo of 40 and two lines of 18 make 82 of the 98, which leaves 16 for
 * the gap.
 */
const styles = StyleSheet.create({
  // Room for the badges above the logo and for two lines below it.
  tile: { width: 100, height: 98, paddingTop: 6, alignItems: 'center', gap: SPACING_S },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M, paddingTop: SPACING_S },
  border: { borderTopWidth: 1, borderTopColor: COLOR_GREY_MEDIUM },
  name: { fontSize: 14, lineHeight: 18 },
  beside: { flex: 1 },
  below: { textAlign: 'center' },
});
