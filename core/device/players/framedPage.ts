export const asAttribute = (text: string) =>
  `"${text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)}"`;

/** None where browsers might read another one. */
const hostOf = (address: string) =>
  /^https?:\/\/([a-z\d.-]+)(?::\d*)?(?:[/?#]|$)/i.exec(address)?.[1]?.toLowerCase();

/**
 * What others' pages may do inside one of ours, in a browser and on a phone: play, over the whole
 * screen too, but neither ask for a password or the camera, nor download, nor lead away. Players need
 * their own storage; with it, a page of the same host would get out of its frame.
 */
export function frameRights(page: string, around: string) {
  const host = hostOf(page);
  const isOutside = host !== undefined && host !== hostOf(around);
  return {
    sandbox: `allow-scripts allow-forms allow-popups allow-presentation${isOutside ? ' allow-same-origin' : ''}`,
    allow: 'fullscreen *; encrypted-media; picture-in-picture',
    referrerPolicy: 'strict-origin',
  } as const;
}

/** A page of ours that holds nothing but the frame. The frame's page learns that `embedder` shows it. */
export function pageAround(uri: string, embedder: string) {
  const attributes = Object.entries({ src: uri, ...frameRights(uri, embedder) });
  return {
    html: `<!doctype html>
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0 }</style>
<iframe ${attributes.map(([name, value]) => `${name}=${asAttribute(value)}`).join(' ')}></iframe>`,
    // A page with TLS would show none without.
    baseUrl: embedder.replace(/^https?/i, uri.split(':', 1)[0] ?? ''),
  };
}
