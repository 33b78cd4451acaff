import type { Picked } from '../../../device/files/picked';
import { isEqual } from '../../../tables/entityTable';
import {
  type ProfileCustomField,
  type ProfileItem,
  ProfileItemExternalId,
  ProfileItemType,
  ProfileItemVisibility,
} from '../../../tables/profileItems';
import { isOn, isSwitch } from '../../switches';

/** A picture or file of the platform. Without an address there is none. */
export type StoredFile = { uri: string };

export type FormValue = string | boolean | string[] | StoredFile | Picked;

/** What the person has changed, by the fields' names. */
export type Edits = ReadonlyMap<string, FormValue>;

export type ProfileFormField = {
  /** Unique in the form: an organization may give its own field any id. */
  name: string;
  external_id: string;
  type?: ProfileItemType;
  label?: string;
  available_values?: unknown[];
  /** As the platform has it. */
  value: FormValue;
  /** The switch that says who sees the field before it. */
  isVisibility?: boolean;
};

const { AVATAR, CUSTOM } = ProfileItemExternalId;
const { FILE, PICTURE, SELECT, LIST, LIST_SUGGEST, MULTISELECT } = ProfileItemType;

export const isPicked = (value: unknown): value is Picked =>
  typeof value === 'object' && value !== null && 'path' in value;

const customName = ({ external_id }: ProfileCustomField) => `${CUSTOM} ${external_id}`;
const visibilityName = ({ external_id }: ProfileItem) => `${external_id}_VISIBILITY`;

export const customFieldsOf = (items: ProfileItem[]) =>
  (items.find(({ external_id }) => external_id === CUSTOM)?.value || []) as ProfileCustomField[];

/** One shape for each kind of field, so that what looks the same counts as the same. */
function toFormValue({ external_id, type, value }: ProfileItem): FormValue {
  if (isSwitch(type)) return isOn(value);
  if (type === FILE || type === PICTURE || external_id === AVATAR) {
    return { uri: typeof value === 'string' ? value : '' };
  }
  const text = String(value ?? '');
  if (type !== SELECT && type !== LIST && type !== LIST_SUGGEST && type !== MULTISELECT)
    return text;
  if (Array.isArray(value)) return value.map(String);
  if (text === '') return [];
  return type === SELECT ? [text] : text.split(',');
}

function toField(item: ProfileItem, name = item.external_id): ProfileFormField {
  const { external_id, type, label, available_values } = item;
  return { name, external_id, type, label, available_values, value: toFormValue(item) };
}

/** The fields of a profile's form, in their order, each with its stored value. */
export function getTemplateData(items: ProfileItem[]): ProfileFormField[] {
  return items.flatMap((item) => {
    if (item.external_id === CUSTOM) {
      return customFieldsOf([item]).map((field) => toField(field, customName(field)));
    }
    if (!item.visibility || item.external_id === AVATAR) return [toField(item)];
    const name = visibilityName(item);
    const value = item.visibility === ProfileItemVisibility.PUBLIC;
    // Without a field to speak of, the switch isn't drawn either.
    const type = Object.values(ProfileItemType).includes(item.type as never)
      ? ProfileItemType.YN
      : undefined;
    return [toField(item), { name, external_id: name, type, value, isVisibility: true }];
  });
}

/** The edits that say something else than the platform has. */
export function getChanges(edits: Edits, fields: ProfileFormField[]): Edits {
  return new Map(
    fields.flatMap(({ name, value }) => {
      const edited = edits.get(name);
      return edited === undefined || isEqual(edited, value) ? [] : [[name, edited] as const];
    }),
  );
}

function getParamValue(value: unknown) {
  if (typeof value === 'boolean') return value ? '1' : '0';
  return typeof value === 'object' && value ? value : String(value ?? '');
}

function changedItems(changes: Edits, items: ProfileItem[]) {
  return items.flatMap((item): [string, unknown][] => {
    const value = changes.get(item.external_id);
    const isPublic = changes.get(visibilityName(item));
    if (value === undefined && isPublic === undefined) return [];
    const sent = getParamValue(value ?? item.value);
    if (!item.visibility || item.external_id === AVATAR) return [[item.external_id, sent]];
    const { PUBLIC, PRIVATE } = ProfileItemVisibility;
    const visibility = isPublic === undefined ? item.visibility : isPublic ? PUBLIC : PRIVATE;
    return [[item.external_id, { value: sent, visibility }]];
  });
}

/** What a save sends: only what was changed here, so that what was changed elsewhere stays. */
export function getDirtyItemValues(edits: Edits, items: ProfileItem[]): Record<string, unknown> {
  const changes = getChanges(edits, getTemplateData(items));
  const custom = customFieldsOf(items)
    .filter((field) => changes.has(customName(field)))
    .map((field) => [field.external_id, changes.get(customName(field))]);
  return {
    ...Object.fromEntries(changedItems(changes, items)),
    ...(custom.length > 0 && { [CUSTOM]: JSON.stringify(Object.fromEntries(custom)) }),
  };
}

/** What creates a profile: every value of its template, with the edits over them. */
export function getItemValues(edits: Edits, items: ProfileItem[]): Record<string, unknown> {
  const custom = customFieldsOf(items).map((field) => ({
    [field.external_id]: edits.get(customName(field)) ?? field.value,
  }));
  return Object.fromEntries([
    ...items.map(({ external_id, value }) => [
      external_id,
      external_id === CUSTOM ? JSON.stringify(custom) : (value ?? ''),
    ]),
    ...changedItems(edits, items),
  ]);
}
