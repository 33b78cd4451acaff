/*
 * Lays out the sphere's tools as a grid of tiles that adapts to the window's width. The options
 * from the store decide which tiles exist and whether a press opens the tool or a message saying
 * it is off. The video meeting has a tile of its own, since what it opens depends on a provider,
 * and it gets the same tell function for its messages.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { openBox } from '../../box/openBox';
import { openCalendar } from '../../events/calendar/openCalendar';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import type { SphereOption } from '../../tables/spheres';
import { COLOR_GREY_BG, SPACING_XL } from '../../theme/theme';
import type { IconName } from '../../ui/KvIcon';
import { openRoute } from '../../ui/routes/openRoute';
import type { ScreenProps } from '../../ui/routes/useClosing';
import type { SphereRouteParams } from '../openSphere';
import { getOptionsSelector } from '../selectors';
import { useSphereColor } from '../useSphereColor';
import { TILE_WIDTH, Tile } from './Tile';
import { VisioTile } from './VisioTile';

/**
 * The least room reckoned for a column. It is 20 more than a tile, which is what guarantees a gap
 * between the tiles.
 */
const COLUMN_WIDTH = 120;
/**
 * Widgets depend on no option, so this stands in for one and lets their tile go through the same
 * helper.
 */
const ALWAYS: SphereOption = { enabled: true };

/** A tile for each tool that the sphere's options name, and one for its widgets. */
export function SphereTools({ route }: ScreenProps<SphereRouteParams>) {
  const { externalId } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { width } = useWindowDimensions();
  const color = useSphereColor(externalId);
  // Options that haven't arrived are an empty object, so all three are then undefined and only the
  // widgets' tile is drawn.
  const { VISIOSPHERE, AGENDA, BOX } = useAppSelector((state) =>
    getOptionsSelector(state, { externalId }),
  );

  const tell = (title: string, message: string) =>
    openRoute(navigation, 'AlertModal', { type: 'INFO', title, message });

  // Separates two cases: without an option there is no tile at all, while an option that is off
  // gives a grey tile whose press explains why nothing opens.
  const tile = (option: SphereOption | undefined, icon: IconName, key: string, open: () => void) =>
    option && (
      <Tile
        icon={icon}
        title={t(key)}
        enabled={!!option.enabled}
        sphereColor={color}
        onPress={option.enabled ? open : () => tell(t(key), t('sphereTools-disabled'))}
      />
    );

  // Take a width of 390: 390 / 120 gives 3 columns, and the 90 left by three tiles of 100 is split
  // over 4 gaps, rounded down to 22. The row then needs 3 * 100 + 4 * 22 = 388. Rounding up could
  // make it wider than the screen and wrap the last tile. The first gap is the left padding, and
  // the last is simply what remains on the right.
  const columns = Math.floor(width / COLUMN_WIDTH);
  const gap = Math.floor((width - columns * TILE_WIDTH) / (columns + 1));
  return (
    <ScrollView
      bounces={false}
      style={styles.screen}
      contentContainerStyle={[styles.grid, { columnGap: gap, paddingLeft: gap }]}
    >
      {VISIOSPHERE && (
        <VisioTile externalId={externalId} option={VISIOSPHERE} color={color} tell={tell} />
      )}
      {tile(AGENDA, 'calendar', 'sphereTools-calendar', () => openCalendar(navigation, externalId))}
      {tile(BOX, 'box', 'sphereTools-box-tool-name', () => openBox(navigation, { externalId }))}
      {tile(ALWAYS, 'widgets', 'sphereTools-widgets', () =>
        openRoute(navigation, 'SphereWidgets', { externalId }),
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: COLOR_GREY_BG },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: SPACING_XL, paddingVertical: SPACING_XL },
});
