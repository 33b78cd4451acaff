import { listOf, withLists } from './entityTable';

/** The kind of a profile field, which also chooses how it is edited. */
export const ProfileItemType = {
  CHECKBOX: 'checkbox',
  EMAIL: 'email',
  INPUT: 'input',
  FILE: 'file',
  LIST: 'list',
  LIST_SUGGEST: 'list-suggest',
  MULTISELECT: 'multiselect',
  PICTURE: 'picture',
  SELECT: 'select',
  TEXT: 'text',
  TEXT_READONLY: 'text-readonly',
  TEXTAREA: 'textarea',
  YN: 'yn',
} as const;
export type ProfileItemType = (typeof ProfileItemType)[keyof typeof ProfileItemType];

export const ProfileItemVisibility = { PUBLIC: 'PUBLIC', PRIVATE: 'PRIVATE' } as const;
export type ProfileItemVisibility =
  (typeof ProfileItemVisibility)[keyof typeof ProfileItemVisibility];

/** The fields that every platform knows; any other id is a field of an organization's or sphere's own. */
export const ProfileItemExternalId = {
  ACCOUNT_SUMMARY: 'ACCOUNT_SUMMARY',
  ACOUNT_FREQUENCY: 'ACOUNT_FREQUENCY',
  ACTIVITY_AREA: 'ACTIVITY_AREA',
  ADDRESS: 'ADDRESS',
  ALERT_EMAIL_ADDRESS: 'ALERT_EMAIL_ADDRESS',
  ALERT_NEW_MESSAGE: 'ALERT_NEW_MESSAGE',
  ALERT_NEW_POST: 'ALERT_NEW_POST',
  AUTHORIZE_BOX_DOCS_BEQUEST: 'AUTHORIZE_BOX_DOCS_BEQUEST',
  AUTHORIZE_MESSAGE_BEQUEST: 'AUTHORIZE_MESSAGE_BEQUEST',
  AVATAR: 'AVATAR',
  BIO: 'BIO',
  CITY: 'CITY',
  CONFIDENTIALITY: 'CONFIDENTIALITY',
  CUSTOM: 'CUSTOM',
  EXPOSE_EMAIL: 'EXPOSE_EMAIL',
  LANG: 'LANG',
  LINKEDIN: 'LINKEDIN',
  LINKEDIN_PUBLIC_URL: 'LINKEDIN_PUBLIC_URL',
  MOBILE_PHONE: 'MOBILE_PHONE',
  PERSONAL_VIDEOCONFERENCE_LINK: 'PERSONAL_VIDEOCONFERENCE_LINK',
  PHONE: 'PHONE',
  PUBLISH_TRUNIES: 'PUBLISH_TRUNIES',
  ROOT_GRID: 'ROOT_GRID',
  SEX: 'SEX',
  SOUNDS: 'SOUNDS',
  TIMEZONE: 'TIMEZONE',
  TRUNIES: 'TRUNIES',
} as const;

/** A field of an organization's or sphere's own. */
export type ProfileCustomField = {
  external_id: string;
  type?: ProfileItemType;
  label?: string;
  value?: string | string[] | null;
  available_values?: unknown[];
};

/**
 * A field of a profile. The profile's data brings its value, the template its type and what may be
 * chosen; either may come first.
 */
export type ProfileItem = {
  external_id: string;
  type?: ProfileItemType;
  /** For `AVATAR` the picture's address, for `CUSTOM` the list of own fields. */
  value?: string | string[] | ProfileCustomField[] | null;
  visibility?: ProfileItemVisibility;
  label?: string;
  available_values?: unknown[];
};

const findSame = <Item extends { external_id: string }>(list: Item[], { external_id }: Item) =>
  list.find((item) => item.external_id === external_id);

/** Lays an answer's fields over the stored ones, be it data over a template or the reverse. */
export function mergeProfileItemData(
  sent: ProfileItem[] = [],
  stored: ProfileItem[] = [],
): ProfileItem[] {
  const incoming = listOf(sent).map((item) => withLists(item, 'available_values'));
  const known = stored.flatMap((held) => {
    const item = findSame(incoming, held);
    return item ? [mergeItem(item, held)] : [];
  });
  return [...known, ...incoming.filter((item) => !findSame(stored, item))];
}

function mergeItem(item: ProfileItem, held: ProfileItem): ProfileItem {
  const { type, value } = item;
  if (item.external_id === ProfileItemExternalId.CUSTOM) {
    const merge = type ? mergeCustomFieldTemplateIntoData : mergeCustomFieldDataIntoTemplate;
    return { ...held, type: type ?? held.type, value: merge(fieldsOf(item), fieldsOf(held)) };
  }
  if (!type) return { ...held, value, visibility: item.visibility };
  const isAvatar = item.external_id === ProfileItemExternalId.AVATAR;
  return {
    ...held,
    type,
    label: item.label,
    value: held.value ?? value,
    available_values: isAvatar ? [value] : item.available_values,
  };
}

const fieldsOf = ({ value }: ProfileItem) =>
  listOf((value || []) as ProfileCustomField[]).map((field) =>
    withLists(field, 'available_values'),
  );

function mergeCustomFieldDataIntoTemplate(
  data: ProfileCustomField[],
  template: ProfileCustomField[],
): ProfileCustomField[] {
  return template.map((field) => {
    // A field that was emptied comes as null, and must not keep what it held.
    const { value = field.value } = findSame(data, field) ?? {};
    return { ...field, value };
  });
}

function mergeCustomFieldTemplateIntoData(
  template: ProfileCustomField[],
  data: ProfileCustomField[],
): ProfileCustomField[] {
  return template.map((field) => {
    const held = findSame(data, field);
    if (!held) return field;
    if (!field.type) return { ...held, value: field.value };
    return {
      ...held,
      type: field.type,
      available_values: field.available_values ?? held.available_values,
      value: held.value ?? field.value,
      label: field.label ?? held.label,
    };
  });
}
