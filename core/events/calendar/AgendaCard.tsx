import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { dictionary } from '../../tables/dictionary';
import { getColorSelector } from '../../tables/sphereColor';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  COLOR_GREY_NIGHT,
  COLOR_STYLE_IMPORTANT,
  COLOR_STYLE_LOVE,
  COLOR_STYLE_WINTER,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { SphereName } from '../blocks/SphereName';
import { EventStatusChip } from '../event/EventLines';
import { getEventSelector, getTypeLabel, readEvent, useIsOver } from '../event/eventRules';
import { type AgendaEntry, getDurationText } from './agendaRows';

const STYLE_COLORS = new Map([
  ['ws-style-important', COLOR_STYLE_IMPORTANT],
  ['ws-style-love', COLOR_STYLE_LOVE],
  ['ws-style-winter', COLOR_STYLE_WINTER],
]);

const getColorByMessageStyle = (style = '') => STYLE_COLORS.get(style);

const NO_CHOICE = { icon: 'question-circle', label: 'event-my-choice-none' };
const CHOICES = dictionary({
  accept: { icon: 'check-circle', label: 'event-my-choice-accept' },
  decline: { icon: 'close-circle', label: 'event-my-choice-decline' },
});

type Props = AgendaEntry & {
  /** The calendar's. */
  color: string;
  /** Only in a sphere's calendar. */
  sphereExtId?: string;
};

/** An event on one of its days. */
export const AgendaCard = memo(function AgendaCard({
  id,
  day,
  duration,
  color,
  sphereExtId,
}: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation();
  const event = useAppSelector((state) => getEventSelector(state, id));
  const externalId = event?.sphere_external_id ?? sphereExtId ?? '';
  const sphereName = useAppSelector(({ spheres }) => spheres.byId[externalId]?.name ?? '');
  const cardColor = useAppSelector((state) =>
    sphereExtId
      ? (getColorByMessageStyle(state.trunes.byId[event?.trune_id ?? 0]?.style) ?? color)
      : (getColorSelector(state, { externalId }) ?? config.color.primary),
  );
  const isOver = useIsOver(event);
  if (!event) return null;
  const { status, myChoice, hasMeeting } = readEvent(event, isOver);
  const choice = CHOICES[myChoice ?? ''] ?? NO_CHOICE;
  const open = () =>
    openRoute(navigation, 'EventDetailsModal', { id, externalId, sphereName, color: cardColor });
  return (
    <Touchable testID={`event ${id}`} activeOpacity={0.5} onPress={open} style={styles.card}>
      <View style={styles.texts}>
        <View style={styles.heading}>
          <KvText style={styles.type}>{getTypeLabel(event, t)}</KvText>
          {status && (isOver || !myChoice) ? (
            <EventStatusChip status={status} />
          ) : (
            <View role="img" aria-label={t(choice.label)}>
              <KvIcon name={choice.icon} size={20} color={color} />
            </View>
          )}
        </View>
        <KvText style={[styles.name, isOver && styles.over]}>{event.name}</KvText>
        <View style={styles.when}>
          <KvText style={styles.hours}>{getDurationText(event, day, duration, t)}</KvText>
          {hasMeeting && <KvIcon name="visio" size={20} color={COLOR_GREY_DARK} />}
        </View>
      </View>
      {!!sphereName && <SphereName sphereName={sphereName} color={cardColor} />}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: {
    marginTop: SPACING_S,
    marginHorizontal: SPACING_S,
    borderRadius: SPACING_S,
    overflow: 'hidden',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  texts: { gap: 2, padding: SPACING_S },
  heading: { flexDirection: 'row', alignItems: 'center', minHeight: 22 },
  type: { flex: 1, fontSize: 14, color: COLOR_GREY_NIGHT },
  name: { fontSize: 16, lineHeight: 21 },
  over: { color: COLOR_BLACK_LIGHT },
  when: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
  hours: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: COLOR_BLACK_LIGHT },
});
