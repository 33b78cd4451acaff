import { infoQuery, parseInfo } from '../account/discovery';
import type { Session } from '../session';
import type { FileToUpload } from '../types';
import { StanzaError } from '../xmpp/stanzaError';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, rawText, xml } from '../xmpp/xml';

type UploadSlot = { put: { url: string; headers: Record<string, string> }; get: { url: string } };

const SLOT_PATIENCE_MS = 30_000;

export function discoverUploadInfos(session: Session) {
  session.request('upload_infos', infoQuery(session, session.services.upload), (answer) => {
    const limit = Number.parseInt(parseInfo(answer).fields.get('max-file-size') ?? '', 10);
    if (!Number.isNaN(limit)) session.upload.maxFileSize = limit;
  });
}

export async function getUploadSlot(session: Session, file: FileToUpload): Promise<UploadSlot> {
  const { name: filename, size, type } = file;
  const request = iq(
    { from: session.jid, to: session.services.upload, type: 'get' },
    xml('request', { xmlns: XML_NS.HTTP_UPLOAD, filename, size, 'content-type': type }),
  );
  const answer = await session.ask('upload_slot', request, SLOT_PATIENCE_MS);
  const slot = child(answer, 'slot', XML_NS.HTTP_UPLOAD);
  const put = child(slot, 'put');
  const url = attribute(put, 'url');
  if (!url) throw StanzaError.of(answer) ?? new Error('The upload service gave no slot');
  const headers = children(put, 'header')
    .map((header) => [attribute(header, 'name'), rawText(header)])
    .filter(([name]) => name);
  return {
    put: { url, headers: Object.fromEntries(headers) },
    get: { url: attribute(child(slot, 'get'), 'url') },
  };
}
