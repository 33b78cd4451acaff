/*
 * Loads the network types into the wizard's record on mount and again through useWhenConnected,
 * and returns the same request for a manual retry.
 */
import { useAppDispatch } from '../store/hooks';
import { press, useIsPressed } from '../store/press';
import { useWhenConnected } from '../store/reachability';
import { useMount } from '../ui/hooks/useMount';
import { useNetworkCreation } from './NetworkCreationProvider';
import { getNetworkTypes } from './requests';

/**
 * Shared by press and useIsPressed, so isAsking follows this very request.
 */
const ASKING = 'network types';

/** Brings the usages and sizes into the record, where it lacks them. A failure touches nothing. */
export function useNetworkTypes() {
  const dispatch = useAppDispatch();
  const { creationData, setCreationData } = useNetworkCreation();

  const ask = () => {
    // Both lists must be there to skip the request; one alone is fetched again with the other.
    if (creationData.usages && creationData.sizes) return;
    press(ASKING, async () => {
      const types = await dispatch(getNetworkTypes()).catch(() => undefined);
      if (!types) throw new Error('network-creation');
      setCreationData({ usages: types.usages, sizes: types.sizes });
    });
  };

  useMount(ask);
  useWhenConnected(ask);
  return { ask, isAsking: useIsPressed(ASKING) };
}
