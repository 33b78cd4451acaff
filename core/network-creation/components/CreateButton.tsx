import { useIsPressed } from '../../store/press';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { CREATING } from '../requests';

type Props = { label: string; disabled?: boolean; onPress: () => void };

/** The button of a step that creates: busy until the platform has answered. */
export function CreateButton({ label, disabled = false, onPress }: Props) {
  const isCreating = useIsPressed(CREATING);
  return (
    <Button
      disabled={disabled || isCreating}
      loading={isCreating}
      loadingProps={{ color: COLOR_WHITE_DEFAULT }}
      onPress={onPress}
    >
      {label}
    </Button>
  );
}
