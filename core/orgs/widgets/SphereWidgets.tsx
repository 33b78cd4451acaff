import { useCallback } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SphereHeader } from '../../spheres/SphereHeader';
import { getOrgIdSelector } from '../../spheres/selectors';
import { useSphereColor } from '../../spheres/useSphereColor';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { EmptyComponent } from '../../ui/EmptyComponent';
import type { BaseContentHeaderProps } from '../../ui/headers/BaseContentHeader';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { loadSphereWidgets, widgetsLoad } from './requests';
import { getWidgetsWithDataSelectorForSphere } from './selectors';
import { WidgetList } from './WidgetList';

export type SphereWidgetsRouteParams = { externalId: string };

/** The widgets of a sphere's page. They are its organization's: a sphere outside any has none. */
export function SphereWidgets({ route }: ScreenProps<SphereWidgetsRouteParams>) {
  const { externalId } = route.params;
  const { t } = useTranslationContext();
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId }));
  if (!orgId) return <EmptyComponent message={t('common-no-result')} icon="widgets" />;
  return <OwnWidgets key={externalId} place={route.key} orgId={orgId} externalId={externalId} />;
}

function OwnWidgets({
  place,
  orgId,
  externalId,
}: {
  place: string;
  orgId: number;
  externalId: string;
}) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const color = useSphereColor(externalId);
  const widgets = useAppSelector((state) =>
    getWidgetsWithDataSelectorForSphere(state, place, orgId),
  );
  const load = useCallback(
    (isPull = false) => dispatch(loadSphereWidgets(place, orgId, externalId, isPull)),
    [dispatch, place, orgId, externalId],
  );
  return (
    <WidgetList
      widgets={widgets}
      owner={{ place, orgId, color }}
      onLoad={load}
      emptyMessage={t('common-no-result')}
    />
  );
}

export function SphereWidgetsHeader(
  props: BaseContentHeaderProps & { route: { key: string; name: string } },
) {
  const { isRunning } = useLoad(widgetsLoad(props.route.key));
  return <SphereHeader {...props} isLoading={isRunning} />;
}
