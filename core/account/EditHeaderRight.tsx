import { Keyboard } from 'react-native';
import { useFormEdit } from '../auth/FormEditProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { HeaderRight } from '../ui/headers/HeaderRight';

/** Saves the form that is registered with `FormEditProvider`, while that says that it can be. */
export function EditHeaderRight() {
  const { t } = useTranslationContext();
  const { isFormDirty, saveForm } = useFormEdit();
  const save = () => {
    saveForm?.();
    Keyboard.dismiss();
  };
  return <HeaderRight label={t('save')} disabled={!isFormDirty} onPress={save} />;
}
