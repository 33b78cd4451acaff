/*
 * Holds the rules for addresses that need no screen: their order, their stamps and their validity.
 */
import { string } from 'yup';
import { type AccountEmail, EmailStatus } from '../../session/accountV2';
import { dictionary } from '../../tables/dictionary';
import { COLOR_GREEN_DEFAULT, COLOR_ORANGE_DEFAULT } from '../../theme/theme';

const rankOf = ({ status }: AccountEmail) =>
  status === EmailStatus.PRIMARY ? 1 : status === EmailStatus.PENDING ? 2 : 3;

export function sortEmails(emails: AccountEmail[]): AccountEmail[] {
  // Sorts a copy, because sort works in place and the list comes from the store. Equal ranks keep
  // their order, as sort is stable.
  return [...emails].sort((one, other) => rankOf(one) - rankOf(other));
}

export const isPrimaryEmail = ({ status }: AccountEmail) => status === EmailStatus.PRIMARY;

/**
 * Other statuses have no entry, and EmailCard draws no stamp for them.
 */
const STAMPS = dictionary({
  PENDING: { translationKey: 'email-status-pending', color: COLOR_ORANGE_DEFAULT },
  PRIMARY: { translationKey: 'email-status-primary', color: COLOR_GREEN_DEFAULT },
});

export const getMailStatus = (status: EmailStatus) => STAMPS[status];

/**
 * The email rule of yup lets an empty string pass; required is what refuses it.
 */
const ADDRESS = string().required().email();

export const isOneAddress = (text: string) => ADDRESS.isValidSync(text);
