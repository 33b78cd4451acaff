/*
 * Sets up the form that replaces a password, with rules and help drawn from a policy fetched when
 * the form mounts. The policy is held in state and the template is rebuilt from it on each render,
 * which is how the pattern and the help come in once the answer is there. Until then, or if the
 * request fails, the old and new passwords need only be filled in and the confirmation equal to
 * the new one.
 */
import { useEffect, useState } from 'react';
import { ref, string } from 'yup';
import { utilLog } from '../../device/logging';
import { RestApi } from '../../session/restApi';
import { type FormTemplateField, useTemplateForm } from './useTemplateForm';

/** What the platform asks of a new password. */
export type PasswordPolicy = {
  /** The password must match the pattern; else the pattern is only advice. */
  regex?: boolean;
  html5Pattern?: string;
  /** Kinds of characters it must hold; each has a text of its own. */
  constraintMasks?: number[];
  minLength?: number;
};

export const FormTemplateId = {
  CURRENT_PASSWORD: 'oldPassword',
  NEW_PASSWORD: 'newPassword',
  CONFIRM_PASSWORD: 'confirmPassword',
} as const;

const log = utilLog('password policy');

/** A pattern that can't be read is none: the platform still checks the password. */
function readPattern({ regex, html5Pattern }: PasswordPolicy = {}): RegExp | undefined {
  if (!regex || !html5Pattern) return undefined;
  try {
    return new RegExp(html5Pattern);
  } catch (failure) {
    log.error('unreadable pattern', failure);
    return undefined;
  }
}

/**
 * No policy gives no help, whereas a policy without masks still gives the two opening keys. Masks
 * [8, 1] add 'renew-constraints-8' and 'renew-constraints-1', in that order.
 */
export function buildHelp(policy?: PasswordPolicy): string[] | undefined {
  if (!policy) return undefined;
  const kinds = (policy.constraintMasks ?? []).map((mask) => `renew-constraints-${mask}`);
  return ['renew-constraints-must-contains', 'renew-constraints-characters', ...kinds];
}

export const buildHelpOptions = (policy?: PasswordPolicy) => policy && { count: policy.minLength };

export function getFormTemplateData(policy?: PasswordPolicy): FormTemplateField[] {
  const pattern = readPattern(policy);
  // `required` is added after `matches`: an empty password can break both, and the resolver keeps
  // the last failure, so 'mandatory-field' is told.
  const newPassword = pattern ? string().matches(pattern, 'invalid-field') : string();
  return [
    {
      id: FormTemplateId.CURRENT_PASSWORD,
      label: 'renew-current-password',
      isPassword: true,
      constraints: string().required('mandatory-field'),
    },
    {
      id: FormTemplateId.NEW_PASSWORD,
      autoComplete: 'new-password',
      label: 'renew-new-password',
      isPassword: true,
      constraints: newPassword.required('mandatory-field'),
    },
    {
      id: FormTemplateId.CONFIRM_PASSWORD,
      autoComplete: 'new-password',
      label: 'renew-confirm-password',
      isPassword: true,
      help: buildHelp(policy),
      helpOptions: buildHelpOptions(policy),
      constraints: string().oneOf([ref(FormTemplateId.NEW_PASSWORD)], 'passwords-not-matching'),
    },
  ];
}

/**
 * The keys must equal the ids in `FormTemplateId`, under which the values are validated and handed
 * to `onSubmit`.
 */
const defaultValues = { oldPassword: '', newPassword: '', confirmPassword: '' };

export function useRenewPasswordForm(onSubmit: (values: typeof defaultValues) => unknown) {
  const [policy, setPolicy] = useState<PasswordPolicy>();
  useEffect(() => {
    RestApi.cyberpassword.getGlobal().then(
      (answer) => setPolicy(answer?.cyberPassword),
      (failure) => log.error('unknown', failure),
    );
  }, []);
  return useTemplateForm({
    template: getFormTemplateData(policy),
    defaultValues,
    keepsValues: true,
    onSubmit,
  });
}
