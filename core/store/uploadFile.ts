import { DomainError } from '../api/errors';
import type { StoreTools } from '../api/requestActions';
import { type UploadFile, type UploadTarget, uploadAllFiles } from '../api/uploads';
import { sendInSession } from '../session/sendWithToken';

/** How the platform names a file that it has taken. */
export type StoredFile = { id?: number | string; url?: string };

/** Sends one file. It ends with the answer's result, a `DomainError` or a `NetworkError`. */
export async function uploadFile(
  tools: StoreTools,
  path: string,
  target: UploadTarget,
  file: UploadFile,
  signal?: AbortSignal,
): Promise<StoredFile | undefined> {
  const answer = await sendInSession(tools, path, async (accessToken) => {
    const [uploaded] = await uploadAllFiles(path, target, [file], accessToken, signal);
    return uploaded?.json();
  });
  if (answer?.error) throw new DomainError(answer.error);
  return answer?.result;
}
