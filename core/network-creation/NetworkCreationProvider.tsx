import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';
import { keyValueStore } from '../device/storage/keyValueStore';
import { closeWithSession } from '../session/sessionClosers';
import { useMount } from '../ui/hooks/useMount';
import type { NetworkCreationData } from './types';

const STORAGE_KEY = 'NETWORK_CREATION';

type NetworkCreation = {
  creationData: NetworkCreationData;
  /** Lays the changes over the newest record, and answers with the result at once. */
  setCreationData: (changes: NetworkCreationData) => NetworkCreationData;
  /** Forgets the user's choices. The network types serve the next run too. */
  removeCreationData: () => void;
};

const Context = createContext<NetworkCreation | undefined>(undefined);

function save(record: NetworkCreationData) {
  try {
    keyValueStore.set(STORAGE_KEY, JSON.stringify(record));
  } catch {
    // No run is resumed from the copy, so a full phone may do without it.
  }
}

/** Holds the one record that the wizard's steps share, for as long as the session lasts. */
export function NetworkCreationProvider({ children }: { children: ReactNode }) {
  const [creationData, setDrawn] = useState<NetworkCreationData>({});
  const newest = useRef(creationData);

  const replace = (record: NetworkCreationData) => {
    newest.current = record;
    setDrawn(record);
    return record;
  };

  useMount(() => closeWithSession(() => replace({})));
  useEffect(() => save(creationData), [creationData]);

  const value: NetworkCreation = {
    creationData,
    setCreationData: (changes) => replace({ ...newest.current, ...changes }),
    removeCreationData: () => {
      const { usages, sizes } = newest.current;
      replace({ usages, sizes });
    },
  };
  return <Context value={value}>{children}</Context>;
}

export function useNetworkCreation() {
  const value = use(Context);
  if (!value) throw new Error('useNetworkCreation must be used within an NetworkCreationProvider');
  return value;
}
