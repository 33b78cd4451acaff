import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DeletionDialog } from '../core/account/deletion/DeletionDialog';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import { SPACING_L, SPACING_S } from '../core/theme/theme';
import { DialogText } from '../core/ui/dialogs/DialogCard';
import { InputForm } from '../core/ui/forms/InputForm';
import { SelectForm } from '../core/ui/forms/SelectForm';
import { SelectorType } from '../core/ui/forms/selector';
import { openRoute } from '../core/ui/routes/openRoute';

type AccountDeletionReason = { key: string; value: string };

// The customer reads the reasons, in French whatever the user's language.
const QUESTION = 'Indiquez le motif de votre volonté de supprimer votre compte :';
const REASONS: AccountDeletionReason[] = [
  { key: 'subjects-not-interesting', value: "Les sujets traités ne m'intéressent pas" },
  { key: 'too-many-notifications', value: 'Je reçois trop de notifications' },
  { key: 'leaving-institution', value: "Je quitte l'institution" },
  { key: 'other', value: 'Autre' },
];

/** Whoever leaves says why. */
export function AccountDeletionValidationModal() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const [chosen, setChosen] = useState<AccountDeletionReason>();
  const [freeText, setFreeText] = useState<string>();
  const isOther = chosen?.key === 'other';

  const choose = () =>
    openRoute(navigation, 'SelectorList', {
      type: SelectorType.SELECT,
      title: QUESTION,
      initialValues: REASONS,
      action: ([first]) => setChosen(REASONS.find(({ key }) => key === first?.key)),
    });

  return (
    <DeletionDialog
      reason={isOther ? (freeText ?? chosen.value) : chosen?.value}
      isComplete={(code) => code !== '' && chosen !== undefined}
    >
      <View style={styles.reason}>
        <DialogText>{QUESTION}</DialogText>
        <SelectForm required value={chosen?.value} onPress={choose} />
        {isOther && (
          <InputForm placeholder={t('usage-default')} value={freeText} onChange={setFreeText} />
        )}
      </View>
    </DeletionDialog>
  );
}

const styles = StyleSheet.create({ reason: { gap: SPACING_S, marginTop: SPACING_L } });
