import { useNavigation } from '@react-navigation/native';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

type InSight = {
  whole: number[];
  /** They fill most of the screen. */
  large: number[];
  /** On the screen at all. */
  visible: number[];
  /** The list flies on by itself. */
  isScrolling: boolean;
  /** Neither another screen nor another app lies over the list. */
  isInFront: boolean;
};

/** What a list shows of its posts. It stands outside React, so that a scroll draws only the rows that it concerns. */
function createSight() {
  let inSight: InSight = { whole: [], large: [], visible: [], isScrolling: false, isInFront: true };
  const watchers = new Set<() => void>();
  return {
    get: () => inSight,
    set(change: Partial<InSight>) {
      inSight = { ...inSight, ...change };
      for (const watcher of watchers) watcher();
    },
    watch(watcher: () => void) {
      watchers.add(watcher);
      return () => void watchers.delete(watcher);
    },
  };
}

export type Sight = ReturnType<typeof createSight>;

/** Makes the sight of this screen's list, with the rules by which the list reports to it. */
export function useListSight() {
  const navigation = useNavigation();
  const [made] = useState(() => {
    const sight = createSight();
    const rule = (field: 'whole' | 'large' | 'visible', threshold: object) => ({
      viewabilityConfig: { ...threshold, minimumViewTime: 0 },
      onViewableItemsChanged: ({ viewableItems }: { viewableItems: { item: number }[] }) =>
        sight.set({ [field]: viewableItems.map(({ item }) => item) }),
    });
    const rules = [
      // The list's own test for a whole row compares fractions exactly, and misses some.
      rule('whole', { itemVisiblePercentThreshold: 99 }),
      rule('large', { viewAreaCoveragePercentThreshold: 60 }),
      rule('visible', { itemVisiblePercentThreshold: 10 }),
    ];
    return { sight, rules };
  });

  useEffect(() => {
    const look = () =>
      made.sight.set({
        isInFront: navigation.isFocused() && AppState.currentState !== 'background',
      });
    const appState = AppState.addEventListener('change', look);
    const stops = [navigation.addListener('focus', look), navigation.addListener('blur', look)];
    return () => {
      appState.remove();
      for (const stop of stops) stop();
    };
  }, [navigation, made]);

  return made;
}

export type ListSight = ReturnType<typeof useListSight>;

export const isInPlainSight = ({ whole, large }: InSight, id: number) =>
  whole.includes(id) || large.includes(id);

export const useSight = (sight: Sight, test: (inSight: InSight) => boolean) =>
  useSyncExternalStore(sight.watch, () => test(sight.get()));
