import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { KvButton } from '../../ui/buttons/KvButton';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { textStyles } from '../../ui/styles/textStyles';

type Props = {
  placesToBook: number;
  remainingPlaces: number;
  color: string;
  setPlacesToBook: (places: number) => void;
};

/** The number of places to book: from 1 to what is left, which may shrink meanwhile. */
export function usePlacesToBook(remainingPlaces: number) {
  const [wanted, setPlacesToBook] = useState(1);
  const placesToBook = Math.max(1, Math.min(wanted, remainingPlaces));
  return { placesToBook, remainingPlaces, setPlacesToBook };
}

export function QuantityButton({ placesToBook, remainingPlaces, color, setPlacesToBook }: Props) {
  const { t } = useTranslationContext();
  const spoken = useSpokenLine(String(placesToBook), { isValue: true });
  const step = (icon: 'minus' | 'plus', by: number) => (
    <KvButton
      aria-label={controlLabel(t, icon)}
      circleButton
      shadow={10}
      onPress={() => setPlacesToBook(placesToBook + by)}
    >
      <KvIcon name={icon} size={15} />
    </KvButton>
  );
  return (
    <View style={styles.row}>
      <View style={styles.slot}>{placesToBook > 1 && step('minus', -1)}</View>
      <KvText {...spoken} style={[textStyles.modalTitle, styles.number, { color }]}>
        {placesToBook}
      </KvText>
      <View style={styles.slot}>{placesToBook < remainingPlaces && step('plus', 1)}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', height: 44 },
  slot: { width: 40, alignItems: 'center' },
  number: { minWidth: 50, textAlign: 'center' },
});
