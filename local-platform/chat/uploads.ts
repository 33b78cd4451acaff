/*
 * Hands out addresses for files and keeps the files in memory. A request reserves a slot with size
 * and type, PUT fills it, and GET serves it once filled.
 */
import { randomUUID } from 'node:crypto';
import { Page, type Routes } from '../call.ts';
import { seeded } from '../world.ts';
import { type Device, UPLOAD_SERVICE } from './model.ts';
import { attribute, bounce, type Element, xml } from './xml.ts';

export const MAX_FILE_SIZE = 100 * 1024 * 1024;

type Slot = { size: number; type: string; bytes?: Buffer };

const uploads = seeded(() => ({ slots: new Map<string, Slot>() }));

export function answerSlotRequest({ origin }: Device, request: Element) {
  const size = Number(attribute(request, 'size'));
  // Written as a negation to catch NaN too: a missing size counts as 0, and "abc" fails both
  // comparisons.
  if (!(size > 0 && size <= MAX_FILE_SIZE)) bounce('modify', 'not-acceptable');
  const id = randomUUID();
  uploads.slots.set(id, { size, type: attribute(request, 'content-type') });
  // "my boat (1).png" becomes "my_boat__1_.png". The name only decorates the address, as files are
  // found by id.
  const name = attribute(request, 'filename').replace(/[^\p{L}\p{N}.-]/gu, '_');
  const url = new URL(`/chat-files/${id}/${name}`, origin);
  // The app takes no bare "localhost" for an address in a message; browsers find this name there too.
  url.hostname = UPLOAD_SERVICE;
  return xml`<slot xmlns="urn:xmpp:http:upload:0"><get url="${url.href}"/><put url="${url.href}"/></slot>`;
}

export const chatFilePages: Routes = {
  'PUT /chat-files/:id/:name': ({ params, body }) => {
    const slot = uploads.slots.get(params.id ?? '');
    if (!slot || !Buffer.isBuffer(body)) return new Page('', {}, 403);
    // The length must equal the announced size exactly; a shorter file is refused as well.
    if (body.length !== slot.size) return new Page('', {}, 413);
    slot.bytes = body;
    return new Page('', {}, 201);
  },

  'GET /chat-files/:id/:name': ({ params }) => {
    const { bytes, type } = uploads.slots.get(params.id ?? '') ?? {};
    if (!bytes) return new Page('', {}, 404);
    return new Page(bytes, { 'Content-Type': type || 'application/octet-stream' });
  },
};
