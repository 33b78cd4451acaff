import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Pressable,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { outOfReach } from '../../device/views/keyboardFocus';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { COLOR_WHITE_DEFAULT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { Modal } from '../../ui/dialogs/Modal';
import { useMount } from '../../ui/hooks/useMount';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { textStyles } from '../../ui/styles/textStyles';
import { countPlaces } from '../answers/answerCounts';
import { EventAnswersTab } from '../answers/EventAnswersTab';
import { EventDetails } from './EventDetails';
import { getEventSelector } from './eventRules';
import { fetchEvent } from './requests';

export type EventDetailsParams = {
  id: number;
  externalId: string;
  color: string;
  sphereName: string;
};

/** One event of a calendar and, a swipe further, who has answered it. */
export function EventDetailsModal({ route }: ScreenProps<EventDetailsParams>) {
  const { id, externalId, color, sphereName } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const { width } = useWindowDimensions();
  const event = useAppSelector((state) => getEventSelector(state, id));
  const pager = useRef<ScrollViewInstance>(null);
  const [page, setPage] = useState(0);
  const [hasMoved, setHasMoved] = useState(false);

  useMount(() => {
    if (event) dispatch(fetchEvent(id));
  });
  useEffect(() => {
    if (event) return;
    const message = t('error-error-doesnt-exist');
    close(() => openRoute(navigation, 'AlertModal', { type: 'ERROR', message }));
  });
  if (!event) return null;

  const turnTo = (index: number) => pager.current?.scrollTo({ x: index * width });
  const frame = (index: number, card: ReactNode) => (
    <View {...outOfReach(index !== page)} style={[styles.page, { width }]}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={() => close()}
        style={StyleSheet.absoluteFill}
      />
      {card}
    </View>
  );
  return (
    <Modal onBack={() => close()}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => {
          setHasMoved(true);
          setPage(Math.round(nativeEvent.contentOffset.x / width));
        }}
        style={{ width }}
      >
        {frame(
          0,
          <ScrollView alwaysBounceVertical={false} style={[styles.card, styles.details]}>
            <EventDetails
              event={event}
              externalId={externalId}
              color={color}
              sphereName={sphereName}
              close={close}
              showAnswers={() => turnTo(1)}
            />
          </ScrollView>,
        )}
        {frame(
          1,
          <View style={[styles.card, styles.answers]}>
            <Touchable aria-label={t('event-info')} onPress={() => turnTo(0)} style={styles.back}>
              <KvIcon name="chevron-left" size={15} color={color} />
              <KvText style={textStyles.h3}>{t('event-info')}</KvText>
            </Touchable>
            {hasMoved && <EventAnswersTab id={id} counts={countPlaces(event.answers)} />}
          </View>,
        )}
      </ScrollView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { height: '100%', alignItems: 'center', justifyContent: 'center' },
  card: { width: '90%', borderRadius: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  details: { flexGrow: 0, maxHeight: '90%' },
  answers: { height: 400, maxHeight: '90%', overflow: 'hidden' },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 44,
    paddingHorizontal: SPACING_M,
  },
});
