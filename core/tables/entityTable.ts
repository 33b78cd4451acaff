import type { UnknownAction } from '@reduxjs/toolkit';
import { dictionary } from './dictionary';

/** Records by id, and the order they stand in. An id is listed once. Where ids are texts, `byId` is a `dictionary`. */
export type EntityTable<Entity, Id extends string | number = number> = {
  byId: Record<string, Entity>;
  allIds: Id[];
};

type AnyTable = EntityTable<object, string | number>;
type EntityOf<Table extends AnyTable> = Table['byId'][string];
type IdOf<Table extends AnyTable> = Table['allIds'][number];

/** Live events name ids too, and "constructor" is none. */
function find<Table extends AnyTable>(table: Table, id: string | number) {
  return Object.hasOwn(table.byId, id) ? (table.byId[id] as EntityOf<Table>) : undefined;
}

/** What leaves the tables with an organization. */
export type LeaveOrgAction = {
  meta: {
    id?: number | string;
    spheresExtId?: string[];
    trunesId?: number[];
    commentsId?: number[];
    eventsId?: number[];
    tasksId?: number[];
    bidsId?: number[];
  };
};

/**
 * Makes a table's reducer. `Actions` names the action types that the table knows, each with the
 * fields it reads; `rules` says what each one makes of the table. Every table returns to `initial`
 * at sign-out, unless it has a rule of its own for it.
 *
 * `idle` holds the fields that tell of a running request, with their values while none runs. They
 * return to these when an exchange fails, when the app has been started again and when a session is
 * over: no answer will do it then.
 */
export function createTable<State extends object, Actions extends object>(
  initial: State,
  rules: { [Type in keyof Actions]: (state: State, action: Actions[Type]) => State },
  idle?: Partial<State>,
) {
  const settle = (state: State) => (idle ? patch(state, idle) : state);
  const byType = new Map<string, (state: State, action: never) => State>(
    Object.entries({
      LOGOUT_SUCCESS: () => initial,
      RESET_STATE: settle,
      API_NO_CONNECTION: settle,
      'persist/REHYDRATE': settle,
      ...rules,
    }),
  );
  return (state: State | undefined = initial, action: UnknownAction): State => {
    const rule = byType.get(action.type);
    if (!rule) return state;
    const next = rule(state, action as never);
    if (next !== state && !keepsLists(initial, next))
      throw new TypeError(`No list: ${action.type}`);
    return next;
  };
}

/**
 * An action that the tables of these `Actions` know: behind `satisfies`, a misspelt name or a missing
 * field of an offline write is an error.
 */
export type ActionOf<Actions> = {
  [Type in keyof Actions]: { type: Type } & Actions[Type];
}[keyof Actions];

/**
 * Whether lists are lists still. An answer of another shape must fail its request: taken in, it would
 * be saved, and break its screen at every start.
 */
function keepsLists(initial: unknown, value: unknown): boolean {
  if (Array.isArray(initial)) return Array.isArray(value);
  if (typeof initial !== 'object' || !initial) return true;
  return Object.entries(initial).every(([field, held]) =>
    keepsLists(held, (value as Record<string, unknown> | null | undefined)?.[field]),
  );
}

/**
 * Requests about one entity have its id in the middle of their action types. The table's rules name
 * these types with a "*" in its place.
 */
export function withoutEntityId(action: UnknownAction, idField: string): UnknownAction {
  const id = (action.meta as Record<string, unknown> | undefined)?.[idField];
  if (id === undefined || id === null) return action;
  return { ...action, type: action.type.replace(`_${id}_`, '_*_') };
}

/**
 * The record with the changes over it. Values that stay equal keep their identity, and a record
 * that stays equal is returned as it is: nobody draws or saves it again.
 */
export function patch<Entity extends object>(record: Entity, changes: Partial<Entity>): Entity {
  const changed = Object.entries(changes).filter(
    ([field, value]) => !isEqual(record[field as keyof Entity], value),
  );
  return changed.length === 0 ? record : { ...record, ...Object.fromEntries(changed) };
}

/** Whether two pieces of plain data say the same. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return false;
  if (Array.isArray(one) !== Array.isArray(other)) return false;
  const fields = Object.entries(one);
  return (
    fields.length === Object.keys(other).length &&
    fields.every(
      ([field, value]) =>
        Object.hasOwn(other, field) && isEqual(value, other[field as keyof typeof other]),
    )
  );
}

/**
 * Takes in the records of an answer, by their keys. A listed record is merged with the stored one,
 * field by field unless the table says otherwise; any other is stored as `create` makes it.
 */
export function mergeRecords<Table extends AnyTable>(
  table: Table,
  entities: Record<string, EntityOf<Table>>,
  toId: (key: string) => IdOf<Table>,
  merge: (stored: EntityOf<Table>, incoming: EntityOf<Table>) => EntityOf<Table> = patch,
  create: (incoming: EntityOf<Table>) => EntityOf<Table> = (incoming) => incoming,
): Table {
  const changed = dictionary<EntityOf<Table>>();
  const added: IdOf<Table>[] = [];
  for (const [key, incoming] of Object.entries(entities)) {
    const id = toId(key);
    const isListed = table.allIds.includes(id);
    const stored = find(table, key);
    const next = isListed && stored ? merge(stored, incoming) : create(incoming);
    if (!isListed) added.push(id);
    if (next !== stored) changed[key] = next;
  }
  return withRecords(table, changed, added);
}

/** Stores a record whole, in the place of any other under its id. */
export function putRecord<Table extends AnyTable>(
  table: Table,
  id: IdOf<Table>,
  record: EntityOf<Table>,
): Table {
  return withRecords(table, { [id]: record }, table.allIds.includes(id) ? [] : [id]);
}

