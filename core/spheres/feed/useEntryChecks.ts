import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { getErrorMessage } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { JoinTypeRequest } from '../../orgs/joinTypes';
import { fetchRoles } from '../../orgs/requests';
import { noticesActions } from '../../session/notices';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useWhenConnected } from '../../store/reachability';
import { getThemeColor } from '../../tables/sphereColor';
import { clearErrorAction, getError } from '../../tables/ui';
import { loadMissingRoles } from '../../thread/requests';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { useMount } from '../../ui/hooks/useMount';
import { useSeenSelector } from '../../ui/routes/CoverWatch';
import { openRoute } from '../../ui/routes/openRoute';
import { fetchRights } from '../requests';
import {
  getHasOrgSelector,
  getOrgIdSelector,
  getRightsSelector,
  getSphereSelector,
} from '../selectors';
import { getType, LABELS } from '../sphereType';

/**
 * Whether the user may see the sphere at all: a public sphere to join, a refusal. What comes while
 * another screen covers it is told on return: a dialog would close what lies above.
 */
export function useEntryChecks(externalId: string) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { dispatch, getState } = useAppStore();
  const source = { externalId };
  const errorNames = [`FETCH_SPHERE_${externalId}`, `FETCH_FLUX_${externalId}`];
  const isMember = useSeenSelector((state) =>
    getRightsSelector(state, source).default?.includes('MEMBER'),
  );
  const isPublic = useSeenSelector((state) => getSphereSelector(state, source)?.is_public);
  const orgId = useAppSelector(
    (state) => getHasOrgSelector(state, source) && getOrgIdSelector(state, source),
  );
  const refusal = useSeenSelector(({ ui }) => getError(ui, errorNames)?.message);
  // Of a covered sphere it would close what lies above.
  const leave = () => navigation.isFocused() && navigation.goBack();

  useMount(() => {
    const forgetErrors = () => {
      for (const name of errorNames) dispatch(clearErrorAction(name));
    };
    // An app that was killed on this screen has saved them.
    forgetErrors();
    return forgetErrors;
  });

  useEffect(() => {
    if (isMember) dispatch(noticesActions.getNotice());
  }, [isMember, dispatch]);

  useEffect(() => {
    if (orgId) dispatch(fetchRoles(orgId));
  }, [orgId, dispatch]);
  useWhenConnected(() => dispatch(loadMissingRoles(externalId)));

  const offerToJoin = useEffectEvent(() => {
    const sphere = getSphereSelector(getState(), source);
    if (!sphere) return;
    openRoute(navigation, 'JoinPublicSphereModal', {
      sphere: { ...sphere, type: LABELS.PUBLIC },
      afterAccept: () => dispatch(fetchRights(externalId)),
    });
  });
  useEffect(() => {
    if (isMember === false && isPublic) offerToJoin();
  }, [isMember, isPublic]);

  const tellRefusal = useEffectEvent((message: string) => {
    if (!getError(getState().ui, errorNames)) return;
    const sphere = getSphereSelector(getState(), source);
    if (message === 'error-no-permission' && sphere) {
      const { name, description, image: logo } = sphere;
      openRoute(navigation, 'JoinNetworkRequest', {
        item: {
          id: externalId,
          name,
          description,
          logo,
          type: getType(sphere),
          color: getThemeColor(sphere),
        },
        type: JoinTypeRequest.SPHERE_REQUEST,
        afterSendRequest: leave,
      });
    } else if (message === 'error-doesnt-exist') {
      openRoute(navigation, 'AlertModal', {
        type: 'ERROR',
        message: t(`spherePage-${message}`),
        onPress: leave,
      });
    } else {
      DropDownHolder.showErrorMessage(
        t('error-interjection-default'),
        getErrorMessage({ message }, t),
      );
    }
  });
  useEffect(() => {
    if (refusal) tellRefusal(refusal);
  }, [refusal]);
}
