import { Image, type ImageProps } from 'expo-image';
import { useState } from 'react';
import { useWhenConnected } from '../../store/reachability';

/** A picture from the network. One that a tunnel has kept away comes at its end. */
export function RemoteImage({ onError, ...props }: ImageProps) {
  const [attempt, setAttempt] = useState(0);
  const [failedAttempt, setFailedAttempt] = useState<number>();
  return (
    <>
      <Image
        key={attempt}
        {...props}
        onError={(failure) => {
          setFailedAttempt(attempt);
          onError?.(failure);
        }}
      />
      {failedAttempt === attempt && <NetworkWatch onReturn={() => setAttempt(attempt + 1)} />}
    </>
  );
}

/** Apart, so that the pictures which have come don't listen to the network. */
function NetworkWatch({ onReturn }: { onReturn: () => void }) {
  useWhenConnected(onReturn);
  return null;
}
