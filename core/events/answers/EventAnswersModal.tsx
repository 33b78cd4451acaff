import { StyleSheet, View } from 'react-native';
import type { EventAnswersSummary } from '../../tables/events';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Modal } from '../../ui/dialogs/Modal';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { modalStyles } from '../../ui/styles/modalStyles';
import { countPeople } from './answerCounts';
import { EventAnswersTab } from './EventAnswersTab';

export type EventAnswersRouteParams = { id: number; answers?: EventAnswersSummary };

/** Who has answered the event of a post. */
export function EventAnswersModal({ route }: ScreenProps<EventAnswersRouteParams>) {
  const { id, answers } = route.params;
  const { close } = useClosing();
  return (
    <Modal onClose={() => close()}>
      {answers && (
        <View style={styles.card}>
          <EventAnswersTab id={id} counts={countPeople(answers)} />
        </View>
      )}
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { ...modalStyles.container, height: 350, backgroundColor: COLOR_WHITE_DEFAULT },
});
