/*
 * Hands out the address of a meeting room and serves a plain text page in place of the video
 * meeting.
 */
import { Page, type Routes } from '../call.ts';
import { findReadable } from './spheres.ts';

type Meeting = { event_id?: number; external_id?: string };

export const meetingRoutes: Routes = {
  'POST /bbb/join': ({ me, body, headers }) => {
    const { event_id, external_id = '' } = body as Meeting;
    // Event 12 gives the room `event-12`. Without an event the room is named after the sphere,
    // which findReadable looks up for this person.
    const room = event_id ? `event-${event_id}` : findReadable(external_id, me).external_id;
    return { url: `http://${headers.host}/meetings/${room}` };
  },
};

export const meetingPages: Routes = {
  'GET /meetings/:room': ({ params }) =>
    new Page(`Here the video meeting “${params.room}” would take place.`, {
      'Content-Type': 'text/plain; charset=utf-8',
    }),
};
