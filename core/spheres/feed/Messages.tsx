import { getProfile } from '../../profiles/selectors';
import { useAppSelector } from '../../store/hooks';
import type { ScreenProps } from '../../ui/routes/useClosing';
import type { SphereRouteParams } from '../openSphere';
import { userCanWriteNewMessage } from '../permissions';
import { getInStaffSelector, getOptionsSelector } from '../selectors';
import { MessagesList } from './MessagesList';
import { useListSight } from './sight';
import { useEntryChecks } from './useEntryChecks';
import { useFeedHeader } from './useFeedHeader';
import { useFeedLoading } from './useFeedLoading';

/** A sphere's feed. */
export function Messages({ route }: ScreenProps<SphereRouteParams>) {
  const { externalId } = route.params;
  const canWrite = useAppSelector((state) =>
    userCanWriteNewMessage(
      getProfile(state, externalId),
      getOptionsSelector(state, { externalId }),
      getInStaffSelector(state, { externalId }),
    ),
  );
  const listSight = useListSight();
  useEntryChecks(externalId);
  useFeedLoading(externalId, listSight.sight);
  useFeedHeader(externalId, canWrite);
  return (
    <MessagesList externalId={externalId} canWrite={canWrite} routeKey={route.key} {...listSight} />
  );
}
