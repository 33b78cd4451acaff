import type { ActionReducerMapBuilder, Draft } from '@reduxjs/toolkit';
import { isSessionStart } from './sessionStart';

/** The list and the map always hold the same ids. */
export type ChatSection<Entity> = { ids: string[]; entities: Record<string, Entity> };

export function put<Entity>(section: ChatSection<Entity>, id: string, entity: Entity) {
  if (!Object.hasOwn(section.entities, id)) section.ids.push(id);
  section.entities[id] = entity;
}

export function removeIds(section: ChatSection<unknown>, ids: readonly string[]) {
  const removed = new Set(ids.filter((id) => Object.hasOwn(section.entities, id)));
  if (removed.size === 0) return;
  section.ids = section.ids.filter((id) => !removed.has(id));
  for (const id of removed) delete section.entities[id];
}

export const idsWhere = <Entity>(section: ChatSection<Entity>, test: (entity: Entity) => boolean) =>
  section.ids.filter((id) => test(section.entities[id] as Entity));

/**
 * When a section of the chat starts anew. Cases of the section's own come before it, matchers after.
 * `restore` corrects what was true only while the app ran.
 */
export function startsWithSession<State>(
  builder: ActionReducerMapBuilder<State>,
  initialState: State,
  restore: (state: Draft<State>) => void = () => {},
) {
  builder
    .addCase('appli/dataReset', () => initialState)
    .addCase('persist/REHYDRATE', restore)
    .addMatcher(isSessionStart, () => initialState);
}
