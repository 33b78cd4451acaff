import type { PropsWithChildren } from 'react';
import { FullWindowOverlay } from 'react-native-screens';

/** Modal screens of iOS cover whatever belongs to the app's root view. */
export function OverEverything({ children }: PropsWithChildren) {
  return (
    <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>
      {children}
    </FullWindowOverlay>
  );
}
