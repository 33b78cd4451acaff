import { type ReactNode, useState } from 'react';
import { useTimeout } from './hooks/useTimeout';

type Props = { delay?: number; action?: () => void; children?: ReactNode };

/** Shows its children, and runs the action, after the delay. Without a delay it does neither. */
export function DelayComponent({ delay = 0, action, children = null }: Props) {
  const [isShown, setIsShown] = useState(false);
  useTimeout(() => {
    if (!delay) return;
    setIsShown(true);
    action?.();
  }, delay);
  return isShown ? children : null;
}
