/*
 * Fetches the people behind one answer when it opens and shows them in a bottom sheet sized by
 * their number. The request goes out on mount, its outcome arrives through the repliers slice of
 * the store, and the slice is reset on unmount. While the list is empty a plain modal stands in
 * for the sheet, with a spinner during the request. A request that ends with nobody to show closes
 * the screen.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import {
  BottomSheets,
  LINE_HEIGHT,
  OFFSET_BOTTOM_SHEETS,
  SCREEN_HEIGHT_PADDING_BOTTOM,
} from '../../ui/dialogs/BottomSheets';
import { Modal } from '../../ui/dialogs/Modal';
import { useMount } from '../../ui/hooks/useMount';
import { KvText } from '../../ui/KvText';
import { PersonCard } from '../../ui/people/PersonCard';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { fetchRepliers, resetRepliers } from './repliers';

export type RepliersRouteParams = { messageId: number; questionId: number; choiceId: number };

/** The people who chose one answer of a survey. */
export function RepliersModal({ route }: ScreenProps<RepliersRouteParams>) {
  const { messageId, questionId, choiceId } = route.params;
  const { t } = useTranslationContext();
  const { height: windowHeight } = useWindowDimensions();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const { data, isFetching } = useAppSelector(({ repliers }) => repliers);
  // Tells "not asked yet" from "asked, and nobody came". Both have an empty list and isFetching
  // false, and the screen must close in the second case alone.
  const wasFetching = useRef(false);
  const count = data.length;

  // The slice is not keyed by choice, so the reset on unmount keeps these people from turning up
  // under the next answer opened.
  useMount(() => {
    dispatch(fetchRepliers(messageId, questionId, choiceId));
    return () => {
      dispatch(resetRepliers());
    };
  });

  // Runs after every render, and compares before it stores: the other way round, the change of
  // isFetching from true to false would go unseen.
  useEffect(() => {
    if (wasFetching.current && !isFetching && count === 0) close();
    wasFetching.current = isFetching;
  });

  if (count === 0) {
    return (
      <Modal onClose={() => close()}>
        {isFetching && <ActivityIndicator size="large" color={COLOR_WHITE_DEFAULT} />}
      </Modal>
    );
  }
  // The upper limit for the sheet. Up to five people it grows with the list, so three ask for 150
  // + 70 * 3 = 360, unless the window is too low for that. From six on it takes the full height
  // and the list scrolls.
  const tallest = windowHeight + SCREEN_HEIGHT_PADDING_BOTTOM - OFFSET_BOTTOM_SHEETS;
  return (
    <BottomSheets
      withLine
      hitSlop={{ top: 0, height: 70 }}
      containerStyle={{ height: count > 5 ? tallest : Math.min(150 + 70 * count, tallest) }}
      onClose={() => close()}
    >
      <FlatList
        data={data}
        keyExtractor={({ external_id }) => String(external_id ?? 0)}
        stickyHeaderIndices={[0]}
        ListHeaderComponent={
          <View style={styles.count}>
            <KvText role="heading" style={styles.countText}>
              {t('survey-total-repliers-choice', { count })}
            </KvText>
          </View>
        }
        renderItem={({ item }) => (
          <RecordBoundary record={item}>
            <PersonCard
              avatar={item.avatar}
              fullName={item.fullname}
              login={item.login}
              style={styles.person}
            />
          </RecordBoundary>
        )}
        contentContainerStyle={styles.list}
      />
    </BottomSheets>
  );
}

const styles = StyleSheet.create({
  count: { padding: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  countText: { fontSize: 17 },
  person: { marginHorizontal: SPACING_M },
  list: { paddingBottom: SCREEN_HEIGHT_PADDING_BOTTOM + LINE_HEIGHT + 30 },
});
