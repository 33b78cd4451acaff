import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_MEDIUM,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { Touchable } from '../../ui/buttons/Touchable';
import { DialogCard, DialogTitle } from '../../ui/dialogs/DialogCard';
import { Modal } from '../../ui/dialogs/Modal';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';

const MARKER = 25;

export type SpherePickerModalRouteParams = {
  title?: string;
  values: { key: string; content?: (color: string) => ReactNode }[];
  onPress: (key: string) => void;
};

/** One choice among items that draw themselves. */
export function SpherePicker({ route }: ScreenProps<SpherePickerModalRouteParams>) {
  const { title, values, onPress } = route.params;
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const { closeAfter } = useClosing();
  const [chosen, setChosen] = useState('');

  return (
    <Modal>
      <DialogCard
        footer={
          chosen !== '' && (
            <Button onPress={() => closeAfter(() => onPress(chosen))}>
              {t('validate').toLocaleUpperCase()}
            </Button>
          )
        }
      >
        {!!title && <DialogTitle style={[styles.title, { color: primary }]}>{title}</DialogTitle>}
        {values.map(({ key, content }) => {
          if (!content) return <KvText key={key}>Invalid item</KvText>;
          const isChosen = key === chosen;
          const color = isChosen ? primary : COLOR_BLACK_DEFAULT;
          const display = content(color);
          const fill = isChosen && { backgroundColor: primary, borderColor: primary };
          return (
            <Touchable
              key={key}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => setChosen(key)}
              style={styles.row}
            >
              <View style={[styles.marker, fill]}>
                {isChosen && <KvIcon name="check" size={12} color={COLOR_WHITE_DEFAULT} />}
              </View>
              <View style={styles.content}>
                {typeof display === 'string' ? (
                  <KvText style={{ color }}>{display}</KvText>
                ) : (
                  display
                )}
              </View>
            </Touchable>
          );
        })}
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: SPACING_S },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, minHeight: 50 },
  marker: {
    width: MARKER,
    height: MARKER,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: MARKER / 2,
    borderColor: COLOR_GREY_MEDIUM,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  content: { flex: 1 },
});
