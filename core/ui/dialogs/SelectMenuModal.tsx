/*
 * Offers a single choice from a list in a bottom sheet. Ticking an entry changes local state only
 * and leaves the sheet open. The answer is given when the sheet closes, whichever way that
 * happens, by handing the caller's `action` to `close`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_BLACK_DEFAULT, SPACING_M } from '../../theme/theme';
import { Checkbox } from '../forms/Checkbox';
import { KvText } from '../KvText';
import { Separator } from '../layout/Separator';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { BottomSheets } from './BottomSheets';

export type SelectMenuEntry = { key: string; value: string };

export type SelectMenuRouteParams = {
  title: string;
  /**
   * The entries on offer, not the ones selected; `key` must be unique among them.
   */
  initialValues: SelectMenuEntry[];
  value?: SelectMenuEntry;
  /** Receives the selected entry, if any, when the sheet closes. */
  action?: (entry: SelectMenuEntry) => void;
};

export function SelectMenuModal({ route }: ScreenProps<SelectMenuRouteParams>) {
  const { close } = useClosing();
  const { title, initialValues, value, action } = route.params;
  // Starts from the route's `value` and is independent of it afterwards.
  const [selected, setSelected] = useState(value);
  // Closing without a change still reports the initial entry. If the entry was unticked, `action`
  // is not called, so the caller does not learn that the choice was cleared.
  const answer = action && selected ? () => action(selected) : undefined;
  // Entries are compared by `key`, so `value` may be a different object from the one in the list.
  // Ticking B after A replaces A, and unticking B leaves nothing selected.
  return (
    <BottomSheets withCross onClose={() => close(answer)}>
      <View style={styles.content}>
        <KvText role="heading" style={styles.title}>
          {title}
        </KvText>
        <Separator />
        <View style={styles.entries}>
          {initialValues.map((entry) => (
            <SelectMenuItem
              key={entry.key}
              label={entry.value}
              isSelected={entry.key === selected?.key}
              onPress={(isSelected) => setSelected(isSelected ? entry : undefined)}
            />
          ))}
        </View>
      </View>
    </BottomSheets>
  );
}

type ItemProps = { label: string; isSelected: boolean; onPress: (isSelected: boolean) => void };

/**
 * `onPress` receives the state the checkbox is to take, not the one it had.
 */
function SelectMenuItem({ label, isSelected, onPress }: ItemProps) {
  const { config } = useConfigContext();
  return (
    <Checkbox
      round
      borderWidth={1}
      color={config.color.primary}
      label={label}
      value={isSelected}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: 20 },
  title: { fontSize: 18, color: COLOR_BLACK_DEFAULT, marginRight: 40, marginBottom: SPACING_M },
  entries: { marginTop: SPACING_M },
});
