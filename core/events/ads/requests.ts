import { OPEN } from '../../tables/bids';
import { inTurn } from '../inTurn';

/** Opens or closes the ad `id` of that post. */
export function updateBid({ id, truneId }: { id: number; truneId: number }, status: number) {
  const [type, url] = status === OPEN ? ['OPEN_BID', '/bid/open'] : ['CLOSE_BID', '/bid/close'];
  return inTurn(`ad ${id}`, {
    url,
    method: 'POST',
    params: { trune_id: truneId },
    types: { start: `${type}_START`, success: `${type}_COMMIT`, error: `${type}_ERROR` },
    meta: { id, type },
  });
}
