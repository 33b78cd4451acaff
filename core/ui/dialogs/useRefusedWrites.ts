import { useEffect } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { onWriteRefused } from '../../store/outboxSender';
import { onPressFailed } from '../../store/press';
import { showFailure } from './showFailure';

/** Tells the user when the platform refuses something that already showed as done, or a press fails. */
export function useRefusedWrites() {
  const { t } = useTranslationContext();
  useEffect(() => onWriteRefused((refusal) => showFailure(refusal, t)), [t]);
  useEffect(() => onPressFailed((failure) => showFailure(failure, t)), [t]);
}
