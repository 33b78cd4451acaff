/*
 * Holds the rules that the fixed and the searching list share. A picked entry either joins the
 * choice or, for a single choice, closes the screen; a typed text becomes an entry first and then
 * takes the same way.
 */
import { Keyboard } from 'react-native';
import {
  getSelectorProperties,
  type SelectorItem,
  type SelectorType,
  withItem,
} from '../../ui/forms/selector';
import { useClosing } from '../../ui/routes/useClosing';

export type Picking = {
  type: SelectorType;
  selectedData: SelectorItem[];
  setSelectedData: (items: SelectorItem[]) => void;
  /** Receives the choice. */
  action?: (items: SelectorItem[]) => void;
};

/** What picking an entry and submitting a typed text do in every selection list. */
export function useItemPicking(
  { type, selectedData, setSelectedData, action }: Picking,
  clearText: () => void,
) {
  const { close } = useClosing();
  const { canCreate, isSingleChoice } = getSelectorProperties(type);

  function createOrSelectItem(item: SelectorItem) {
    // The screen stays open and `action` isn't called here.
    if (!isSingleChoice) return setSelectedData(withItem(selectedData, item));
    // Hands over this entry alone and leaves `selectedData` untouched.
    close(() => action?.([item]));
  }

  function handleSubmit(text: string) {
    if (!canCreate) return Keyboard.dismiss();
    if (!text) return;
    clearText();
    // The text serves as both key and label.
    createOrSelectItem({ key: text, value: text });
  }

  return { createOrSelectItem, handleSubmit };
}
