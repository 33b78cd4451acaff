/*
 * Shows a heading and a detail line for one of two admission states, both derived from a single
 * translation key.
 */
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { KvText } from '../../ui/KvText';
import { textStyles } from '../../ui/styles/textStyles';

/**
 * Doubles as a key prefix: 'purgatory-access-not-granted' also needs a
 * 'purgatory-access-not-granted-detail' translation.
 */
type Props = { name: 'purgatory-access-pending-validation' | 'purgatory-access-not-granted' };

/** What the organization's managers have said, or that they haven't yet. */
export function AdmissionNotice({ name }: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  return (
    <>
      <KvText style={[textStyles.h1, textStyles.center]}>{t(name)}</KvText>
      <KvText style={textStyles.center}>{t(`${name}-detail`, { app: config.env.APP_NAME })}</KvText>
    </>
  );
}
