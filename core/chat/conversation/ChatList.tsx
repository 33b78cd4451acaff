import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { ButtonCircle } from '../../composer/ButtonCircle';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import type { Dialog } from '../../tables/dialogs';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { EmptyChat, OlderPage } from './ChatEnds';
import { DialogRow } from './DialogRow';
import { type Row, selectShownRows } from './rows';
import { useOlderPages } from './useOlderPages';

export type ChatListHandle = { scrollToNewest: () => void };

type Props = {
  ref: Ref<ChatListHandle>;
  discussionId: string;
  onTakeBack: (copy: Dialog) => void;
};

const FROM_THE_END = { startRenderingFromBottom: true };
/** Below all rows: on a slow phone the list makes its first scroll again once a page has joined the one row it had. */
const PAST_THE_END = { viewOffset: 1_000_000 };
/** A new message moves the list only for a reader who is this near its end. */
const NEAR_END = 60;
/** The window less this is how far the reader must have gone back for the way down to show. */
const BARS = 170;

/**
 * The messages, oldest first. The list is not turned upside down: what happens below the reader's
 * place, a new message, an echo or a picture that gets its size, then cannot move it.
 */
export function ChatList({ ref, discussionId, onTakeBack }: Props) {
  const { t } = useTranslationContext();
  const rows = useAppSelector((state) => selectShownRows(state, discussionId));
  const window = useWindowDimensions();
  const list = useRef<FlashListRef<Row>>(null);
  const paging = useOlderPages(discussionId, list);
  const [isFarBack, setIsFarBack] = useState(false);
  const [isAtTop, setIsAtTop] = useState(false);

  // The list's own following gives up when a row and the composer grow at the same time.
  const reader = useRef({ isAtEnd: true, offset: 0 });

  const keepAtEnd = () => {
    const scroller = list.current?.getNativeScrollRef() as unknown as ScrollViewInstance | null;
    if (reader.current.isAtEnd) scroller?.scrollToEnd({ animated: false });
  };
  const scrollToNewest = () => {
    reader.current.isAtEnd = true;
    keepAtEnd();
  };
  useImperativeHandle(ref, () => ({ scrollToNewest }));

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentSize, contentOffset, layoutMeasurement } = nativeEvent;
    const distance = contentSize.height - contentOffset.y - layoutMeasurement.height;
    const hasGoneBack = contentOffset.y < reader.current.offset;
    const isAtEnd = distance < NEAR_END || (reader.current.isAtEnd && !hasGoneBack);
    reader.current = { isAtEnd, offset: contentOffset.y };
    setIsAtTop(contentOffset.y < NEAR_END);
    setIsFarBack(distance >= window.height - BARS);
  };

  if (rows.length === 0) return <EmptyChat discussionId={discussionId} />;
  return (
    <View onLayout={keepAtEnd} style={styles.frame}>
      <FlashList
        ref={list}
        testID="chat"
        data={rows}
        keyExtractor={({ key }) => key}
        getItemType={({ dialog }) => Number(!!dialog.attachedUrl)}
        renderItem={({ item }) => (
          <RecordBoundary record={item}>
            <DialogRow row={item} onTakeBack={onTakeBack} />
          </RecordBoundary>
        )}
        maintainVisibleContentPosition={FROM_THE_END}
        initialScrollIndexParams={PAST_THE_END}
        {...paging}
        onScroll={onScroll}
        onContentSizeChange={keepAtEnd}
        keyboardShouldPersistTaps="handled"
      />
      {isAtTop && <OlderPage discussionId={discussionId} />}
      {isFarBack && (
        <Touchable
          aria-label={controlLabel(t, 'chevron-down')}
          activeOpacity={0.7}
          onPress={scrollToNewest}
          style={styles.wayDown}
        >
          <ButtonCircle color={COLOR_GREY_NIGHT} size={30} hasShadow>
            <KvIcon name="chevron-down" size={15} color={COLOR_WHITE_DEFAULT} />
          </ButtonCircle>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  wayDown: { position: 'absolute', right: SPACING_M - 7, bottom: SPACING_M - 7, padding: 7 },
});
