/*
 * Picks one organization's widgets out of the list stored for a screen and joins each with its
 * fetched content by widget id. The second selector narrows the first one's result to the sphere
 * page, so both take the state, the place and the organization id.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '../../store/rootReducer';
import { initialWidgets } from '../../tables/widgets';
import { WidgetPage } from './types';

type State = Pick<RootState, 'widgets'>;

/** An organization's widgets on one screen, each with the content that was fetched for it. */
export const getWidgetsWithDataSelector = createSelector(
  [
    ({ widgets }: State, place: string) => (widgets[place] ?? initialWidgets).data,
    (_: State, __: string, orgId: number) => orgId,
  ],
  ({ list, byWidget }, orgId) =>
    list
      .filter(({ org_id }) => org_id === orgId)
      .map((widget) => (widget.id in byWidget ? { ...widget, data: byWidget[widget.id] } : widget)),
);

/**
 * Widgets without fetched content pass through as they are, without the joined `data`.
 */
export const getWidgetsWithDataSelectorForSphere = createSelector(
  [getWidgetsWithDataSelector],
  (widgets) => widgets.filter(({ page }) => page === WidgetPage.SPHERE),
);
