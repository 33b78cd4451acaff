import { type Ref, useState } from 'react';
import { type KeyboardTypeOptions, StyleSheet, type TextInputInstance, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
  DEFAULT_FONT,
  FONT_REGULAR,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { controlLabel } from '../buttons/controlLabel';
import { Touchable } from '../buttons/Touchable';
import { useSpokenLine } from '../hooks/useSpokenLine';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { FormTextInput } from './FormTextInput';

const CONTENT_TYPES = {
  username: 'username',
  email: 'emailAddress',
  'current-password': 'password',
  'new-password': 'newPassword',
  'one-time-code': 'oneTimeCode',
} as const;

export type InputFormProps = {
  /** The text input itself, for the form to focus. */
  ref?: Ref<TextInputInstance>;
  value?: string;
  label?: string;
  required?: boolean;
  placeholder?: string;
  keyboardType?: KeyboardTypeOptions;
  isPassword?: boolean;
  /** What the phone may fill in. A password is the current one unless it says otherwise. */
  autoComplete?: keyof typeof CONTENT_TYPES;
  numberOfLines?: number;
  help?: string;
  onChange?: (text: string) => void;
  onBlur?: () => void;
  /** `message` is a catalogue key. */
  error?: { type?: string; message?: string };
  /** Without, an error shows as the red border alone. */
  errorDescription?: boolean;
  isLoading?: boolean;
};

export function InputForm({
  ref,
  value = '',
  label,
  required = false,
  placeholder,
  keyboardType = 'default',
  isPassword = false,
  autoComplete = isPassword ? 'current-password' : undefined,
  numberOfLines = 1,
  help,
  onChange,
  onBlur,
  error,
  errorDescription = true,
  isLoading = false,
}: InputFormProps) {
  const { t } = useTranslationContext();
  const [isRevealed, setIsRevealed] = useState(false);
  const isMultiline = numberOfLines > 1;
  const hasEye = isPassword && value !== '';
  const eye = isRevealed ? 'hide' : 'eye';
  const reason = errorDescription && error?.message ? t(error.message) : undefined;
  const spoken = useSpokenLine(reason, { isUrgent: true });

  return (
    <View>
      {!!label && (
        <KvText numberOfLines={1} style={styles.label}>
          {required ? `${label} *` : label}
        </KvText>
      )}
      <View>
        <FormTextInput
          ref={ref}
          aria-label={label || placeholder}
          value={value}
          onChangeText={onChange}
          onBlur={onBlur}
          placeholder={placeholder}
          placeholderTextColor={COLOR_GREY_NIGHT}
          valid={!error}
          disabled={isLoading}
          keyboardType={keyboardType}
          autoComplete={autoComplete}
          textContentType={autoComplete && CONTENT_TYPES[autoComplete]}
          autoCapitalize="none"
          // A password that is shown is ordinary text to the keyboard.
          autoCorrect={isPassword ? false : undefined}
          spellCheck={isPassword ? false : undefined}
          maxFontSizeMultiplier={1}
          secureTextEntry={isPassword && !isRevealed}
          multiline={isMultiline}
          returnKeyType={isMultiline ? undefined : 'next'}
          submitBehavior={isMultiline ? 'newline' : 'submit'}
          style={[
            styles.input,
            {
              height: isMultiline ? numberOfLines * 20 + 30 : 46,
              textAlignVertical: isMultiline ? 'top' : 'center',
              borderColor: error ? COLOR_RED_BRIGHT : COLOR_GREY_NIGHT,
              fontFamily: value ? DEFAULT_FONT : FONT_REGULAR,
            },
            hasEye && styles.besideEye,
          ]}
        />
        {hasEye && (
          <Touchable
            aria-label={controlLabel(t, eye)}
            onPress={() => setIsRevealed(!isRevealed)}
            style={styles.eye}
          >
            <KvIcon name={eye} size={25} color={COLOR_GREY_NIGHT} />
          </Touchable>
        )}
      </View>
      {!!reason && (
        <KvText {...spoken} style={styles.error}>
          {reason}
        </KvText>
      )}
      {!!help && <KvText style={styles.help}>{help}</KvText>}
    </View>
  );
}

const styles = StyleSheet.create({
  label: {
    color: COLOR_BLACK_DEFAULT,
    fontFamily: DEFAULT_FONT,
    fontSize: 15,
    lineHeight: 20,
    marginBottom: SPACING_XS,
  },
  input: { paddingVertical: 13, paddingHorizontal: 10 },
  besideEye: { paddingRight: 45 },
  eye: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 45,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
  },
  error: { color: COLOR_RED_BRIGHT, marginTop: SPACING_XS },
  help: {
    color: COLOR_GREY_NIGHT,
    fontFamily: FONT_REGULAR,
    fontSize: 12,
    lineHeight: 18,
    marginTop: SPACING_S,
  },
});
