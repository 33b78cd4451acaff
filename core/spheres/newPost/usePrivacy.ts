import { useCallback, useState } from 'react';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { getPrivacies, type TrunePrivacy } from '../privacies';
import { getOptions } from '../requests';
import { getInStaffSelector, getOptionsSelector, getWriteAccessSelector } from '../selectors';

/** Who may read the new post. A wish is remembered until the sphere's options say what is offered. */
export function usePrivacy(externalId: string, wishAtFirst: TrunePrivacy | undefined) {
  const dispatch = useAppDispatch();
  const options = useAppSelector((state) => getOptionsSelector(state, { externalId }));
  const inStaff = useAppSelector((state) => getInStaffSelector(state, { externalId }));
  const mayWrite = useAppSelector((state) => getWriteAccessSelector(state, { externalId }));
  const [wish, setWish] = useState(wishAtFirst);

  const privacies = getPrivacies(options, inStaff, mayWrite);
  const offered = Object.keys(privacies) as TrunePrivacy[];
  const isUnknown = offered.length === 0;
  const askOptions = useCallback(() => {
    if (isUnknown) dispatch(getOptions({ externalId }));
  }, [isUnknown, externalId, dispatch]);
  useApiEffect(askOptions, { onFirstRender: true, onActiveState: true });

  return {
    privacies,
    privacy: wish && offered.includes(wish) ? wish : offered[0],
    setPrivacy: (wanted: TrunePrivacy) => {
      if (isUnknown || offered.includes(wanted)) setWish(wanted);
      askOptions();
    },
    /** Sent now, a post that is meant for a few would go out in public. */
    mustWait: isUnknown && wish !== undefined && wish !== 'public',
  };
}
