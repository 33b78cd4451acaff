import type { ReactNode } from 'react';
import { selectError, selectIsLoaded } from '../../session/accountV2';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { loadAccount } from '../requests';

/** Shows settings once the platform has told them: an empty record would pass for its answer. */
export function AccountLoaded({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const isLoaded = useAppSelector(selectIsLoaded);
  const error = useAppSelector(selectError);
  if (isLoaded) return children;
  return (
    <EmptyComponent isLoading={!error} failure={error} onRetry={() => dispatch(loadAccount())} />
  );
}
