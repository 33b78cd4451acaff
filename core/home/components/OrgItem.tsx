/*
 * Draws one block of the home as an accordion. An organization gets a portal button, its articles
 * and its spheres by family; a block of another kind holds just a list of spheres. The content
 * comes in as props, while the news count is read from the store here, so it can change without
 * new props. Whether and when the block opens by itself follows from its id, its place and the
 * number of blocks, and goes to the accordion as options.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { OrgItemArticles } from '../../orgs/articles/strip/OrgItemArticles';
import { enterBehindCharter } from '../../orgs/enterBehindCharter';
import { openPortal } from '../../orgs/openPortal';
import { useAppStore } from '../../store/hooks';
import type { SphereEntity } from '../../tables/spheres';
import {
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  FONT_BOLD,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { AnimatedAccordion } from '../../ui/accordion/AnimatedAccordion';
import { KvText } from '../../ui/KvText';
import { newsLabel } from '../../ui/newsLabel';
import { useSeenSelector } from '../../ui/routes/CoverWatch';
import { selectTotalNewsForOrg } from '../selectors';
import { ACTIVE_SPHERES, SUMMARY_MODE, type SummaryMode } from '../summaryEntries';
import { ButtonBar } from './ButtonBar';
import { OrgItemHeader } from './OrgItemHeader';
import { SphereList } from './SphereList';
import { SpheresListByFamily } from './SpheresListByFamily';

const CLOSED_AND_OPEN: [string, string] = ['0rad', `${Math.PI / 2}rad`];
/** With fewer blocks than this, all open by themselves. */
const MANY_BLOCKS = 4;

type Props = {
  /**
   * Above 0 for an organization. With other ids, `name` is the end of a translation key and not
   * the text to show.
   */
  id: number;
  /** The block's place on the home, from 0. */
  index: number;
  name: string;
  logo?: string;
  color?: string;
  spheres: SphereEntity[];
  mode?: SummaryMode;
  canHaveArticles?: boolean;
  /**
   * How many blocks the home has. The default of 0 is below the limit, so a block on its own may
   * open by itself.
   */
  summaryDataLength?: number;
  /** Its spheres have their order. */
  mayOpen?: boolean;
  /** Nothing was stored: whether it has articles isn't known yet. */
  isFirstLoad?: boolean;
};

/** A block of the home. Redrawn only when something in it changes. */
export const OrgItem = memo(function OrgItem({
  id,
  index,
  name,
  logo,
  color,
  spheres,
  mode = SUMMARY_MODE.COLUMN,
  canHaveArticles = false,
  summaryDataLength = 0,
  mayOpen = true,
  isFirstLoad = false,
}: Props) {
  const { t } = useTranslationContext();
  const { GATE_ORG_ID } = useConfigContext().config.env;
  const navigation = useNavigation();
  const { getState } = useAppStore();
  // Adds up the news of the organization's spheres. An id that no listed organization has gives 0,
  // and the header then draws no badge.
  const totalNews = useSeenSelector((state) => selectTotalNewsForOrg(state, { orgId: id }));

  const isOrg = id > 0;
  const title = isOrg ? name : t(`homePage-${name}`);
  const isAlwaysOpen = id === ACTIVE_SPHERES;
  // The first block gets 300 and the third 900, so they open one after the other from the top. The
  // articles are given the same delay as their block.
  const delay = 300 * (index + 1);
  // With 3 blocks each one qualifies; from 4 on, only the one whose id matches the configured
  // organization does. The id is turned into text because the comparison is strict and the
  // configured one is a string.
  const opensByItself = summaryDataLength < MANY_BLOCKS || GATE_ORG_ID === String(id);

  // Takes `getState` rather than a piece of state, so the store can be read at the press without
  // this block being redrawn for it. Opening the portal is passed as a callback, to run when the
  // charter lets the user through.
  const enterPortal = () =>
    enterBehindCharter(getState, navigation, id, () => openPortal(navigation, id, name));

  // The delay stays undefined until `mayOpen` is true, so no opening is planned while the spheres
  // lack their order. An organization without spheres takes the last branch, where SphereList
  // draws nothing, so the heading doesn't stand there alone.
  return (
    <AnimatedAccordion
      withSeparator
      options={{
        mode: 'custom',
        startRange: 0,
        verticalAnimation: 'bottom',
        openAtStartup: isAlwaysOpen,
        disabled: isAlwaysOpen,
        openWithDelay: opensByItself && mayOpen ? delay : undefined,
        arrowAngleRange: CLOSED_AND_OPEN,
        separatorColor: COLOR_GREY_MEDIUM,
        custom: {
          header: <OrgItemHeader id={id} name={title} logo={logo} totalNews={totalNews} />,
          label: newsLabel(t, title, totalNews),
          iconSize: 14,
          iconColor: COLOR_GREY_NIGHT,
        },
      }}
    >
      <View style={styles.body}>
        {isOrg && <ButtonBar label={t('access-portal')} iconColor={color} onPress={enterPortal} />}
        {isOrg && canHaveArticles && (
          <OrgItemArticles orgId={id} openWithDelay={delay} keepsRoom={isFirstLoad} />
        )}
        {isOrg && spheres.length > 0 ? (
          <>
            <KvText role="heading" numberOfLines={1} style={styles.title}>
              {t('homePage-my-spheres')}
            </KvText>
            <SpheresListByFamily spheres={spheres} mode={mode} />
          </>
        ) : (
          <SphereList spheres={spheres} mode={mode} />
        )}
      </View>
    </AnimatedAccordion>
  );
});

const styles = StyleSheet.create({
  body: { gap: SPACING_S, paddingVertical: SPACING_S },
  title: { marginHorizontal: SPACING_M, fontFamily: FONT_BOLD, fontSize: 14 },
});
