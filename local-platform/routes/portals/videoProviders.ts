import { Page, type Routes } from '../../call.ts';

/** Stands in for the oEmbed services of Dailymotion and Vimeo, and for their players. */
export const videoProviderPages: Routes = {
  'GET /oembed/:provider': ({ params }) => ({
    type: 'video',
    html: `<iframe width="640" height="360" src="{origin}/players/${encodeURIComponent(params.provider ?? '')}?title=0&amp;app=1" allowfullscreen></iframe>`,
  }),

  'GET /players/:provider': () =>
    new Page(
      '<!doctype html><body style="margin: 0; background: black"><video src="/file/public/Visite.mp4" controls style="display: block; width: 100vw; height: 100vh"></video>',
      { 'Content-Type': 'text/html; charset=utf-8' },
    ),
};
