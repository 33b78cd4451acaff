/*
 * Shows a person's badges as a grid filled page by page from the store entry kept under
 * `owner.of`. Mounting asks for the first page, and reaching the end asks for the next one as long
 * as there is more and the load has not failed. A press on a badge toggles the bubble with its
 * name, and a press beside the badges hides it.
 */
import { FlashList } from '@shopify/flash-list';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { initialBadges, type PersonBadge } from '../../tables/badges';
import { baseStyles, SPACING_M, SPACING_S, SPACING_XS } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { NameBubble } from './NameBubble';
import { type BadgeOwner, badgesLoad, listForPerson } from './requests';

const PICTURE = 60;
/**
 * The width that one badge needs with its spacing. The grid gets as many columns as such cells fit
 * between its side paddings, and at least one in a very narrow window.
 */
const CELL = PICTURE + 2 * SPACING_S;

export function Badges(owner: BadgeOwner) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const { data, loadMore, lastId } = useAppSelector(
    ({ badges }) => badges[owner.of] ?? initialBadges,
  );
  // `listForPerson` puts the same key into its `meta`, which ties the failure read here to the
  // requests sent below.
  const load = badgesLoad(owner.of);
  const { failure } = useLoad(load);
  // Hiding keeps the name, so the bubble still has its text while it sinks out of sight.
  const [bubble, setBubble] = useState({ name: '', isShown: false });

  // Serves scrolling and the retry alike, so a retry goes on from the current `lastId` and does
  // not start the list over.
  const loadNext = () => dispatch(listForPerson(owner, lastId));
  useMount(() => {
    dispatch(listForPerson(owner));
  });

  // With "Gold" shown, a press on "Gold" hides the bubble, while a press on "Silver" keeps it up
  // with the new name. Badges are compared by name, so two of the same name act as one.
  const toggle = (name: string) =>
    setBubble((shown) => ({ name, isShown: !shown.isShown || shown.name !== name }));
  // Stands in for an empty list, and goes under a filled one when a later page fails, where it
  // offers the retry.
  const stand = <EmptyComponent load={load} message={t('common-no-result')} onRetry={loadNext} />;
  return (
    <View
      // At other times too, phones would scroll the list only from a badge.
      onStartShouldSetResponder={() => bubble.isShown}
      onResponderRelease={() => setBubble(({ name }) => ({ name, isShown: false }))}
      style={baseStyles.flex1}
    >
      <FlashList
        data={data}
        numColumns={Math.max(1, Math.floor((width - 2 * SPACING_M) / CELL))}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => (
          <RecordBoundary record={item}>
            <Badge badge={item} onPress={toggle} />
          </RecordBoundary>
        )}
        onEndReached={() => loadMore && !failure && loadNext()}
        contentContainerStyle={styles.grid}
        ListEmptyComponent={stand}
        ListFooterComponent={failure && data.length > 0 ? stand : null}
      />
      <NameBubble {...bubble} />
    </View>
  );
}

function Badge({ badge, onPress }: { badge: PersonBadge; onPress: (name: string) => void }) {
  const { name, img } = badge;
  // The list reuses its cells, and `recyclingKey` makes the image drop the former badge's picture
  // when a cell gets another. The label sits on the touchable, so the image itself stays silent.
  const source = usePictureSource(img);
  return (
    <Touchable aria-label={name} onPress={() => onPress(name)} style={styles.cell}>
      <Image
        source={source}
        recyclingKey={img}
        contentFit="contain"
        accessible={false}
        style={styles.picture}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  grid: { paddingHorizontal: SPACING_M, paddingVertical: SPACING_XS },
  cell: { alignItems: 'center', paddingVertical: SPACING_S, marginVertical: SPACING_XS },
  picture: { width: PICTURE, height: PICTURE },
});
