import { NativeConfig } from '../config/nativeConfig';
import { selectIdentityEmails } from '../session/account';
import { useAppSelector } from './hooks';

export function hasTestAddress(emails: { email: string }[] | null, pattern: string) {
  if (!pattern) return false;
  const wholeAddress = new RegExp(`^(?:${pattern})$`);
  return (emails ?? []).some(({ email }) => wholeAddress.test(email));
}

/** The stores' reviewers share an account, which must outlive their review as it is. */
export function useTestAccount() {
  const emails = useAppSelector(selectIdentityEmails);
  return { isTestAccount: hasTestAddress(emails, NativeConfig.TEST_ACCOUNT_REGEX) };
}
