import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';

/** What a new network may be for, and how large it may be. */
export type NetworkTypes = { usages: unknown[]; sizes: unknown[] };

export async function getNetworkTypes(accessToken: string): Promise<NetworkTypes> {
  const { result, error } = await callApi<NetworkTypes>('/networks/types', {}, bearer(accessToken));
  if (!result) throw new Error(error?.message ?? 'error-default');
  return result;
}
