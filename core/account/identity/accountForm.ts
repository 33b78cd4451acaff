import type { TranslationOptions } from '../../i18n/TranslationProvider';
import type { AccountData, IdentityChange } from '../../session/accountV2';

export type AccountFormValues = {
  identifier_primary: string;
  identity_firstname: string;
  identity_lastname: string;
  /** Only for accounts that have the choice. */
  identity_anonymous?: boolean;
};

export type TemplateId = keyof AccountFormValues;

export const FormElementType = {
  INPUT: 'input',
  TEXT_READONLY: 'text-readonly',
  YN: 'yn',
} as const;
export type FormElementType = (typeof FormElementType)[keyof typeof FormElementType];

/** An element of the form. Its label and its help are catalogue keys. */
export type AccountFormTemplateItem = {
  id: TemplateId;
  label: string;
  type: FormElementType;
  help?: string;
  helpOptions?: TranslationOptions;
};

/** What the platform calls each field in a change. */
export const WIRE_NAMES = {
  identifier_primary: 'login',
  identity_firstname: 'firstname',
  identity_lastname: 'lastname',
  identity_anonymous: 'anonymous',
} as const satisfies Record<TemplateId, keyof IdentityChange>;

export function buildFormData({ identifier, identity }: AccountData): AccountFormValues {
  return {
    identifier_primary: identifier.primary ?? '',
    identity_firstname: identity.firstname ?? '',
    identity_lastname: identity.lastname ?? '',
    ...(identity.anonymous !== undefined && { identity_anonymous: identity.anonymous }),
  };
}

export function getAccountTemplateData(account: AccountData): AccountFormTemplateItem[] {
  const { provider, identifier, identity } = account;
  const type = provider ? FormElementType.TEXT_READONLY : FormElementType.INPUT;
  const aliases = (identifier.aliases ?? []).join(', ');
  const texts: AccountFormTemplateItem[] = [
    {
      id: 'identifier_primary',
      label: 'identifier-primary',
      type,
      help: aliases && !provider ? 'identifier-primary-help' : undefined,
      helpOptions: { aliases },
    },
    { id: 'identity_firstname', label: 'identity-firstname', type },
    { id: 'identity_lastname', label: 'identity-lastname', type },
  ];
  const secrecy: AccountFormTemplateItem = {
    id: 'identity_anonymous',
    label: 'identity-anonymous',
    type: FormElementType.YN,
    help: 'identity-anonymous-help',
  };
  return identity.anonymous === undefined ? texts : [...texts, secrecy];
}

// Keyboards put a space behind a word that they suggest.
const tidy = (value: string | boolean | undefined) =>
  typeof value === 'string' ? value.trim() : value;

/** The fields that must be filled and aren't. What can't be edited is never among them. */
export function getMissingFields(values: AccountFormValues, account: AccountData): TemplateId[] {
  return getAccountTemplateData(account)
    .filter(({ id, type }) => type === FormElementType.INPUT && !tidy(values[id]))
    .map(({ id }) => id);
}

/** What differs from the record, of the fields that can be edited. */
export function getDirtyData(
  values: AccountFormValues,
  account: AccountData,
): { identity?: IdentityChange } {
  const stored = buildFormData(account);
  const changes = getAccountTemplateData(account)
    .filter(({ type }) => type !== FormElementType.TEXT_READONLY)
    .filter(({ id }) => tidy(values[id]) !== tidy(stored[id]))
    .map(({ id }) => [WIRE_NAMES[id], tidy(values[id])]);
  return changes.length > 0 ? { identity: Object.fromEntries(changes) } : {};
}
