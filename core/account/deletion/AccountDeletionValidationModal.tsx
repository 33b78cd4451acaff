import { CustomScreensKeys } from '../../config/CustomComponentsProvider';
import { withComponentOverride } from '../../ui/withComponentOverride';
import { DeletionDialog } from './DeletionDialog';

/** Asks for the code alone. A build may ask for more. */
function CoreDeletionModal() {
  return <DeletionDialog />;
}
CoreDeletionModal.displayName = CustomScreensKeys.AccountDeletionValidationModal;

export const AccountDeletionValidationModal = withComponentOverride(CoreDeletionModal);
