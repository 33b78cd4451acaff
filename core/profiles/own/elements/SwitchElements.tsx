/*
 * Form fields for a yes or no, either as a switch or as a checkbox, that pass the new state
 * straight to onChange. Two known switches also get a link that opens a modal with a longer
 * explanation. The texts and the image of that modal are found by the field's external id.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useConfigContext } from '../../../config/ConfigProvider';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { ProfileItemExternalId } from '../../../tables/profileItems';
import { COLOR_BLACK_DEFAULT, COLOR_BLACK_LIGHT, FONT_REGULAR } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { touchSlop } from '../../../ui/buttons/touchArea';
import { Checkbox } from '../../../ui/forms/Checkbox';
import { SwitchRow } from '../../../ui/forms/SwitchRow';
import { KvText } from '../../../ui/KvText';
import { openRoute } from '../../../ui/routes/openRoute';
import type { ProfileFormElementProps } from './elementProps';

type Props = ProfileFormElementProps<boolean>;

/**
 * Being a type guard, it lets the caller use the id as a string without a further check. A
 * network's own field has no external id and so gets no link.
 */
const hasLearnMoreText = (externalId?: string): externalId is string =>
  externalId === ProfileItemExternalId.AUTHORIZE_BOX_DOCS_BEQUEST ||
  externalId === ProfileItemExternalId.AUTHORIZE_MESSAGE_BEQUEST;

export function YesNoFormElement({ externalId, label, value, onChange }: Props) {
  return (
    <>
      <SwitchRow label={label} value={value} onChange={onChange} labelStyle={styles.label} />
      {hasLearnMoreText(externalId) && <LearnMore topic={externalId.toLowerCase()} />}
    </>
  );
}

/**
 * The topic is the external id in lower case. Title, description and image all hang on it, so a
 * new id in hasLearnMoreText needs these three entries as well.
 */
function LearnMore({ topic }: { topic: string }) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  const explain = () =>
    openRoute(navigation, 'MoreInfoModal', {
      i18nTitle: `${topic}-learn-more-title`,
      i18nDesc: `${topic}-learn-more-description`,
      imageName: `${topic}-learn-more-image`,
    });
  // The 19 matches the line height in the label style, which the link's text uses, and 44 is the
  // height aimed at for touch. If that line height changes, this number has to follow.
  return (
    <Touchable
      accessibilityRole="link"
      hitSlop={touchSlop(44, 19)}
      onPress={explain}
      style={styles.more}
    >
      <KvText style={[styles.label, styles.link, { color: primary }]}>{t('learn-more')}</KvText>
    </Touchable>
  );
}

/**
 * Gets the same props as the switch but ignores the external id, so a checkbox shows no link.
 */
export function CheckboxFormElement({ label, value, onChange }: Props) {
  return <Checkbox label={label} value={value} color={COLOR_BLACK_DEFAULT} onPress={onChange} />;
}

const styles = StyleSheet.create({
  label: { fontSize: 14, lineHeight: 19, fontFamily: FONT_REGULAR, color: COLOR_BLACK_LIGHT },
  more: { alignSelf: 'flex-start' },
  link: { textDecorationLine: 'underline' },
});
