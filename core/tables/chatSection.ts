import type { ActionReducerMapBuilder } from '@reduxjs/toolkit';
import { isSessionStart } from './sessionStart';

/**
 * When a section of the chat starts anew. Cases of the section's own come before it, matchers after.
 */
export function startsWithSession<State extends { isFetching: boolean }>(initialState: State) {
  return (builder: ActionReducerMapBuilder<State>) =>
    builder
      .addCase('appli/dataReset', () => initialState)
      .addCase('persist/REHYDRATE', (state) => {
        state.isFetching = initialState.isFetching;
      })
      .addMatcher(isSessionStart, () => initialState);
}
