/*
 * Draws the field for typing an e-mail address, a line for its error, and the list of typed
 * addresses with their check marks. It holds no text or selection itself: every change goes to the
 * parent through the callbacks, and the parent decides whether an address is accepted. The
 * selection props pass untouched to each AddressRow, so a row here and a contact's row with the
 * same address show the same state.
 */
import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, TextInput, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  baseStyles,
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  COLOR_GREY_LIGHT,
  DEFAULT_FONT,
  SPACING_M,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvTextError } from '../../ui/forms/KvTextError';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { AddressRow, type Selection } from './AddressRow';

/**
 * The addresses in typed serve as React keys, so the list must hold no duplicates. It is separate
 * from selected: a row whose address is no longer selected stays, unchecked, and can be chosen
 * again.
 */
type Props = Selection & {
  text: string;
  /** A catalogue key. */
  error?: string;
  /** What was added by hand, or chosen before the dialog opened. */
  typed: string[];
  onChangeText: (text: string) => void;
  onBlur: () => void;
  /**
   * Called by the plus button and by the keyboard's done key. The button is disabled for an empty
   * text only, so the handler has to cope with blank or invalid text.
   */
  onAdd: () => void;
};

export function AddEmailAddress({
  text,
  error,
  typed,
  onChangeText,
  onBlur,
  onAdd,
  ...selection
}: Props) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  // Used to scroll to the end whenever the content's size changes, which brings a newly added row,
  // the last one, into view.
  const list = useRef<ScrollViewInstance>(null);
  // Submitting with "submit" keeps the focus in the field, so several addresses can be typed one
  // after another without the blur handler running in between.
  return (
    <>
      <View style={styles.field}>
        <TextInput
          aria-label={t('email-address')}
          placeholder={t('invitation-email-example-placeholder')}
          placeholderTextColor={COLOR_BLACK_LIGHT}
          value={text}
          onChangeText={onChangeText}
          onBlur={onBlur}
          onSubmitEditing={onAdd}
          submitBehavior="submit"
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="email-address"
          returnKeyType="done"
          maxFontSizeMultiplier={1}
          style={styles.input}
        />
        <Touchable
          aria-label={t('email-address-add')}
          disabled={text === ''}
          onPress={onAdd}
          style={styles.add}
        >
          <KvIcon name="plus" size={18} color={text === '' ? COLOR_GREY_DARK : primary} />
        </Touchable>
      </View>
      <View style={styles.errorLine}>{error && <KvTextError error={t(error)} />}</View>
      <ScrollView
        ref={list}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => list.current?.scrollToEnd()}
        style={styles.typed}
        contentContainerStyle={baseStyles.ph_m}
      >
        {typed.map((address) => (
          <AddressRow key={address} {...selection} address={address}>
            <KvText numberOfLines={1} style={baseStyles.flex1}>
              {address}
            </KvText>
          </AddressRow>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * The list is as high as its rows, up to 150. Rows are 44 high, so three fit with 132, and from
 * the fourth on, at 176, the list scrolls.
 */
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    marginTop: SPACING_M,
    marginHorizontal: SPACING_M,
    borderRadius: 22,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingLeft: 18,
    outlineWidth: 0,
    color: COLOR_BLACK_DEFAULT,
    fontFamily: DEFAULT_FONT,
    fontSize: 15,
  },
  add: { width: 44, alignItems: 'center', justifyContent: 'center' },
  // Its room is kept: the error comes as the field is left, and rows must not move under that finger.
  errorLine: { minHeight: 22, paddingTop: SPACING_XS, paddingHorizontal: 33 },
  typed: { flexGrow: 0, maxHeight: 150 },
});
