import { useState } from 'react';

/** Whether a picture has failed to load. Another source, of a renewed token or the row's next post, gets its own try. */
export function usePictureFailure(source: object | undefined) {
  const [failed, setFailed] = useState<object>();
  return {
    hasFailed: failed !== undefined && failed === source,
    onError: () => setFailed(source),
    retry: () => setFailed(undefined),
  };
}
