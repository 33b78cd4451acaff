/*
 * Draws the task of a post: a header with its status, then the title, the deadline and the first
 * few assignees. The task is read from the store by its id, and the rules about statuses come from
 * the workflow module. Pressing the header opens a picker, whose choice is dispatched as an update
 * of the post. Pressing the avatars opens the full list in AssigneesModal.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectAccountLogin } from '../../session/account';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { TaskEntity } from '../../tables/tasks';
import { STATUS } from '../../text/taskStatus';
import {
  COLOR_GREY_NIGHT,
  COLOR_RED_DEFAULT,
  COLOR_TRANSPARENT,
  COLOR_WHITE_DEFAULT,
  SPACING_INNER_TRUNE,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { getDate, getRemainingDays } from '../../ui/dates';
import { useNow } from '../../ui/hooks/useNow';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { openRoute } from '../../ui/routes/openRoute';
import { content } from '../../ui/styles/eventCard';
import { pill } from '../../ui/styles/pill';
import { BlockContent } from '../blocks/BlockContent';
import { BlockHeader } from '../blocks/BlockHeader';
import { ViewMoreButton } from '../blocks/ViewMoreButton';
import type { AssigneesRouteParams } from './AssigneesModal';
import { updateTask } from './requests';
import { canUpdateStatus, getAvailableStatuses, getStatusText, isUnderWay } from './workflow';

/**
 * taskId finds the task in the store, while truneId is what the update is sent with.
 */
type Props = { taskId: number; truneId: number; isOwner: boolean; sphereColor: string };

/**
 * A single shared object, so that the selector returns the same reference while the task is
 * absent. A fresh {} at each run would count as a change and render the card again.
 */
const NO_TASK: Partial<TaskEntity> = {};
/**
 * Places in the row, with the "view more" button counted as one of them.
 */
const MOST_AVATARS = 4;

/** The task of a post. */
export function MessageTask({ taskId, truneId, isOwner, sphereColor }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const task = useAppSelector(({ tasks }) => tasks.byId[taskId] ?? NO_TASK);
  const login = useAppSelector(selectAccountLogin);
  // Without a status it is 0, which gets the grey colour below instead of a lookup in STATUS.
  const status = task.status ?? 0;
  // A missing deadline becomes 0, and the whole row with the date is then left out.
  const deadline = task.deadline ?? 0;
  // Offers the statuses that can follow the current one, with the current one as the initial
  // value.
  const loadPickerModal = () =>
    openRoute(navigation, 'SelectPickerModal', {
      values: getAvailableStatuses(status).map((value) => ({
        value,
        label: getStatusText(value, task, t).toUpperCase(),
      })),
      initialValue: status,
      action: (picked) => dispatch(updateTask(truneId, picked)),
    });
  return (
    <View style={content.card}>
      <BlockHeader
        icon="task"
        type={t('task', { count: 1 })}
        sphereColor={sphereColor}
        currentStatus={getStatusText(status, task, t)}
        statusColor={status ? STATUS[status]?.statusColor : COLOR_GREY_NIGHT}
        canUpdateStatus={canUpdateStatus(task, login, isOwner)}
        onPress={loadPickerModal}
      />
      <BlockContent title={task.label}>
        {deadline > 0 && (
          <View style={[styles.row, styles.deadline]}>
            <KvText style={content.note}>{getDate(deadline)}</KvText>
            {isUnderWay(status) && <DaysLeft deadline={deadline} color={sphereColor} />}
          </View>
        )}
        {!!task.assignees?.length && (
          <AssigneesExtract assignees={task.assignees} color={sphereColor} />
        )}
      </BlockContent>
    </View>
  );
}

/**
 * The days left until the deadline, or how far it has passed.
 */
function DaysLeft({ deadline, color }: { deadline: number; color: string }) {
  const { t } = useTranslationContext();
  const days = useNow(() => getRemainingDays(deadline));
  // The sign is taken off before translating and put back in front below, so the plural form is
  // chosen from a positive number. A value of -3 gives "-" and the text for 3, in red; 0 gives the
  // word for today, without the timer.
  const count = t('date-days', { count: Math.abs(days) });
  return (
    <View style={styles.pill}>
      {days !== 0 && <KvIcon name="timer" size={17} color={days < 0 ? COLOR_RED_DEFAULT : color} />}
      <KvText style={[styles.days, days === 0 && { color }, days < 0 && styles.overdue]}>
        {days === 0 ? t('date-today') : days < 0 ? `-${count}` : count}
      </KvText>
    </View>
  );
}

function AssigneesExtract({ assignees, color }: AssigneesRouteParams & { color: string }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  // Four people all get an avatar. With five, three avatars and the button fill the same four
  // places, so the row never grows beyond MOST_AVATARS.
  const isCut = assignees.length > MOST_AVATARS;
  // Taken from the full list, so the spoken label also names the people whose avatars are cut. The
  // login stands in where complete_name is null or undefined.
  const names = assignees.map(({ complete_name, login }) => complete_name ?? login).join(', ');
  return (
    <View style={styles.row}>
      <KvText style={content.note}>{t('task-assigned-to')}</KvText>
      <Touchable
        aria-label={`${t('task-assigned-to')}${names}`}
        hitSlop={touchSlop(25)}
        onPress={() => openRoute(navigation, 'AssigneesModal', { assignees })}
        style={styles.row}
      >
        {(isCut ? assignees.slice(0, MOST_AVATARS - 1) : assignees).map(({ login, avatar }) => (
          <Avatar key={login} avatar={avatar} width={25} color_hexa={COLOR_TRANSPARENT} />
        ))}
        {isCut && <ViewMoreButton sphereColor={color} />}
      </Touchable>
    </View>
  );
}

/**
 * The deadline row's minimum height equals that of the pill, so the row is as high without the
 * pill as with it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS },
  deadline: { justifyContent: 'space-between', minHeight: 22 },
  pill: {
    ...pill({ height: 22, color: COLOR_WHITE_DEFAULT }),
    gap: SPACING_XS,
    paddingHorizontal: SPACING_INNER_TRUNE,
  },
  days: { fontSize: 14 },
  overdue: { color: COLOR_RED_DEFAULT },
});
