import { appendFile, type LocalFile } from '../device/files/formFile';
import { utilLog } from '../device/logging';
import { apiAddress } from './apiPath';
import { appUserAgent, bearer } from './appRequestHeaders';
import type { ApiEnvelope } from './errors';
import { exchange } from './exchange';

/** Where uploaded files belong: a sphere, a post, an organization. Empty: to the user. */
export type UploadTarget = {
  externalId?: string;
  external_id?: string;
  truneId?: number;
  orgId?: number | string;
  org_id?: number | string;
};

export type UploadFile = LocalFile & { external_id?: string };

/** The answer's body as it came, and as the platform's envelope. */
export type UploadAnswer = { data: string; json: () => ApiEnvelope<{ url?: string }> };

const log = utilLog('util');

/** Sends every file at the same time. The answers stand in the files' order; a refusal is an answer. */
export function uploadAllFiles(
  path: string,
  target: UploadTarget,
  files: UploadFile[],
  accessToken: string | null,
  signal?: AbortSignal,
): Promise<UploadAnswer[]> {
  return Promise.all(files.map((file) => upload(path, target, file, accessToken, signal)));
}

async function upload(
  path: string,
  target: UploadTarget,
  file: UploadFile,
  accessToken: string | null,
  signal?: AbortSignal,
): Promise<UploadAnswer> {
  log.info('upload', path);
  const { body, clear } = await buildBody(target, file);
  try {
    const { data } = await exchange<string>(
      {
        url: apiAddress(path),
        method: 'POST',
        headers: { ...appUserAgent(), ...bearer(accessToken) },
        data: body,
        transformResponse: (text) => text,
        signal,
      },
      path,
    );
    return { data, json: () => JSON.parse(data) };
  } finally {
    clear();
  }
}

async function buildBody(target: UploadTarget, file: UploadFile) {
  const fields = {
    sphere_id: target.externalId ?? target.external_id ?? file.external_id,
    trune_id: target.truneId,
    org_id: target.orgId ?? target.org_id,
  };
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    if (value !== undefined && value !== null) body.append(name, String(value));
  }
  const clear = await appendFile(body, 'userfile', file);
  return { body, clear };
}
