import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useFormEdit } from './FormEditProvider';

type Form = { isSubmitDisabled: boolean; triggerSubmit: () => unknown };

/** Hands the form to the buttons of its screen, each time that screen comes to the front. */
export function useFormRegistration({ isSubmitDisabled, triggerSubmit }: Form) {
  const { setIsFormDirty, setSaveFormFunction } = useFormEdit();
  const isFocused = useIsFocused();
  const submit = useRef(triggerSubmit);

  useEffect(() => {
    submit.current = triggerSubmit;
  });
  useEffect(() => {
    if (isFocused) setSaveFormFunction(() => () => submit.current());
  }, [isFocused, setSaveFormFunction]);
  useEffect(() => {
    if (isFocused) setIsFormDirty(!isSubmitDisabled);
  }, [isFocused, isSubmitDisabled, setIsFormDirty]);
}
