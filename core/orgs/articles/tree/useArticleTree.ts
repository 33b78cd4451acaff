import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';
import { useAppSelector, useAppStore } from '../../../store/hooks';
import type { ArticleEntity } from '../../../tables/articles';
import { useApiEffect } from '../../../ui/hooks/useApiEffect';
import { openArticle } from '../../openArticle';
import { Portal } from '../layouts';
import { fetchArticleChildren, fetchTreePage, treeLoad } from '../requests';
import {
  getArticlesByOrgIdSelector,
  getFirstChildrenFromArticleSelector,
  getNextPage,
} from '../selectors';
import type { TreeHandlers } from './AnimatedTree';

/** An organization's articles, loaded page by page while their tree is the screen in front. */
export function useArticleTree(orgId: number) {
  const navigation = useNavigation();
  const { dispatch, getState } = useAppStore();
  const stored = useAppSelector((state) => getArticlesByOrgIdSelector(state, orgId), shallowEqual);
  // A first page drops all the rest. What was shown stays until that is back, or the tree would jump.
  const [held, setHeld] = useState<ArticleEntity[]>();
  const openRows = useRef(new Set<number>());
  const newestRun = useRef(0);

  const loadFrom = useCallback(
    async (first: number | undefined) => {
      newestRun.current += 1;
      const run = newestRun.current;
      const goesOn = () => run === newestRun.current && navigation.isFocused();
      const shown = getArticlesByOrgIdSelector(getState(), orgId);
      if (first === 1 && shown.length > 0) setHeld((earlier) => earlier ?? shown);

      for (let page = first; page && goesOn(); page = getNextPage(getState(), orgId)) {
        await dispatch(fetchTreePage(orgId, page));
        if (getState().loads[treeLoad(orgId)] !== 'done') break;
      }
      if (!goesOn()) return;
      const emptied = [...openRows.current].filter(
        (id) => getFirstChildrenFromArticleSelector(getState(), orgId, id).length === 0,
      );
      await Promise.all(emptied.map((id) => dispatch(fetchArticleChildren(id))));
      if (run === newestRun.current) setHeld(undefined);
    },
    [orgId, dispatch, getState, navigation],
  );

  const reload = useCallback(() => loadFrom(1), [loadFrom]);
  useApiEffect(reload, { onFirstRender: true, onActiveState: true }, { component: 'Articles' });

  const resume = useCallback(() => {
    const state = getState();
    const stand = state.loads[treeLoad(orgId)];
    // While a page is on its way, the table may still count those of the visit before.
    const page = stand === 'running' ? 1 : getNextPage(state, orgId);
    const hasFailed = typeof stand === 'object';
    return loadFrom(hasFailed && page !== 1 ? undefined : page);
  }, [orgId, getState, loadFrom]);
  useApiEffect(resume, { onFocus: true }, { component: 'Articles' });

  useEffect(
    () => () => {
      newestRun.current += 1;
    },
    [],
  );

  // A new record would draw every row again.
  const handlers = useMemo<TreeHandlers>(
    () => ({
      onChevronPress: (articleId) =>
        openArticle(navigation, { articleId, orgId, type: Portal.INTERNAL }),
      onOpenPress: (id) => {
        openRows.current.add(id);
        dispatch(fetchArticleChildren(id));
      },
      onClosePress: (id) => openRows.current.delete(id),
    }),
    [orgId, dispatch, navigation],
  );

  return { articles: held ?? stored, handlers, reload };
}
