import { StyleSheet, View } from 'react-native';
import { getLocale } from '../../i18n/locale';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_BG,
  COLOR_GREY_DARK,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { getCalendarDate, getDate, getDaysOfMonth, isSameDay } from '../../ui/dates';
import { useToday } from '../../ui/hooks/useNow';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import type { Month } from './requests';

type Props = {
  shown: Month;
  /** The first second of the selected day. */
  selectedDay?: string;
  /** As `getCalendarDate` writes them, in one text: it stays equal while they do. */
  daysWithEvents: string;
  color: string;
  onDayPress: (day: string) => void;
  onMonthChange: (month: Month) => void;
};

const DISC = 38;
/** In percent. A little under a seventh, so that rounding never wraps a week. */
const COLUMN = 14.28;

export function toMonth(date: Date): Month {
  return { month: date.getMonth() + 1, year: date.getFullYear() };
}

/** A month's days in rows of weeks, with a dot under those that hold events. */
export function MonthView({
  shown,
  selectedDay,
  daysWithEvents,
  color,
  onDayPress,
  onMonthChange,
}: Props) {
  const { t } = useTranslationContext();
  const days = getDaysOfMonth(shown.month, shown.year);
  const [first = ''] = days;
  const title = getDate(first, 'MMMM YYYY');
  const spoken = useSpokenLine(title, { isValue: true });
  const firstWeekday = getLocale() === 'fr' ? 1 : 0;
  const blanks = (Number(getDate(first, 'd')) - firstWeekday + 7) % 7;
  const arrow = (by: number, icon: IconName, label: string) => (
    <Touchable
      aria-label={t(label)}
      onPress={() => onMonthChange(toMonth(new Date(shown.year, shown.month - 1 + by)))}
      style={styles.arrow}
    >
      <KvIcon name={icon} size={15} color={color} />
    </Touchable>
  );
  return (
    <View style={styles.month}>
      <View style={styles.header}>
        {arrow(-1, 'chevron-left', 'calendar-previous-month')}
        <KvText {...spoken} role="heading" style={styles.title}>
          {title}
        </KvText>
        {arrow(1, 'chevron-right', 'calendar-next-month')}
      </View>
      <View aria-hidden style={styles.grid}>
        {days.slice(7 - blanks, 14 - blanks).map((day) => (
          <KvText key={day} style={styles.weekday}>
            {getDate(day, 'dd').charAt(0).toUpperCase()}
          </KvText>
        ))}
      </View>
      <View style={styles.grid}>
        <View style={{ width: `${blanks * COLUMN}%` }} />
        {days.map((day) => (
          <Day
            key={day}
            day={day}
            hasEvents={daysWithEvents.includes(getCalendarDate(day))}
            isSelected={day === selectedDay}
            color={color}
            onPress={onDayPress}
          />
        ))}
      </View>
    </View>
  );
}

type DayProps = {
  day: string;
  hasEvents: boolean;
  isSelected: boolean;
  color: string;
  onPress: (day: string) => void;
};

function Day({ day, hasEvents, isSelected, color, onPress }: DayProps) {
  const { t } = useTranslationContext();
  const isToday = useToday(() => isSameDay(day, Date.now() / 1000));
  const name = getDate(day, 'dddd D MMMM');
  return (
    <Touchable
      aria-label={hasEvents ? `${name}, ${t('sphereTools-calendar')}` : name}
      aria-selected={isSelected}
      onPress={() => onPress(day)}
      style={styles.cell}
    >
      <View
        style={[styles.disc, isToday && styles.today, isSelected && { backgroundColor: color }]}
      >
        <KvText style={[styles.number, isToday && styles.todays, isSelected && styles.selected]}>
          {getDate(day, 'D')}
        </KvText>
        {hasEvents && (
          <View
            style={[styles.dot, { backgroundColor: isSelected ? COLOR_WHITE_DEFAULT : color }]}
          />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  month: { paddingHorizontal: SPACING_S },
  header: { flexDirection: 'row', alignItems: 'center', height: 45 },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: {
    flex: 1,
    fontSize: 18,
    textAlign: 'center',
    textTransform: 'capitalize',
    color: COLOR_BLACK_LIGHT,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  weekday: {
    width: `${COLUMN}%`,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: COLOR_GREY_DARK,
  },
  cell: { width: `${COLUMN}%`, height: 44, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: DISC,
    height: DISC,
    alignItems: 'center',
    borderRadius: DISC / 2,
    overflow: 'hidden',
  },
  today: { backgroundColor: COLOR_GREY_BG },
  number: {
    marginTop: 6,
    fontSize: 16,
    lineHeight: 21,
    fontFamily: FONT_REGULAR,
    color: COLOR_BLACK_LIGHT,
  },
  todays: { color: COLOR_BLACK_DEFAULT },
  selected: { color: COLOR_WHITE_DEFAULT },
  dot: { width: 6, height: 6, marginTop: 1, borderRadius: 3 },
});
