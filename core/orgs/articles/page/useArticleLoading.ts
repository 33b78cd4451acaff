import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import type { ApiCallAction } from '../../../api/requestActions';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { useAppSelector, useAppStore } from '../../../store/hooks';
import type { RootState } from '../../../store/rootReducer';
import { getOwner } from '../../../tables/articles';
import { showFailure } from '../../../ui/dialogs/showFailure';
import { useApiEffect } from '../../../ui/hooks/useApiEffect';
import { filterArticlesByLayout, SUB_ARTICLES } from '../layouts';
import { articleLoad, childrenLoad, fetchArticle, fetchArticleChildren } from '../requests';
import { getArticleByIdSelector, getFirstChildrenFromArticleSelector } from '../selectors';
import { useLeavingArticle } from './useLeavingArticle';

const getChildren = (state: RootState, id: number) =>
  getFirstChildrenFromArticleSelector(state, getOwner(getArticleByIdSelector(state, id)), id);

/** Keeps an article and its children loaded for its page. Returns what asks for both again. */
export function useArticleLoading(id: number) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { dispatch, getState } = useAppStore();
  const { close } = useLeavingArticle();
  // `useApiEffect` takes a new function for something new to load.
  const closing = useRef(close);
  const isHeld = useAppSelector((state) => !!getArticleByIdSelector(state, id));
  const childCount = useAppSelector((state) => getChildren(state, id).length);

  /** A page hears the refusals of its own requests only. */
  const ask = useCallback(
    async (request: ApiCallAction) => {
      await dispatch(request);
      const refusal = getState().loads[request.meta?.load ?? ''];
      if (typeof refusal !== 'object' || refusal.name !== 'DomainError') return;
      if (refusal.message === 'error-no-permission') {
        closing.current(() =>
          showFailure({ ...refusal, message: 'object-article-no-permission' }, t),
        );
      } else if (navigation.isFocused()) showFailure(refusal, t);
    },
    [dispatch, getState, navigation, t],
  );

  const loadChildren = useCallback(() => {
    const state = getState();
    const article = getArticleByIdSelector(state, id);
    const known = getChildren(state, id);
    // One child may have come by itself, through a link.
    const areSomeMissing = known.length < (article?.nb_of_children ?? 0);
    if (areSomeMissing || filterArticlesByLayout(known, SUB_ARTICLES).length === 0) {
      ask(fetchArticleChildren(id));
    }
  }, [id, getState, ask]);
  useApiEffect(loadChildren, { onFocus: true }, { component: 'Article' });

  const load = useCallback(() => {
    const article = ask(fetchArticle(id));
    loadChildren();
    return article;
  }, [id, ask, loadChildren]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true }, { component: 'Article' });

  // A tree's first page takes the articles of its organization out of the table.
  const wasHeld = useRef(isHeld);
  useEffect(() => {
    if (!isFocused && !isHeld) return;
    if (wasHeld.current && !isHeld && getState().loads[articleLoad(id)] === 'done') load();
    wasHeld.current = isHeld;
  }, [id, isHeld, isFocused, load, getState]);

  // It may also bring the article again, and take only its children.
  const lastCount = useRef(childCount);
  useEffect(() => {
    if (!isFocused || !isHeld) return;
    const areComing = getState().loads[childrenLoad(id)] === 'running';
    if (childCount < lastCount.current && !areComing) ask(fetchArticleChildren(id));
    lastCount.current = childCount;
  }, [id, childCount, isHeld, isFocused, ask, getState]);

  return load;
}
