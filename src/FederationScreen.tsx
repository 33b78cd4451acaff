import { GateFederation } from '../core/orgs/federation/GateFederation';

const FILTERS = ['geoloc'] as const;

/** This build lists the communities that have a place on the map. */
export function FederationScreen() {
  return <GateFederation filters={FILTERS} />;
}
