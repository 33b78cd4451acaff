/*
 * Groups an organization's spheres by family and hands each group to a SphereList, with or without
 * a title. The spheres are grouped for the page first, then the family names are sorted for the
 * locale, and the choice about titles comes last because it looks at those names.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { SphereEntity } from '../../tables/spheres';
import { COLOR_GREY_NIGHT, SPACING_M, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { NO_FAMILY, orderSpheresByFamily, SphereListPage, sortFamilies } from '../spheresByFamily';
import { SUMMARY_MODE, type SummaryMode } from '../summaryEntries';
import { SphereList } from './SphereList';

type Props = { spheres: SphereEntity[]; page?: SphereListPage; mode?: SummaryMode };

/** An organization's spheres, each family under its name. */
export const SpheresListByFamily = memo(function SpheresListByFamily({
  spheres,
  page = SphereListPage.ROOT,
  mode = SUMMARY_MODE.COLUMN,
}: Props) {
  const { t } = useTranslationContext();
  const { locale } = useConfigContext().config.native;
  const groups = orderSpheresByFamily(spheres, page);
  // Only the names are sorted; each one is used below to look up its group, so it has to stay the
  // exact key of the map.
  const families = sortFamilies([...groups.keys()], locale);
  // A lone group of spheres without a family needs no title, while one named family or two groups
  // of any kind do. On pages other than ROOT there are no titles.
  const isTitled =
    page === SphereListPage.ROOT && (families.length > 1 || families[0] !== NO_FAMILY);

  return (
    <View style={styles.families}>
      {families.map((family, index) => (
        <View key={family} style={isTitled && index === 0 && styles.first}>
          {isTitled && (
            <View style={styles.title}>
              <KvText role="heading" numberOfLines={1} style={styles.name}>
                {family || t('homePage-others')}
              </KvText>
              <View style={styles.rule}>
                <Separator />
              </View>
            </View>
          )}
          <SphereList spheres={groups.get(family) ?? []} mode={mode} />
        </View>
      ))}
    </View>
  );
});

/**
 * The gap stands between families and not above the first, which is why a titled first one has its
 * own margin. The rule fills what the name leaves and keeps at least 20, so a long name gives way.
 */
const styles = StyleSheet.create({
  families: { gap: SPACING_S },
  first: { marginTop: 10 },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    marginHorizontal: SPACING_M,
    marginBottom: SPACING_S,
  },
  name: { flexShrink: 1, fontSize: 14, color: COLOR_GREY_NIGHT },
  rule: { flex: 1, minWidth: 20 },
});
