import { useRef, useState } from 'react';
import { useConfigContext } from '../../../config/ConfigProvider';
import type { Picked } from '../../../device/files/picked';
import { useAppDispatch, useAppSelector } from '../../../store/hooks';
import { releasePicked } from '../../../store/pickedFiles';
import { press, useIsPressed } from '../../../store/press';
import type { ProfileOwner } from '../../../tables/profilesV2';
import { useMount } from '../../../ui/hooks/useMount';
import { ownProfileName } from '../requests';
import { saveProfile } from '../saveProfile';
import { getProfileSelector, isProfileCreated } from '../selectors';
import { type Edits, type FormValue, getChanges, getTemplateData, isPicked } from './formValues';

/**
 * The form shows the stored profile with the person's edits over it: an answer that comes meanwhile
 * reaches every field but those. An edit goes once the platform has it.
 */
export function useProfileForm(owner: ProfileOwner) {
  const dispatch = useAppDispatch();
  const { locale } = useConfigContext().config.native;
  const items = useAppSelector((state) => getProfileSelector(state, owner)?.items);
  const isCreated = useAppSelector((state) => isProfileCreated(state, owner));
  const isSaving = useIsPressed(ownProfileName(owner));
  const [edits, setEdits] = useState<Edits>(new Map());

  const fields = getTemplateData(items ?? []);
  const changes = getChanges(edits, fields);
  // During a save, a field set back to its old value differs from what the platform is about to have.
  if (!isSaving && items && changes.size !== edits.size) setEdits(changes);

  const picked = useRef<Picked[]>([]);
  const lastSave = useRef<Promise<void>>(undefined);
  useMount(() => () => {
    Promise.resolve(lastSave.current).then(() => releasePicked(picked.current));
  });

  const setValue = (name: string, value: FormValue) => {
    if (isPicked(value)) picked.current.push(value);
    setEdits((before) => new Map(before).set(name, value));
  };

  const save = async () => {
    const unsent = await dispatch(saveProfile(changes, owner, locale));
    if (!unsent) return;
    const isSaved = (name: string, value: FormValue) =>
      changes.get(name) === value && !unsent.includes(name);
    setEdits((now) => new Map([...now].filter(([name, value]) => !isSaved(name, value))));
    if (unsent.length > 0) throw new Error('upload');
  };
  const triggerSubmit = () =>
    press(ownProfileName(owner), () => {
      const saving = save();
      lastSave.current = saving.catch(() => {});
      return saving;
    });

  const hasEdits = edits.size > 0;
  return {
    fields,
    edits,
    setValue,
    hasEdits,
    isSaving,
    isSubmitDisabled: isSaving || !items || (isCreated && !hasEdits),
    triggerSubmit,
  };
}
