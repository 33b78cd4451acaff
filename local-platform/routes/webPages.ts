import { Page, type Routes } from '../call.ts';

const page = (head: string, body: string) => () =>
  new Page(`<!doctype html><html lang="fr"><head>${head}</head><body>${body}</body></html>`, {
    'Content-Type': 'text/html; charset=utf-8',
  });

/** Pages that posts link to. A browser may read these for a preview, unlike those of other sites. */
export const webPages: Routes = {
  'GET /pages/lisbon': page(
    `<title>Guide de Lisbonne</title>
     <meta property="og:title" content="Vivre à Lisbonne : le guide des quartiers">
     <meta property="og:description" content="Loyers, écoles, transports : douze quartiers comparés par ceux qui y vivent.">
     <meta property="og:image" content="/pictures/places/lisbonne.png">`,
    '<h1>Vivre à Lisbonne</h1><p>Alfama, Graça, Estrela : par où commencer ?</p>',
  ),
  'GET /pages/plain': page(
    '<title>Horaires du consulat</title>',
    '<p>Du lundi au vendredi, de 9 h à 13 h.</p>',
  ),
};
