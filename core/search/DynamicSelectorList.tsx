/*
 * Joins a search field, a result count and a list of results into one selector. The caller owns
 * both the query and the selection and passes in their setters, so typing, picking and clearing go
 * out through these and come back as props. `useItemPicking` turns a tap or a submitted text into
 * a change of the selection. Further pages are asked for as the list reaches its end.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_DARK, COLOR_RED_BRIGHT, SPACING_S } from '../theme/theme';
import { controlLabel } from '../ui/controlLabel';
import { KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';
import { Touchable } from '../ui/Touchable';
import { SearchCount } from './SearchCount';
import { SelectorFlatList, type SelectorRow } from './SelectorFlatList';
import { SelectorFrame } from './SelectorFrame';
import { SelectorInput } from './SelectorInput';
import { type SelectorItem, withoutItems } from './selector';
import { type Picking, useItemPicking } from './useItemPicking';

/** A search that the platform answers, page by page. */
export type SearchState = {
  searchQuery: string;
  setSearchQuery: (query: string) => void;
  /**
   * May be missing, for instance before a first answer; the list then gets an empty array.
   */
  data?: SelectorItem[];
  totalCount?: number;
  isFetching: boolean;
  /**
   * Undefined counts as no further page, so `fetchNextPage` isn't called until this is true.
   */
  hasNextPage?: boolean;
  fetchNextPage: () => void;
  isError: boolean;
  error?: { message?: string } | null;
};

type Props = Picking &
  SearchState & {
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
  data = [],
  totalCount,
  isFetching,
  hasNextPage,
  fetchNextPage,
  isError,
  error,
  hasTranslatedValues,
  OverrideRenderItem,
  inputPlaceholder,
}: Props) {
  const { t } = useTranslationContext();
  // The second argument lets the hook empty the search text, which it isn't given otherwise.
  const { createOrSelectItem, handleSubmit } = useItemPicking(
    { type, selectedData, setSelectedData, action },
    () => setSearchQuery(''),
  );
  // Drops the text and the whole selection together; removing a single item in the input leaves
  // the text and the other items alone.
  const clear = () => {
    setSearchQuery('');
    setSelectedData([]);
  };
  // Needs both the flag and an error object. Otherwise the value is falsy and no message is drawn.
  const failure = isError && error && `${t('error-default')}: ${error.message}`;
  // With an empty query and one selected item the button is there, since there is still something
  // to clear. While a fetch runs the spinner takes its place.
  const canClear = !isFetching && (searchQuery !== '' || selectedData.length > 0);

  // The failure stands in the frame's input part, under the field, so results that are already
  // there remain visible beside it. The count and the list are drawn in any case.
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
            {isFetching && <ActivityIndicator size="small" style={styles.control} />}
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
          {failure && <KvText style={styles.error}>{failure}</KvText>}
        </>
      }
    >
      <SearchCount totalCount={totalCount} />
      <SelectorFlatList
        data={data}
        type={type}
        text={searchQuery}
        createOrSelectItem={createOrSelectItem}
        onSubmit={handleSubmit}
        OverrideRenderItem={OverrideRenderItem}
        useTranslation={hasTranslatedValues}
        isFetching={isFetching}
        onEndReached={() => hasNextPage && fetchNextPage()}
      />
    </SelectorFrame>
  );
}

/**
 * The spinner and the clear button share `control`, so the input keeps its width when one replaces
 * the other.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  input: { flex: 1 },
  control: { width: 44, height: 60, alignItems: 'center', justifyContent: 'center' },
  error: { padding: SPACING_S, color: COLOR_RED_BRIGHT },
});
