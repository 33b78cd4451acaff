/*
 * Lists the people a task is assigned to in a dialog card, under a heading in the configured
 * primary colour. It loads nothing itself: the list comes complete with the route.
 */
import { StyleSheet } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { TaskEntity } from '../../tables/tasks';
import { DialogCard } from '../../ui/dialogs/DialogCard';
import { Modal } from '../../ui/dialogs/Modal';
import { KvText } from '../../ui/KvText';
import { PersonCard } from '../../ui/people/PersonCard';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { modalStyles } from '../../ui/styles/modalStyles';
import { textStyles } from '../../ui/styles/textStyles';

/**
 * The whole list travels in the params, not a task id, so the dialog shows the assignees as they
 * were when it was opened. NonNullable leaves the check for a missing list to whoever opens the
 * route.
 */
export type AssigneesRouteParams = { assignees: NonNullable<TaskEntity['assignees']> };

/** Everybody whom a task is assigned to. */
export function AssigneesModal({ route }: ScreenProps<AssigneesRouteParams>) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { close } = useClosing();
  // The login serves as the key, so it has to be unique within the list.
  return (
    <Modal onClose={() => close()}>
      <DialogCard style={styles.card}>
        <KvText
          role="heading"
          style={[textStyles.modalTitle, textStyles.center, { color: config.color.primary }]}
        >
          {t('task-assigned-to')}
        </KvText>
        {route.params.assignees.map(({ login, avatar, complete_name }) => (
          <PersonCard
            key={login}
            login={login}
            avatar={avatar}
            avatarSize={35}
            fullName={complete_name}
          />
        ))}
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({ card: modalStyles.container });
