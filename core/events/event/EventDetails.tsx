import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import type { EventEntity } from '../../tables/events';
import {
  COLOR_GREY_MEDIUM,
  SPACING_INNER_TRUNE,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { openThread } from '../../thread/openThread';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { content } from '../../ui/styles/eventCard';
import { countPlaces } from '../answers/answerCounts';
import { SphereName } from '../blocks/SphereName';
import { VisioButton } from '../meeting/VisioButton';
import { AnswerButtons } from './AnswerButtons';
import {
  EventDates,
  EventStatusChip,
  Location,
  Participation,
  RemainingPlaces,
  ReservedPlaces,
} from './EventLines';
import { getTypeLabel, readEvent, useIsOver } from './eventRules';
import { QuantityButton, usePlacesToBook } from './QuantityButton';
import { accept, decline } from './requests';

type Props = {
  event: EventEntity;
  externalId: string;
  color: string;
  sphereName: string;
  /** Closes the dialog, then does what it is given. */
  close: (then?: () => unknown) => void;
  showAnswers: () => void;
};

/** The first page of an event's dialog. */
export function EventDetails({ event, externalId, color, sphereName, close, showAnswers }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isOver = useIsOver(event);
  const { status, myPlaces, hasPlaces, remainingPlaces, canAnswer, hasMeeting } = readEvent(
    event,
    isOver,
  );
  const quantity = usePlacesToBook(remainingPlaces);
  const truneId = Number.parseInt(String(event.trune_id), 10);
  const answered = { id: event.id, truneId, externalId };
  return (
    <View style={styles.details}>
      <Touchable
        hitSlop={SPACING_S}
        onPress={() => close(() => openThread(navigation, { externalId, truneId }))}
      >
        <KvText style={styles.name}>{event.name}</KvText>
      </Touchable>
      <View style={styles.type}>
        <KvText style={content.note}>{getTypeLabel(event, t)}</KvText>
        {status && <EventStatusChip status={status} />}
      </View>
      <EventDates event={event} />
      <Location event={event} color={color} />
      {!!sphereName && <SphereName sphereName={sphereName} color={color} />}
      <Participation
        counts={countPlaces(event.answers)}
        color={color}
        hasChevron
        onPress={showAnswers}
      />
      {!isOver && myPlaces === 0 && <RemainingPlaces count={remainingPlaces} />}
      {hasPlaces && myPlaces > 0 && <ReservedPlaces count={myPlaces} />}
      {!isOver && hasMeeting && <VisioButton event={event} color={color} onJoin={close} />}
      {canAnswer && myPlaces === 0 && remainingPlaces > 0 && (
        <>
          <Separator color={COLOR_GREY_MEDIUM} />
          <KvText style={styles.question}>{t('event-how-many-places')}</KvText>
          <QuantityButton {...quantity} color={color} />
        </>
      )}
      <AnswerButtons
        event={event}
        color={color}
        onAccept={() => close(() => dispatch(accept(answered, quantity.placesToBook)))}
        onDecline={() => close(() => dispatch(decline(answered)))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  details: { gap: SPACING_INNER_TRUNE, paddingVertical: SPACING_L, paddingHorizontal: SPACING_M },
  name: { marginBottom: SPACING_INNER_TRUNE, fontSize: 20, lineHeight: 25, textAlign: 'center' },
  type: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  question: { marginTop: SPACING_INNER_TRUNE, fontSize: 14, textAlign: 'center' },
});
