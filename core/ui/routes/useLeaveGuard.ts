import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useRef } from 'react';
import { openRoute } from './openRoute';

/**
 * While a form holds edits, whatever would close its screen asks first: the header's button, the
 * phone's back, the swipe. Returns how to leave without the question, for what has asked its own.
 */
export function useLeaveGuard(
  hasEdits: boolean,
  question: 'AbortFormModal' | 'CancelProfileEditionModal',
) {
  const navigation = useNavigation();
  const isSettled = useRef(false);

  usePreventRemove(hasEdits, ({ data: { action } }) => {
    // The action remembers the screens it has asked, and gets past this one the second time.
    const leave = () => navigation.dispatch(action);
    if (isSettled.current) leave();
    else openRoute(navigation, question, { onAccept: leave });
  });

  return (leave: () => void) => {
    isSettled.current = true;
    leave();
  };
}
