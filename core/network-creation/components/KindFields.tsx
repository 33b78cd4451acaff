import { useTranslationContext } from '../../i18n/TranslationProvider';
import { buildSizeSelectChoices, buildUsagesSelectChoices, type NetworkKind } from '../builders';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { useNetworkTypes } from '../useNetworkTypes';
import { FormSelect } from './FormSelect';

type Props = { kind: NetworkKind; onChange: (kind: NetworkKind) => void };

/** What a new network is for, and how large it is. */
export function KindFields({ kind, onChange }: Props) {
  const { t } = useTranslationContext();
  const { creationData } = useNetworkCreation();
  const { ask, isAsking } = useNetworkTypes();
  return (
    <>
      <FormSelect
        placeholder={t('network-usage')}
        value={kind.usage}
        choices={buildUsagesSelectChoices(creationData, t)}
        onChange={(usage) => onChange({ ...kind, usage })}
        isLoading={isAsking}
        onMissingChoices={ask}
      />
      <FormSelect
        placeholder={t('network-size')}
        value={kind.size}
        choices={buildSizeSelectChoices(creationData, t)}
        onChange={(size) => onChange({ ...kind, size })}
        isLoading={isAsking}
        onMissingChoices={ask}
      />
    </>
  );
}
