/*
 * A screen for choosing from a list that comes with the route. It keeps the choice in its own
 * state, lets `StaticSelectorList` edit it, and hands it to `action` from a header button. Which
 * button does so depends on `type` and `labelHeaderRight`.
 */
import { type ParamListBase, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { type SelectorItem, SelectorType } from '../../ui/forms/selector';
import { HeaderLeft } from '../../ui/headers/HeaderLeft';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { useClosing } from '../../ui/routes/useClosing';
import type { SelectorRow } from './SelectorFlatList';
import { StaticSelectorList } from './StaticSelectorList';

export type SelectorListParams = {
  type: SelectorType;
  title?: string;
  /** The entries offered. */
  initialValues?: SelectorItem[];
  /** The entries chosen already. */
  values?: SelectorItem[];
  /** Receives the choice. */
  action?: (items: SelectorItem[]) => void;
  hasTranslatedValues?: boolean;
  OverrideRenderItem?: SelectorRow;
  /** With it, the choice counts only once this button is pressed. */
  labelHeaderRight?: string;
  inputPlaceholder?: string;
};

export function SelectorList() {
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  // `list` keeps `type` and `action`, which the list below needs too.
  const { title, values = [], labelHeaderRight, ...list } = useRoute().params as SelectorListParams;
  const { type, action } = list;
  const { close } = useClosing();
  // `values` is just the starting point; the caller's array isn't updated while the user chooses.
  const [selectedData, setSelectedData] = useState(values);

  // The header is drawn by the navigator, so its buttons are set anew whenever the choice changes.
  // Without `selectedData` among the dependencies, `confirm` would hand over an outdated choice.
  useEffect(() => {
    const confirm = () => close(() => action?.(selectedData));
    // The phone's back and the swipe hand over nothing: they are the way to give up.
    const isConfirmedByCross = type !== SelectorType.SELECT && !labelHeaderRight;
    // For the other types without a button on the right, the cross confirms, even when nothing is
    // chosen. The button on the right needs at least one entry.
    navigation.setOptions({
      title,
      headerLeft: () => (
        <HeaderLeft icon="close" iconSize={15} action={isConfirmedByCross ? confirm : undefined} />
      ),
      headerRight: () =>
        labelHeaderRight && (
          <HeaderRight
            label={labelHeaderRight}
            disabled={selectedData.length === 0}
            onPress={confirm}
          />
        ),
    });
  }, [navigation, close, title, type, action, labelHeaderRight, selectedData]);

  return (
    <StaticSelectorList {...list} selectedData={selectedData} setSelectedData={setSelectedData} />
  );
}
