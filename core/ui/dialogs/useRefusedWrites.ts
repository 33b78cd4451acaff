import { useEffect } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getErrorMessage } from '../../session/errorMessages';
import { onWriteRefused } from '../../store/outboxSender';
import { DropDownHolder } from './DropDownHolder';

/** Tells the user when the platform refuses something that already showed as done. */
export function useRefusedWrites() {
  const { t } = useTranslationContext();
  useEffect(
    () =>
      onWriteRefused((refusal) =>
        DropDownHolder.showErrorMessage(
          t('error-interjection-default'),
          getErrorMessage(refusal, t),
        ),
      ),
    [t],
  );
}
