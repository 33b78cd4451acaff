import type { NoticesState } from '../session/notices';
import { findCharterByEntity, getChartersSelector } from '../session/notices';
import { type Opener, openRoute } from '../ui/routes/openRoute';

/**
 * Enters an organization (a numeric id) or a sphere (a text). Where a charter is still to be
 * accepted, it is shown first, and only whoever accepts it comes in.
 */
export function enterBehindCharter(
  getState: () => { notices: NoticesState },
  navigation: Opener,
  entityId: number | string,
  enter: () => void,
) {
  const charter = findCharterByEntity(entityId, getChartersSelector(getState()));
  if (!charter) return enter();
  openRoute(navigation, 'Online', {
    screen: 'CharterModal',
    params: {
      charteId: charter.id,
      id: entityId,
      type: charter.entity_type,
      afterAccept: enter,
    },
  });
}
