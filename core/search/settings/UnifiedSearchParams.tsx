/*
 * Lists scopes and categories as two groups of radio rows. Scopes that the place doesn't offer are
 * left out, whereas a choice that is offered but unavailable stays visible with its reason. A
 * press updates the screen's own copy and tells the caller through `setSearchParams` in the same
 * step, so there is nothing to confirm. The options of the sphere and the organization come from
 * the store and decide what is available.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getOrgOptionsSelector } from '../../orgs/selectors';
import { getOptionsSelector as getSphereOptionsSelector } from '../../spheres/selectors';
import { useAppSelector } from '../../store/hooks';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { SubHeader } from '../../ui/layout/SubHeader';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { UnifiedSearchCategoryI18n, UnifiedSearchScopeIcon, useScopeLabel } from '../labels';
import { getGateOrgId, offeredScopes, whyUnavailable } from '../scopes';
import { type SearchParams, type SearchPlace, UnifiedSearchCategory } from '../searchParams';
import { Radio } from './Radio';

export type UnifiedSearchParamsRouteParams = SearchPlace & {
  searchParams: SearchParams;
  /** Hears of each choice at once. */
  setSearchParams: (searchParams: SearchParams) => void;
};

/** Chooses where the search beneath looks, and for what. */
export function UnifiedSearchParams({ route }: ScreenProps<UnifiedSearchParamsRouteParams>) {
  const { orgId, sphereId, searchParams, setSearchParams } = route.params;
  const { t } = useTranslationContext();
  const { bottom } = useSafeAreaInsets();
  // The route keeps the choice it was opened with. This copy follows the presses, and the rows are
  // drawn from it.
  const [mySearchParams, setMySearchParams] = useState(searchParams);
  const scopeLabel = useScopeLabel({ orgId, sphereId });
  const sphere = useAppSelector((state) =>
    getSphereOptionsSelector(state, { externalId: sphereId }),
  );
  // The organization of a gate build goes before the one in the route, which counts only if there
  // is no gate id.
  const org = useAppSelector((state) =>
    getOrgOptionsSelector(state, { orgId: getGateOrgId() ?? orgId }),
  );

  // Judges the pair that a press would lead to, not the option alone. With the sphere as scope,
  // the row for articles carries a reason; with articles as category, the row for the sphere does.
  // Since scope and category are stored together, a press on one keeps the other.
  function choiceOf(change: Partial<SearchParams>) {
    const changed = { ...mySearchParams, ...change };
    const reason = whyUnavailable(changed, { sphere, org });
    const onPress = () => {
      setMySearchParams(changed);
      setSearchParams(changed);
    };
    // Without a reason the value stays undefined, which is what leaves a `Radio` enabled.
    return { reason: reason && t(reason), onPress };
  }

  // The bottom inset is padding inside the scrolled content, so the last row can be scrolled clear
  // of the system's edge. `choiceOf` supplies `reason` and `onPress` for the rows of both groups.
  return (
    <ScrollView style={styles.page} contentContainerStyle={{ paddingBottom: bottom }}>
      <SubHeader text={t('scope')} />
      {offeredScopes({ orgId, sphereId }).map((scope, index) => (
        <Radio
          key={scope}
          label={scopeLabel(scope)}
          iconName={UnifiedSearchScopeIcon[scope]}
          value={scope === mySearchParams.scope}
          hasLine={index > 0}
          {...choiceOf({ scope })}
        />
      ))}
      <SubHeader text={t('categories')} />
      {Object.values(UnifiedSearchCategory).map((category, index) => (
        <Radio
          key={category}
          label={t(UnifiedSearchCategoryI18n[category])}
          value={category === mySearchParams.category}
          hasLine={index > 0}
          {...choiceOf({ category })}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: COLOR_WHITE_DEFAULT } });
