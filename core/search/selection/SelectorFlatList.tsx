/*
 * Lists entries as pressable rows and reports the pressed one through `createOrSelectItem`. It
 * holds neither text nor choice; `type`, `text` and `isFetching` are merely passed on to the
 * component that stands in for an empty list.
 */
import { FlashList } from '@shopify/flash-list';
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_M } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import type { SelectorItem, SelectorType } from '../../ui/forms/selector';
import { KvText } from '../../ui/KvText';
import { ListEmptyComponent } from './ListEmptyComponent';

/** Draws an entry in place of its plain label. */
export type SelectorRow = ComponentType<{ item: SelectorItem; index: number }>;

type Props = {
  data: SelectorItem[];
  type: SelectorType;
  text: string;
  createOrSelectItem: (item: SelectorItem) => void;
  /**
   * Receives the typed text when the offer in the empty list is pressed.
   */
  onSubmit?: (text: string) => void;
  OverrideRenderItem?: SelectorRow;
  useTranslation?: boolean;
  isFetching?: boolean;
  /**
   * Left out, the list asks for nothing more at its end.
   */
  onEndReached?: () => void;
};

export function SelectorFlatList({
  data,
  type,
  text,
  createOrSelectItem,
  onSubmit,
  OverrideRenderItem,
  useTranslation = false,
  isFetching,
  onEndReached,
}: Props) {
  const { t } = useTranslationContext();
  // "handled" lets a tap reach a row while the keyboard is open, instead of being spent on closing
  // it. The end counts as reached 0.3 of a visible length before it. A custom row is drawn inside
  // the same `Touchable`, so it needs no press handling of its own.
  return (
    <FlashList
      data={data}
      keyExtractor={({ key }) => String(key)}
      keyboardShouldPersistTaps="handled"
      onEndReached={onEndReached}
      onEndReachedThreshold={0.3}
      ListEmptyComponent={
        <ListEmptyComponent
          type={type}
          text={text}
          isFetching={isFetching}
          handleSubmit={onSubmit}
        />
      }
      renderItem={({ item, index }) => (
        <Touchable onPress={() => createOrSelectItem(item)}>
          {OverrideRenderItem ? (
            <OverrideRenderItem item={item} index={index} />
          ) : (
            <KvText style={styles.label}>
              {useTranslation ? t(String(item.value)) : item.value}
            </KvText>
          )}
        </Touchable>
      )}
    />
  );
}

const styles = StyleSheet.create({ label: { padding: SPACING_M } });
