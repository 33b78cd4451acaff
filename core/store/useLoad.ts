import { useAppSelector } from './hooks';

/** How the last load of that name stands. One that nobody has asked for yet is waited for too. */
export function useLoad(name: string | undefined) {
  const stand = useAppSelector(({ loads }) => (name === undefined ? 'done' : loads[name]));
  return {
    isWaiting: stand === undefined || stand === 'running',
    isRunning: stand === 'running',
    isDone: stand === 'done',
    failure: typeof stand === 'object' ? stand : undefined,
  };
}
