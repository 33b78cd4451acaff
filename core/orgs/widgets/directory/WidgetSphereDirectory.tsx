/*
 * Draws an accordion of spheres grouped by family, from the widget's own data joined with the
 * further pages that the store keeps under the owner's place. The merge yields for each group its
 * list, its key and whether more can be asked for; a group with more gets a footer. The footer
 * dispatches fetchFamilySpheres for that same place, with the last sphere of the merged list as
 * the cursor. Its spinner depends on the press key that the request carries, so both sides have to
 * build it from the same organization and family.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Feature } from '../../../config/appConfig';
import { useConfigContext } from '../../../config/ConfigProvider';
import { type Translate, useTranslationContext } from '../../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../../store/hooks';
import { useIsPressed } from '../../../store/press';
import { useTestAccount } from '../../../store/useTestAccount';
import {
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../../theme/theme';
import { AnimatedAccordion } from '../../../ui/accordion/AnimatedAccordion';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { Separator } from '../../../ui/layout/Separator';
import { getOrgSelector } from '../../selectors';
import type { WidgetOwner, WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';
import {
  concatWidgetSpheresDataByFamily,
  FamilyType,
  type Group,
  type SphereDirectoryWidgetData,
} from './groups';
import { familyPage, fetchFamilySpheres } from './requests';
import { SphereItemWidget } from './SphereItemWidget';

/**
 * Just a FAMILY group shows its own name, empty if it has none. OFFICIAL has its own label, and
 * whatever other type comes is titled as "others", with the total as the count for the plural.
 */
function getTitle({ type, name = '', total }: Group, t: Translate) {
  if (type === FamilyType.FAMILY) return name;
  return t(type === FamilyType.OFFICIAL ? 'homePage-official-spheres' : 'homePage-others', {
    count: total,
  });
}

/** An organization's spheres by family, those of others too. The stores' reviewers don't see it. */
export function WidgetSphereDirectory({ data, ...owner }: WidgetProps<SphereDirectoryWidgetData>) {
  const { t } = useTranslationContext();
  const { config, isFeatureEnabled } = useConfigContext();
  const { isTestAccount } = useTestAccount();
  // Undefined until a page has come for this place; the merge then falls back to an empty record
  // and shows the widget's own spheres.
  const pages = useAppSelector(({ families }) => families[owner.place]?.data);
  // Stands below the hooks, since React needs them called in the same order in every render, even
  // if the account's status changes.
  if (isTestAccount) return null;

  const groups = concatWidgetSpheresDataByFamily(data, pages);
  // The configured id is turned into a number for the strict comparison. If it is missing, Number
  // gives NaN, which equals no orgId, and the accordion starts closed.
  const openAtStartup =
    isFeatureEnabled(Feature.SPHERE_DIRECTORY_OPEN_FOR_MAIN_ORG) &&
    owner.orgId === Number(config.env.GATE_ORG_ID);
  return (
    <WidgetContainer>
      <AnimatedAccordion
        label={t('sphere-directory')}
        withSeparator
        options={{ mode: 'classic', startRange: 0, verticalAnimation: 'bottom', openAtStartup }}
      >
        {groups.map((group) => (
          <View key={`${group.type} ${group.key}`}>
            {(groups.length > 1 || group.type === FamilyType.FAMILY) && (
              <View style={styles.heading}>
                <KvText
                  role="heading"
                  style={styles.title}
                >{`${getTitle(group, t)} (${group.total})`}</KvText>
                <View style={styles.rule}>
                  <Separator color={COLOR_GREY_MEDIUM} />
                </View>
              </View>
            )}
            {group.list.map((sphere) => (
              <SphereItemWidget key={sphere.external_id} sphere={sphere} />
            ))}
            {group.hasMore && <ListFooterComponent {...owner} family={group} />}
          </View>
        ))}
      </AnimatedAccordion>
    </WidgetContainer>
  );
}

function ListFooterComponent({
  family: { key, list },
  place,
  orgId,
}: WidgetOwner & { family: Group }) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const dispatch = useAppDispatch();
  // Must equal the press value in the meta of fetchFamilySpheres, which is built from
  // params.org_id and params.id, the same two values as here.
  const isLoading = useIsPressed(familyPage(orgId, key));
  // With || an empty colour falls back to the primary one too, which ?? would let through.
  const color =
    useAppSelector((state) => getOrgSelector(state, { orgId })?.color_hexa_links) ||
    config.color.primary;
  // The cursor is taken from the merged list: own spheres a and b with a loaded page b, c give a,
  // b, c, so the next request asks for what follows c.
  const params = { id: key, org_id: orgId, last_external_id: list.at(-1)?.external_id ?? '' };
  if (isLoading) {
    return (
      <View style={styles.more}>
        <ActivityIndicator color={color} />
      </View>
    );
  }
  return (
    <Touchable
      aria-label={t('see-more')}
      onPress={() => dispatch(fetchFamilySpheres(place, params))}
      style={styles.more}
    >
      <KvText style={[styles.moreText, { color }]}>{t('see-more')}</KvText>
      <KvIcon name="chevron-down" size={12} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    margin: SPACING_M,
    marginBottom: SPACING_XS,
  },
  title: { flexShrink: 1, fontSize: 14, color: COLOR_GREY_NIGHT },
  rule: { flex: 1, minWidth: 20 },
  more: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 44, paddingLeft: 65 },
  moreText: { fontSize: 14 },
});
