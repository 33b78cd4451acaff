/*
 * Draws one field of a profile's form with the element that suits its type. The edit wins over the
 * stored value, and a change goes up under the field's form-wide name.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import type { ProfileOwner } from '../../../tables/profilesV2';
import { SPACING_L } from '../../../theme/theme';
import { getFormElement } from '../elements/getFormElement';
import type { FormValue, ProfileFormField } from './formValues';

type Props = {
  field: ProfileFormField;
  edited?: FormValue;
  entity: ProfileOwner['entity'];
  onChange: (name: string, value: FormValue) => void;
};

export function FormField({ field, edited, entity, onChange }: Props) {
  const { t } = useTranslationContext();
  const { name, external_id: id, type, label, available_values, isVisibility } = field;
  const Element = getFormElement(type);
  // A field whose type has no element draws nothing. The return has to stay below the hook, which
  // must run on each render.
  if (!Element) return null;

  // An organization's own field has the label that it was given; the platform's are translated.
  const isCustom = name !== id;
  // For BIO the key is bio-label. Without a translation, an empty or absent label gives way to the
  // id, and a visibility switch reads as visibility-label.
  const fallback = isVisibility ? t('visibility-label') : label || id;
  return (
    <View style={!isVisibility && styles.field}>
      <Element
        externalId={isCustom ? undefined : id}
        label={
          isCustom ? (label ?? '') : t(`${id.toLowerCase()}-label`, { defaultValue: fallback })
        }
        value={edited ?? field.value}
        availableValues={available_values?.map(String)}
        profileEntity={entity}
        onChange={(value: FormValue) => onChange(name, value)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ field: { marginTop: SPACING_L } });
