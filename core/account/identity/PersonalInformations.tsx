/*
 * Shows the identity form and connects it to the world around it. One form object from
 * useAccountForm feeds the fields, the guard on leaving and the save button in the header, so they
 * agree on what has been edited. The fields appear once the account has loaded, and give way to a
 * loader during a save.
 */
import { StyleSheet, View } from 'react-native';
import { SPACING_L, SPACING_M, SPACING_XS } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useFormRegistration } from '../../ui/forms/useFormRegistration';
import { useLeaveGuard } from '../../ui/routes/useLeaveGuard';
import { AccountLoaded } from '../components/AccountLoaded';
import { SettingsPage } from '../components/SettingsPage';
import { useAccountLoad } from '../useAccountLoad';
import { FormElement } from './FormElement';
import { useAccountForm } from './useAccountForm';

/** The user's identifier, names and secrecy. "Save" stands in the header. */
export function PersonalInformations() {
  const form = useAccountForm();
  useAccountLoad('PersonalInformations', form.hasEdits);
  useLeaveGuard(!form.isSubmitDisabled, 'AbortFormModal');
  // The later key replaces the one from the spread, so the header's button is also disabled while
  // a save is running.
  useFormRegistration({ ...form, isSubmitDisabled: form.isSubmitDisabled || form.isSaving });
  // The values live in the form hook above, not in the fields, so they outlast the fields' removal
  // during a save.
  return (
    <SettingsPage>
      <AccountLoaded>
        {form.isSaving ? (
          <EmptyComponent isLoading />
        ) : (
          <View style={styles.form}>
            {form.templateData.map((item) => (
              <FormElement
                key={item.id}
                item={item}
                value={form.values[item.id]}
                isMissing={form.missing.includes(item.id)}
                onChange={(value) => form.setValue(item.id, value)}
              />
            ))}
          </View>
        )}
      </AccountLoaded>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  form: { gap: SPACING_L, marginTop: SPACING_XS, marginHorizontal: SPACING_M },
});
