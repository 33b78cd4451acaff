import { useState } from 'react';
import { accountActions } from '../../session/account';
import { selectAccountData } from '../../session/accountV2';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { loadIdentity } from '../loadIdentity';
import { changeAccount, loadAccount } from '../requests';
import {
  type AccountFormValues,
  buildFormData,
  getAccountTemplateData,
  getDirtyData,
  getMissingFields,
  type TemplateId,
  WIRE_NAMES,
} from './accountForm';

const SAVING = 'identity';

/** The form is the stored record with the user's edits on top: no answer can overwrite them. */
export function useAccountForm() {
  const { dispatch, getState } = useAppStore();
  const account = useAppSelector(selectAccountData);
  const isSaving = useIsPressed(SAVING);
  const [edits, setEdits] = useState<Partial<AccountFormValues>>({});
  const stored = buildFormData(account);
  const values = { ...stored, ...edits };
  const { identity } = getDirtyData(values, account);
  const missing = identity ? getMissingFields(values, account) : [];

  const setValue = (id: TemplateId, value: string | boolean) =>
    setEdits(({ [id]: _, ...others }) =>
      value === stored[id] ? others : { ...others, [id]: value },
    );

  const save = async () => {
    if (!identity) return;
    await dispatch(changeAccount('identityUpdated', identity));
    // The session and the live updates take their login from this answer.
    const me = identity.login && dispatch(accountActions.getMe());
    const failure = await dispatch(loadAccount());
    await me;
    // What the user writes is signed from the profile until the platform has it.
    dispatch(loadIdentity());
    if (failure) throw failure;
    const reloaded = buildFormData(selectAccountData(getState()));
    const ignored = (Object.keys(edits) as TemplateId[]).filter(
      (id) => WIRE_NAMES[id] in identity && reloaded[id] === stored[id],
    );
    setEdits(Object.fromEntries(ignored.map((id) => [id, edits[id]])));
    if (ignored.length > 0) throw new Error('default');
  };

  return {
    templateData: getAccountTemplateData(account),
    values,
    missing,
    setValue,
    hasEdits: identity !== undefined,
    isSubmitDisabled: !identity || missing.length > 0,
    isSaving,
    triggerSubmit: () => press(SAVING, save),
  };
}
