/** Records by id, and the order they stand in. An id is listed once. */
export type EntityTable<Entity, Id extends string | number = number> = {
  byId: Record<string, Entity>;
  allIds: Id[];
};
