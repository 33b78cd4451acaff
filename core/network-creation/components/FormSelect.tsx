import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import {
  COLOR_GREY_DARK,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
} from '../../theme/theme';
import { SelectField } from '../../ui/forms/SelectField';
import { openRoute } from '../../ui/routes/openRoute';
import type { SelectChoice } from '../builders';
import { FieldError } from './FieldError';

type Props = {
  placeholder: string;
  value: number;
  choices: SelectChoice[];
  onChange: (value: number) => void;
  isLoading?: boolean;
  /** A press while there is nothing to choose from. */
  onMissingChoices?: () => void;
};

/** A choice that has to be made: turned back to its placeholder, it says so. */
export function FormSelect({ value, choices, onChange, onMissingChoices, ...field }: Props) {
  const navigation = useNavigation();
  const [isChanged, setIsChanged] = useState(false);
  const isMissing = isChanged && value === 0;
  const chosen = value === 0 ? undefined : choices.find((choice) => choice.value === value);
  const calm = chosen ? COLOR_GREY_NIGHT : COLOR_GREY_MEDIUM;

  const open = () => {
    if (choices.length === 0) return onMissingChoices?.();
    Keyboard.dismiss();
    openRoute(navigation, 'SelectPickerModal', {
      values: choices,
      initialValue: value,
      action: (next) => {
        setIsChanged(true);
        onChange(next);
      },
      width: '90%',
      color: COLOR_GREY_DARK,
    });
  };

  return (
    <View>
      <SelectField
        {...field}
        label={field.placeholder}
        chosen={chosen?.label}
        chevron="down"
        onPress={open}
        style={{ borderColor: isMissing ? COLOR_RED_BRIGHT : calm }}
      />
      <FieldError error={isMissing ? 'mandatory-field' : undefined} />
    </View>
  );
}
