import { useEffect, useState } from 'react';
import { DomainError } from '../../api/errors';
import { getOrgIdSelector } from '../../spheres/selectors';
import { askPlatform } from '../../store/askPlatform';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { type MentionAnswer, type Suggestion, search, toSuggestions } from './requests';

type Answered = { keyword?: string; suggestions: Suggestion[] };

/** Who or what a keyword may mean. The last ones stay until the newest keyword has its answer. */
export function useSuggestions(keyword: string | undefined, externalId: string) {
  const dispatch = useAppDispatch();
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId }));
  const [answered, setAnswered] = useState<Answered>({ suggestions: [] });

  useEffect(() => {
    if (keyword === undefined) return;
    const request = new AbortController();
    const show = (found: Suggestion[] | undefined) => {
      if (request.signal.aborted) return;
      setAnswered(({ suggestions }) => ({ keyword, suggestions: found ?? suggestions }));
    };
    dispatch(askPlatform<MentionAnswer>(search(keyword, { externalId, orgId }), request.signal))
      .then((answer) => show(answer && toSuggestions(answer, externalId)))
      .catch((failure) => show(failure instanceof DomainError ? undefined : []));
    return () => request.abort();
  }, [keyword, externalId, orgId, dispatch]);

  return {
    suggestions: answered.suggestions,
    forget: () => setAnswered({ suggestions: [] }),
    isLoading: keyword !== undefined && keyword !== answered.keyword,
  };
}
