/*
 * Form fields whose value is a list of texts, chosen on the separate SelectorList screen. Texts
 * are turned into items with a key and a shown value on the way there, and the keys of the chosen
 * items come back through onChange as the new value. The single choice translates what it shows;
 * the other three share one component and differ in the selector type and in the values offered.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { ProfileItemExternalId } from '../../../tables/profileItems';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_LIGHT, SPACING_S, SPACING_XS } from '../../../theme/theme';
import { type SelectorItem, SelectorType } from '../../../ui/forms/selector';
import { openRoute } from '../../../ui/routes/openRoute';
import { Tag } from '../../../ui/Tag';
import { ChoiceBox } from './ChoiceBox';
import type { ProfileFormElementProps } from './elementProps';

type Props = ProfileFormElementProps<string[]>;

/**
 * The Set drops repeated texts and keeps the first of each in order: a, b, a gives two items. Keys
 * are thus unique, which the lists and tags that use them rely on. Missing texts give an empty
 * list.
 */
const buildKeyValuePairsArray = (
  texts: string[] = [],
  show = (text: string) => text,
): SelectorItem[] => [...new Set(texts)].map((key) => ({ key, value: show(key) }));

/**
 * Reads the key and not the shown value, so a translated text doesn't end up in the profile.
 */
const buildValueArrayFromPairs = (items: SelectorItem[]) => items.map(({ key }) => String(key));

export function SelectFormElement({ externalId, label, value, availableValues, onChange }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  // The list gets the sectors translated, so that its search finds what people read.
  const show = (text: string) =>
    externalId === ProfileItemExternalId.ACTIVITY_AREA ? t(text, { defaultValue: text }) : text;
  // Only the shown value goes through the translation; the key stays the raw text.
  const choose = () =>
    openRoute(navigation, 'SelectorList', {
      type: SelectorType.SELECT,
      title: label,
      initialValues: buildKeyValuePairsArray(availableValues, show),
      // The answer replaces the whole value, even for a single choice, which is kept as a list
      // too.
      action: (items) => onChange(buildValueArrayFromPairs(items)),
    });
  return (
    <ChoiceBox
      label={label}
      placeholder={t('monoselect-placeholder')}
      chosen={value.map(show).join(', ')}
      onPress={choose}
    />
  );
}

/**
 * availableValues comes after the spread so that it wins: this kind of field offers no values even
 * if its template has some.
 */
export function ListFormElement(props: Props) {
  return <Several {...props} availableValues={undefined} type={SelectorType.LIST} />;
}

export function MultiSelectFormElement(props: Props) {
  return <Several {...props} type={SelectorType.MULTISELECT} />;
}

export function ListSuggestFormElement(props: Props) {
  return <Several {...props} type={SelectorType.LIST_SUGGEST} />;
}

/**
 * Unlike the single choice, it hands the current value to the selector as well, so the user goes
 * on from what is already chosen.
 */
function Several({
  type,
  label,
  value,
  availableValues,
  onChange,
}: Props & { type: SelectorType }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const values = buildKeyValuePairsArray(value);
  const choose = () =>
    openRoute(navigation, 'SelectorList', {
      type,
      title: label,
      initialValues: buildKeyValuePairsArray(availableValues),
      values,
      // What comes back is the full new selection, not an addition to the old one.
      action: (items) => onChange(buildValueArrayFromPairs(items)),
    });
  // Chips are drawn from the items without duplicates, so each text can serve as its key; with
  // nothing chosen, no chip container is drawn.
  return (
    <ChoiceBox
      label={label}
      placeholder={t('multiselect-placeholder')}
      chosen={value.join(', ')}
      onPress={choose}
    >
      {values.length > 0 && (
        <View style={styles.chips}>
          {buildValueArrayFromPairs(values).map((text) => (
            <Tag key={text} label={text} tagStyle={styles.chip} textStyle={styles.chipText} />
          ))}
        </View>
      )}
    </ChoiceBox>
  );
}

const styles = StyleSheet.create({
  chips: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SPACING_XS,
    marginLeft: -SPACING_XS,
    paddingVertical: 9,
  },
  chip: {
    justifyContent: 'center',
    height: 30,
    maxWidth: '100%',
    marginTop: 0,
    paddingHorizontal: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  chipText: { color: COLOR_BLACK_DEFAULT },
});
