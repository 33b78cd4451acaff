import { Keyboard } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useFormEdit } from '../forms/FormEditProvider';
import { HeaderRight } from './HeaderRight';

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
