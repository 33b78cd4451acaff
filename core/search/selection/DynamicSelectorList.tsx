/*
 * Shows a search field with the chosen entries in it and, beneath, the results of a search whose
 * state the caller holds. Typing goes out through `setSearchQuery` and comes back as new `data`; a
 * tap on a result goes through `useItemPicking`, which adds it to the choice or hands it over. The
 * component keeps no state of its own, so text, choice and results change through the props.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getErrorMessage } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_DARK, COLOR_GREY_NIGHT, COLOR_RED_BRIGHT, SPACING_S } from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { withoutItems } from '../../ui/forms/selector';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { SearchCount } from '../SearchCount';
import type { UnifiedSearchState } from '../useUnifiedSearch';
import { SelectorFlatList, type SelectorRow } from './SelectorFlatList';
import { SelectorFrame } from './SelectorFrame';
import { SelectorInput } from './SelectorInput';
import { type Picking, useItemPicking } from './useItemPicking';

type Props = Picking &
  UnifiedSearchState & {
    /**
     * The values of the entries are translation keys, not finished labels.
     */
    hasTranslatedValues?: boolean;
    OverrideRenderItem?: SelectorRow;
    inputPlaceholder?: string;
  };

/** Offers what a search finds. */
export function DynamicSelectorList({
  type,
  selectedData,
  setSelectedData,
  action,
  searchQuery,
  setSearchQuery,
  resultsKey,
  data,
  totalCount,
  isFetching,
  isDone,
  fetchNextPage,
  failure,
  hasTranslatedValues,
  OverrideRenderItem,
  inputPlaceholder,
}: Props) {
  const { t } = useTranslationContext();
  // The callback empties the search when a typed text is turned into an entry; picking a result
  // leaves the text as it is.
  const { createOrSelectItem, handleSubmit } = useItemPicking(
    { type, selectedData, setSelectedData, action },
    () => setSearchQuery(''),
  );
  // Drops the typed text and the chosen entries together, which is why either one is enough to
  // show the button.
  const clear = () => {
    setSearchQuery('');
    setSelectedData([]);
  };
  // The message of a DomainError is shown as it is, behind a translated lead; other failures are
  // worded by `getErrorMessage`. Without a failure this stays undefined and no line is drawn.
  const reason =
    failure?.name === 'DomainError'
      ? `${t('error-default')}: ${failure.message}`
      : failure && getErrorMessage(failure, t);
  // Spinner and delete button take turns in the same place, so the button has to wait until
  // fetching ends.
  const canClear = !isFetching && (searchQuery !== '' || selectedData.length > 0);

  // A new `resultsKey` mounts a new list, so the scroll position of the old results isn't carried
  // over. The list counts as fetching until the search is done, which holds back the "no result"
  // text in between. While a fetch runs, `onEndReached` is left out so that scrolling can't ask
  // for a further page meanwhile.
  return (
    <SelectorFrame
      input={
        <>
          <View style={styles.row}>
            <View style={styles.input}>
              <SelectorInput
                type={type}
                text={searchQuery}
                setText={setSearchQuery}
                selectedData={selectedData}
                onRemove={(item) => setSelectedData(withoutItems(selectedData, [item]))}
                handleSubmit={handleSubmit}
                inputPlaceholder={inputPlaceholder}
              />
            </View>
            {isFetching && (
              <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} style={styles.control} />
            )}
            {canClear && (
              <Touchable
                aria-label={controlLabel(t, 'delete')}
                onPress={clear}
                style={styles.control}
              >
                <KvIcon name="delete" size={18} color={COLOR_GREY_DARK} />
              </Touchable>
            )}
          </View>
          {reason && <KvText style={styles.error}>{reason}</KvText>}
        </>
      }
    >
      <SearchCount totalCount={totalCount} />
      <SelectorFlatList
        key={resultsKey}
        data={data}
        type={type}
        text={searchQuery}
        createOrSelectItem={createOrSelectItem}
        onSubmit={handleSubmit}
        OverrideRenderItem={OverrideRenderItem}
        useTranslation={hasTranslatedValues}
        isFetching={isFetching || !isDone}
        onEndReached={isFetching ? undefined : fetchNextPage}
      />
    </SelectorFrame>
  );
}

/**
 * `control` sizes both the spinner and the button, so swapping them doesn't change the width of
 * the field. `flex-start` keeps them at the top when the chosen entries wrap onto more lines.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  input: { flex: 1 },
  control: { width: 44, height: 60, alignItems: 'center', justifyContent: 'center' },
  error: { padding: SPACING_S, color: COLOR_RED_BRIGHT },
});
