/*
 * Narrows a fixed list by the typed text and leaves out what is chosen already. Text and
 * given-back entries are local state, while the choice belongs to the parent and is changed by
 * picking and removing.
 */
import { useState } from 'react';
import {
  filterSearch,
  getSelectorProperties,
  type SelectorItem,
  withoutItems,
} from '../../ui/forms/selector';
import { SelectorFlatList, type SelectorRow } from './SelectorFlatList';
import { SelectorFrame } from './SelectorFrame';
import { SelectorInput } from './SelectorInput';
import { type Picking, useItemPicking } from './useItemPicking';

type Props = Picking & {
  initialValues?: SelectorItem[];
  hasTranslatedValues?: boolean;
  OverrideRenderItem?: SelectorRow;
  inputPlaceholder?: string;
};

/**
 * One shared array keeps the default the same from render to render, and resetting `returned` to
 * it again causes no change of state.
 */
const NO_ITEMS: SelectorItem[] = [];

/** Offers a fixed list to choose from. */
export function StaticSelectorList({
  initialValues = NO_ITEMS,
  hasTranslatedValues,
  OverrideRenderItem,
  inputPlaceholder,
  ...picking
}: Props) {
  const { type, selectedData, setSelectedData } = picking;
  const [text, setText] = useState('');
  // What the user has given back stands last, until the next search.
  const [returned, setReturned] = useState(NO_ITEMS);
  const changeText = (changed: string) => {
    setText(changed);
    setReturned(NO_ITEMS);
  };
  const { createOrSelectItem, handleSubmit } = useItemPicking(picking, () => changeText(''));

  // Types without suggestions are filtered with an empty query, whatever is typed.
  const query = getSelectorProperties(type).hasSuggestions ? text.toLowerCase() : '';
  // Given-back entries are taken out here because they are added again at the end.
  const offered = withoutItems(filterSearch(query, initialValues), returned);
  // From a, b, c with a and b chosen, removing b and then a lists c, b, a. An entry that the user
  // typed has no match in `initialValues`, so it just disappears. Given-back entries skip the
  // filter and show even if they don't fit the text.
  const remove = (item: SelectorItem) => {
    const own = initialValues.filter(({ key }) => key === item.key);
    setSelectedData(withoutItems(selectedData, [item]));
    setReturned([...withoutItems(returned, own), ...own]);
  };

  return (
    <SelectorFrame
      input={
        <SelectorInput
          type={type}
          text={text}
          setText={changeText}
          selectedData={selectedData}
          onRemove={remove}
          handleSubmit={handleSubmit}
          inputPlaceholder={inputPlaceholder}
        />
      }
    >
      <SelectorFlatList
        data={withoutItems([...offered, ...returned], selectedData)}
        type={type}
        text={text}
        createOrSelectItem={createOrSelectItem}
        onSubmit={handleSubmit}
        OverrideRenderItem={OverrideRenderItem}
        useTranslation={hasTranslatedValues}
      />
    </SelectorFrame>
  );
}
