import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
  SPACING_XXS,
} from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { content } from '../../ui/styles/eventCard';
import { countPeople } from '../answers/answerCounts';
import { BlockContent } from '../blocks/BlockContent';
import { BlockHeader } from '../blocks/BlockHeader';
import { BlockStatus } from '../blocks/BlockStatus';
import { VisioButton } from '../meeting/VisioButton';
import { AnswerButtons } from './AnswerButtons';
import { EventDates, Location, Participation, RemainingPlaces, ReservedPlaces } from './EventLines';
import { getEventSelector, getTypeLabel, readEvent, useIsOver } from './eventRules';
import { accept, decline } from './requests';

type Props = { eventId: number; truneId: number; externalId: string; sphereColor: string };

/** The event of a post. */
export function EventCard({ eventId: id, truneId, externalId, sphereColor }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const event = useAppSelector((state) => getEventSelector(state, id));
  const isOver = useIsOver(event);
  if (!event) return null;
  const { myChoice, myPlaces, hasPlaces, remainingPlaces, hasMeeting } = readEvent(event, isOver);
  const type = getTypeLabel(event, t);
  if (isOver) return <Ended type={type} name={event.name} />;

  const { answers = {} } = event;
  const book = (places?: number) => dispatch(accept({ id, truneId, externalId }, places));
  const choosePlaces = () =>
    openRoute(navigation, 'BookEventModal', { eventId: id, remainingPlaces, accept: book });
  return (
    <View style={content.card}>
      <BlockHeader icon="event" type={type} sphereColor={sphereColor} />
      <BlockContent title={event.name}>
        <EventDates event={event} />
        <Location event={event} color={sphereColor} />
        <RemainingPlaces count={remainingPlaces} />
        {myChoice === 'accept' && <ReservedPlaces count={myPlaces || 0} />}
        <Participation
          counts={countPeople(answers)}
          color={sphereColor}
          onPress={() => openRoute(navigation, 'EventAnswersModal', { id, answers })}
        />
        {hasMeeting && <VisioButton event={event} color={sphereColor} />}
        <AnswerButtons
          event={event}
          color={sphereColor}
          onAccept={hasPlaces ? choosePlaces : book}
          onDecline={() => dispatch(decline({ id, truneId, externalId }))}
        />
      </BlockContent>
    </View>
  );
}

function Ended({ type, name }: { type: string; name: string }) {
  const { t } = useTranslationContext();
  return (
    <View style={[content.card, styles.ended]}>
      <KvIcon name="event" size={40} color={COLOR_WHITE_DEFAULT} />
      <View style={styles.texts}>
        <View style={styles.heading}>
          <KvText style={[content.title, styles.type]}>{type}</KvText>
          <BlockStatus height={24} statusName={t('event-finish')} statusColor={COLOR_BLACK_LIGHT} />
        </View>
        <KvText numberOfLines={2} style={content.line}>
          {name}
        </KvText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ended: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    padding: SPACING_S,
    borderRadius: SPACING_S,
    backgroundColor: COLOR_GREY_DARK,
  },
  texts: { flex: 1, gap: SPACING_XXS },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
  type: { flex: 1, color: COLOR_WHITE_DEFAULT },
});
