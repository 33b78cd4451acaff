import type { UnknownAction } from '@reduxjs/toolkit';
import type { ApiErrorBody } from '../api/errors';
import { createTable, listOf, mergeItems, withoutEntityId } from './entityTable';

/** A block of an organization's portal or of a sphere's page; `type` says what `data` holds. */
export type WidgetEntity = {
  id: number;
  type: string;
  page: string;
  position: string;
  org_id: number;
  data?: unknown;
};

export type WidgetsState = {
  data: {
    list: WidgetEntity[];
    /** What has been fetched apart for a widget, by its id. */
    byWidget: Record<string, unknown>;
  };
  error: { list?: [ApiErrorBody]; byWidget?: Record<string, ApiErrorBody> } | null;
};

type Content = { payload: unknown; meta: { widgetId: number } };
type ContentRefusal = { payload: ApiErrorBody; meta: { widgetId: number } };

export type WidgetsActions = {
  FETCH_WIDGETS_SUCCESS: { payload: WidgetEntity[] };
  FETCH_WIDGETS_ERROR: { payload: ApiErrorBody };
  'FETCH_DATA_WIDGET_*_SUCCESS': Content;
  'FETCH_DATA_WIDGET_*_ERROR': ContentRefusal;
  'FETCH_ORG_WIDGET_MENU_ARTICLE_*_SUCCESS': Content;
  'FETCH_ORG_WIDGET_MENU_ARTICLE_*_ERROR': ContentRefusal;
  RESET_WIDGETS: object;
};

export const initialWidgets: WidgetsState = { data: { list: [], byWidget: {} }, error: null };

const table = createTable<WidgetsState, WidgetsActions>(initialWidgets, {
  FETCH_WIDGETS_SUCCESS: (state, { payload }) => ({
    ...state,
    data: { ...state.data, list: mergeItems(state.data.list, listOf(payload), 'id') },
  }),
  FETCH_WIDGETS_ERROR: (state, { payload }) => ({ ...state, error: { list: [payload] } }),
  'FETCH_DATA_WIDGET_*_SUCCESS': setContent,
  'FETCH_DATA_WIDGET_*_ERROR': setContentError,
  'FETCH_ORG_WIDGET_MENU_ARTICLE_*_SUCCESS': setContent,
  'FETCH_ORG_WIDGET_MENU_ARTICLE_*_ERROR': setContentError,
  RESET_WIDGETS: () => initialWidgets,
});

export const widgets = (state: WidgetsState | undefined, action: UnknownAction) =>
  table(state, withoutEntityId(action, 'widgetId'));

function setContent(state: WidgetsState, { payload, meta }: Content): WidgetsState {
  const byWidget = { ...state.data.byWidget, [meta.widgetId]: payload };
  return { ...state, data: { ...state.data, byWidget } };
}

function setContentError(state: WidgetsState, { payload, meta }: ContentRefusal): WidgetsState {
  const byWidget = { ...state.error?.byWidget, [meta.widgetId]: payload };
  return { ...state, error: { ...state.error, byWidget } };
}
