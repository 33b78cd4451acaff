/*
 * Shows one card for the summary e-mails and one for the notification e-mails, and saves what is
 * picked in either. The account is loaded on the first render and when the app becomes active
 * again, and both current values are read from the store. A pick goes through press to
 * saveFrequency, which reloads the account, so a card shows the new choice once the store has it
 * and keeps no copy of its own.
 */
import { useCallback } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  NotificationFrequency,
  SummaryFrequency,
  selectNotifications,
} from '../../session/accountV2';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { AccountLoaded } from '../components/AccountLoaded';
import { loadAccount } from '../requests';
import { SelectCard } from './SelectCard';
import { ProfileItemKey, saveFrequency } from './saveFrequency';

/** How often the platform mails its summary, and its notifications. */
export function EmailFrequency() {
  const dispatch = useAppDispatch();
  const { summary, frequency } = useAppSelector(selectNotifications);
  // Memoised because useApiEffect loads at once when it is handed a new function.
  const fetchAccount = useCallback(() => dispatch(loadAccount()), [dispatch]);
  useApiEffect(
    fetchAccount,
    { onFirstRender: true, onActiveState: true },
    { component: 'EmailFrequency' },
  );
  return (
    <AccountLoaded>
      <FrequencyCard
        itemKey={ProfileItemKey.EMAIL_SUMMARY_FREQUENCY}
        texts="email-summary-frequency"
        values={Object.values(SummaryFrequency)}
        current={summary}
      />
      <FrequencyCard
        itemKey={ProfileItemKey.EMAIL_NOTIFICATION_FREQUENCY}
        texts="email-notification-frequency"
        values={Object.values(NotificationFrequency)}
        current={frequency}
      />
    </AccountLoaded>
  );
}

type Props = {
  itemKey: ProfileItemKey;
  /** What the catalogue keys of its label and its choices begin with. */
  texts: string;
  values: string[];
  /**
   * Compared as text, so null becomes "null"; when no choice has that key, the card shows none as
   * selected.
   */
  current: string | null;
};

function FrequencyCard({ itemKey, texts, values, current }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  // The item key makes the name differ between the cards: saving "frequency 2" leaves "frequency
  // 10" free to be used.
  const name = `frequency ${itemKey}`;
  const isSaving = useIsPressed(name);
  const choices = values.map((key) => ({ key, value: t(`${texts}-${key.toLowerCase()}`) }));
  return (
    <SelectCard
      label={t(`${texts}-label`)}
      initialValues={choices}
      selectedItem={choices.find(({ key }) => key === String(current))}
      isBusy={isSaving}
      action={({ key }) => press(name, () => dispatch(saveFrequency(itemKey, key)))}
    />
  );
}
