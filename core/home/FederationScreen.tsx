/*
 * Draws the federation gate as a screen that can be overridden; its displayName is set before
 * withComponentOverride receives the component.
 */
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { GateFederation } from '../orgs/federation/GateFederation';
import { withComponentOverride } from '../ui/withComponentOverride';

function CoreFederationScreen() {
  return <GateFederation />;
}
CoreFederationScreen.displayName = CustomScreensKeys.FederationScreen;

export const FederationScreen = withComponentOverride(CoreFederationScreen);