/** Changes the held ones of the named records. An id that the table doesn't hold creates nothing. */
export function changeRecords<Table extends AnyTable>(
  table: Table,
  ids: IdOf<Table>[] | undefined,
  change: (record: EntityOf<Table>) => EntityOf<Table>,
): Table {
  const changed = dictionary<EntityOf<Table>>();
  for (const id of ids ?? []) {
    const stored = find(table, id);
    const next = stored && change(stored);
    if (next && next !== stored) changed[id as string] = next;
  }
  return withRecords(table, changed, []);
}

export function changeRecord<Table extends AnyTable>(
  table: Table,
  id: IdOf<Table>,
  change: (record: EntityOf<Table>) => EntityOf<Table>,
): Table {
  return changeRecords(table, [id], change);
}

function withRecords<Table extends AnyTable>(
  table: Table,
  changed: Record<string, EntityOf<Table>>,
  added: IdOf<Table>[],
): Table {
  const hasChanged = Object.keys(changed).length > 0;
  if (!hasChanged && added.length === 0) return table;
  return {
    ...table,
    byId: hasChanged ? dictionary(table.byId, changed) : table.byId,
    allIds: added.length > 0 ? [...table.allIds, ...added] : table.allIds,
  };
}

/**
 * Gives the record of an unsent write its real id. When a live event has brought the platform's
 * copy before the answer came, that copy stays and the temporary record goes.
 */
export function rekeyRecord<Table extends AnyTable>(
  table: Table,
  temporaryId: IdOf<Table>,
  id: IdOf<Table>,
  toSent: (record: EntityOf<Table>) => EntityOf<Table>,
): Table {
  const stored = find(table, temporaryId);
  if (!stored) return table;
  const rest = removeFromStateByIds([temporaryId], table.allIds, table.byId);
  if (rest.allIds.includes(id)) return { ...table, ...rest };
  rest.byId[id as string] = toSent(stored);
  return { ...table, byId: rest.byId, allIds: [...rest.allIds, id] };
}

export function dropRecords<Table extends AnyTable>(
  table: Table,
  ids: IdOf<Table>[] | undefined = [],
): Table {
  const held = ids.filter((id) => find(table, id) || table.allIds.includes(id));
  if (held.length === 0) return table;
  return { ...table, ...removeFromStateByIds(held, table.allIds, table.byId) };
}

/** The rule for a table that loses records when the user leaves an organization. */
export function dropWithOrg(
  ids: 'spheresExtId' | 'trunesId' | 'commentsId' | 'tasksId' | 'bidsId',
) {
  return <Table extends AnyTable>(table: Table, { meta }: LeaveOrgAction): Table =>
    dropRecords(table, meta[ids]);
}

export function removeFromStateByIds<Entity, Id extends string | number>(
  ids: Id[] = [],
  allIds: Id[],
  byId: Record<string, Entity>,
): { allIds: Id[]; byId: Record<string, Entity> } {
  if (ids.length === 0) return { allIds, byId };
  const dropped = new Set(ids);
  const kept = dictionary(byId);
  for (const id of ids) delete kept[id as string];
  return { allIds: allIds.filter((id) => !dropped.has(id)), byId: kept };
}

/**
 * A list that the platform leaves out is an empty one, and a hole in it is no row: PHP writes such a
 * list as {"0": …, "2": …}.
 */
export const listOf = <Item>(list: readonly (Item | null)[] | null | undefined): Item[] =>
  Object.values(list ?? []).filter((item) => item !== null);

/** The record with these of its fields read as lists. What it leaves out stays out. */
export function withLists<Entity extends object>(
  record: Entity,
  ...fields: (keyof Entity)[]
): Entity {
  const lists = fields
    .filter((field) => typeof record[field] === 'object' && record[field])
    .map((field) => [field, listOf(record[field] as unknown[])]);
  return { ...record, ...Object.fromEntries(lists) };
}

/** The record with all that `initial` holds: what the platform leaves out is as it is there. */
export function inShapeOf<Value>(initial: Value, sent: unknown): Value {
  if (Array.isArray(initial)) return listOf(sent as unknown[]) as Value;
  if (typeof initial !== 'object' || !initial) return (sent ?? initial) as Value;
  const fields = Object.entries(initial).map(([field, held]) => [
    field,
    inShapeOf(held, (sent as Record<string, unknown> | null | undefined)?.[field]),
  ]);
  return { ...(sent as Value), ...Object.fromEntries(fields) };
}

export function appendOnce<Item>(list: Item[], item: Item): Item[] {
  return list.includes(item) ? list : [...list, item];
}

/** The list with the rows of the next page that it doesn't hold yet. */
export function appendNew<Row>(list: Row[], page: Row[], getKey: (row: Row) => unknown): Row[] {
  const keys = new Set(list.map(getKey));
  const added = page.filter((row) => {
    const isNew = !keys.has(getKey(row));
    keys.add(getKey(row));
    return isNew;
  });
  return added.length > 0 ? [...list, ...added] : list;
}

/** Lays the new rows over the listed ones of the same key; the others follow behind them. */
export function mergeItems<Row extends object>(
  list: Row[] = [],
  incoming: Row[] = [],
  key: keyof Row,
): Row[] {
  const rows = new Map(list.map((row) => [row[key], row]));
  for (const row of incoming) {
    const held = rows.get(row[key]);
    rows.set(row[key], held ? patch(held, row) : row);
  }
  return [...rows.values()];
}

export function without<Item>(list: Item[], item: Item | undefined): Item[] {
  const rest = list.filter((other) => other !== item);
  return rest.length === list.length ? list : rest;
}

/** Whether the platform has more than the page that it just sent. */
export function canLoadMore(total: number, loaded: number): boolean {
  return total > loaded;
}
