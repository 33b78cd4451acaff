/*
 * Works out what pressing or long pressing a sphere's tile leads to. A press goes through the
 * organization's charter, if there is one, then the sphere's own, and then opens, adds or joins
 * the sphere. A long press on a listed sphere opens its summary, which receives the press handler
 * so that entering from there takes the same path.
 */
import { useNavigation } from '@react-navigation/native';
import { enterBehindCharter } from '../orgs/enterBehindCharter';
import { JoinTypeRequest } from '../orgs/joinTypes';
import { useAppStore } from '../store/hooks';
import { getThemeColor } from '../tables/sphereColor';
import type { SphereEntity } from '../tables/spheres';
import { openRoute } from '../ui/routes/openRoute';
import { usePlace } from '../ui/routes/usePlace';
import { openSphere } from './openSphere';
import { add, join } from './requests';
import { getType, LABELS } from './sphereType';

/** What a press on a sphere does: past its charters, into it, or to the request to join. */
export function useSphereEntry(sphere: SphereEntity) {
  const { external_id: externalId, org_id: orgId } = sphere;
  const navigation = useNavigation();
  const markPlace = usePlace();
  const { dispatch, getState } = useAppStore();

  // Reads the store at the time of the call, since the sphere may have been added after the last
  // render.
  const isListed = () => getState().spheres.allIds.includes(externalId);

  const askToJoin = () => {
    const item = {
      name: sphere.name,
      description: sphere.description,
      type: getType(sphere),
      id: externalId,
      logo: sphere.image,
      color: getThemeColor(sphere),
    };
    openRoute(navigation, 'Online', {
      screen: 'JoinNetworkRequest',
      params: { item, type: JoinTypeRequest.SPHERE_REQUEST },
    });
  };

  // A listed sphere opens directly, and a public one is added and opened without waiting for an
  // answer. Any other has to be joined first, and a failed join leads to the request form.
  const enter = () => {
    if (isListed()) return openSphere(navigation, externalId);
    if (getType(sphere) === LABELS.PUBLIC) {
      dispatch(add(sphere, externalId));
      return openSphere(navigation, externalId);
    }
    // Marked before the request leaves, so that the answer can be checked against it. If the user
    // has moved on, neither the sphere nor the form opens, but a joined sphere is still added.
    const isHere = markPlace();
    const onJoined = () => {
      if (isHere()) openSphere(navigation, externalId);
      dispatch(add(sphere, externalId));
    };
    dispatch(join(externalId, onJoined, () => isHere() && askToJoin()));
  };

  // Passed as the next step of the organization's check, so the two charters come one after the
  // other.
  const enterBehindOwnCharter = () => enterBehindCharter(getState, navigation, externalId, enter);
  const press = () => {
    if (orgId) enterBehindCharter(getState, navigation, orgId, enterBehindOwnCharter);
    else enterBehindOwnCharter();
  };
  const longPress = () => {
    if (!isListed()) return enter();
    const params = { externalId, checkForCharter: press };
    openRoute(navigation, 'Online', { screen: 'SphereResumeModal', params });
  };

  return { press, longPress };
}
