/*
 * Builds the requests for widgets and loads them in two steps: first the list for a place, then
 * the content that single widgets need. loadWidgets holds that sequence; the portal and the sphere
 * variant give it their query, a selector for the widgets shown, and a function that makes a
 * widget's content request or returns undefined. The state of each load is kept in the store under
 * a string key, which decides on the next run what can be skipped. The order matters, because the
 * widgets to fill are known only from the stored list.
 */
import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes, type RequestParams } from '../../api/requestActions';
import { fetchMessage } from '../../spheres/posts/requests';
import type { RootState } from '../../store/rootReducer';
import type { Thunk } from '../../store/store';
import type { WidgetEntity } from '../../tables/widgets';
import { readEventAddress } from './eventAddress';
import { getWidgetsWithDataSelector, getWidgetsWithDataSelectorForSphere } from './selectors';
import { WidgetPage, WidgetPosition, WidgetType, WidgetTypeWithAdditionalData } from './types';

export const FETCH_WIDGETS = 'FETCH_WIDGETS';
export const FETCH_DATA_WIDGET = 'FETCH_DATA_WIDGET';
const FETCH_ORG_WIDGET_MENU_ARTICLE = 'FETCH_ORG_WIDGET_MENU_ARTICLE';

/**
 * Written into the list request's meta and read back in loadWidgets, so both must use this
 * function.
 */
export const widgetsLoad = (place: string) => `widgets ${place}`;

export const resetWidgets = (place: string) => ({ type: 'RESET_WIDGETS', meta: { of: place } });

const fetchWidgets = (place: string, params: RequestParams): ApiCallAction => ({
  url: '/v1.1/widget/get',
  method: 'GET',
  params,
  types: getDefaultTypes(FETCH_WIDGETS),
  meta: { of: place, load: widgetsLoad(place), loadingAction: FETCH_WIDGETS },
});

/**
 * Undefined means that the type needs no data of its own, which lets the caller try another
 * source.
 */
function fetchDataWidget({ id, type, org_id }: WidgetEntity): ApiCallAction | undefined {
  if (!WidgetTypeWithAdditionalData.includes(type)) return undefined;
  // The id is part of the name, so each widget has its own action types and loadingAction, and
  // parallel requests don't get mixed up.
  const name = `${FETCH_DATA_WIDGET}_${id}`;
  return {
    url: apiPath`/widgets/${id}/${type}`,
    method: 'GET',
    params: { org_id },
    types: getDefaultTypes(name),
    meta: { widgetId: id, loadingAction: name },
  };
}

/** The article that an entry of a menu names, as that widget's content. No screen draws menus. */
export function fetchOrgWidgetMenuArticle(
  place: string,
  widgetId: number,
  articleId: number,
): ApiCallAction {
  const name = `${FETCH_ORG_WIDGET_MENU_ARTICLE}_${widgetId}`;
  return {
    url: '/widget/get_menu_article',
    method: 'GET',
    params: { art_id: articleId },
    types: getDefaultTypes(name),
    meta: { of: place, widgetId, articleId, loadingAction: name },
  };
}

/** The post enters no feed, and its thread hears nothing of this request. */
function fetchEventPost({ type, data }: WidgetEntity): ApiCallAction | undefined {
  // Other types are ruled out before their data is read, and an event whose address has no post in
  // it makes no request either.
  const post = type === WidgetType.EVENT ? readEventAddress(data) : undefined;
  return post && { ...fetchMessage(post.truneId, post.externalId, undefined, true), types: {} };
}

type Loading = {
  place: string;
  params: RequestParams;
  isPull: boolean;
  getShown: (state: RootState) => WidgetEntity[];
  fetchContent: (widget: WidgetEntity) => ApiCallAction | undefined;
};

/** The list, then what its widgets still lack; after a pull, the content of them all. */
function loadWidgets({ place, params, isPull, getShown, fetchContent }: Loading): Thunk {
  return async (dispatch, getState) => {
    await dispatch(fetchWidgets(place, params));
    // One snapshot, taken after the list has arrived, serves the whole loop; loads that the loop
    // itself starts don't show in it.
    const state = getState();
    // If the list didn't load, no content is requested, not even after a pull.
    if (state.loads[widgetsLoad(place)] !== 'done') return;
    for (const widget of getShown(state)) {
      // The place is part of the key, so a widget shown in two places is loaded for each.
      const load = `widget ${widget.id} ${place}`;
      // Lacking is whatever was not requested yet or ended otherwise than done, so a failed
      // content is tried again on the next run. A pull skips this test and asks anew even for one
      // that is running.
      const isLacking = state.loads[load] !== 'done' && state.loads[load] !== 'running';
      const request = (isPull || isLacking) && fetchContent(widget);
      // The spread comes first, so of and load replace values of the same name in the request's
      // meta while the rest is kept.
      if (request) dispatch({ ...request, meta: { ...request.meta, of: place, load } });
    }
  };
}

export const loadPortalWidgets = (place: string, orgId: number, isPull: boolean) =>
  loadWidgets({
    place,
    isPull,
    params: {
      org_ids: [orgId],
      page: [WidgetPage.ORG_PORTAL, WidgetPage.FEDERATION, WidgetPage.ORG],
      position: [
        WidgetPosition.LEFT_COLUMN,
        WidgetPosition.RIGHT_COLUMN,
        WidgetPosition.SIDEBAR_FEDERATION,
        WidgetPosition.SIDEBAR,
      ],
      view_levels: [0, 2],
    },
    getShown: (state) => getWidgetsWithDataSelector(state, place, orgId),
    // The widget's own data goes first, and the post is tried if there is none to fetch.
    fetchContent: (widget) => fetchDataWidget(widget) ?? fetchEventPost(widget),
  });

export const loadSphereWidgets = (
  place: string,
  orgId: number,
  externalId: string,
  isPull: boolean,
) =>
  loadWidgets({
    place,
    isPull,
    params: {
      org_ids: [orgId],
      sphere_ids: [externalId],
      page: [WidgetPage.ORG, WidgetPage.SPHERE],
      position: [
        WidgetPosition.LEFT_COLUMN,
        WidgetPosition.RIGHT_COLUMN_SPHERE_ONLY,
        WidgetPosition.SIDEBAR,
      ],
      view_levels: [0],
    },
    // Here content is requested for event posts alone; fetchDataWidget takes no part, unlike in
    // the portal.
    getShown: (state) => getWidgetsWithDataSelectorForSphere(state, place, orgId),
    fetchContent: fetchEventPost,
  });
