import { exchange } from '../../api/exchange';
import { NativeConfig } from '../../config/nativeConfig';
import type { QueryPage } from '../../store/pagedQuery';
import type { PickedGif } from '../../tables/attachments';

type Rendition = { url: string; dims: [width: number, height: number]; preview: string };
type GifResult = { id: string; media?: { gif?: Rendition; tinygif?: Rendition }[] };
type Search = { q: string; locale: string };

/** A result: what its tile shows, and what a pick attaches. */
export type FoundGif = { tile: { url: string; height: number }; picked: PickedGif };

const FILTERS = {
  contentfilter: 'medium',
  media_filter: 'minimal',
  ar_range: 'standard',
  limit: 10,
};

/** The service is not the platform: it gets its own key, and neither our headers nor the token. */
async function ask<Answer>(path: string, params: object, signal?: AbortSignal) {
  const { GIF_API_URL, GIF_API_KEY: key } = NativeConfig;
  const url = `${GIF_API_URL}${path}`;
  const { data } = await exchange<Answer>({ url, params: { key, ...params }, signal }, path);
  return data;
}

function toFound({ id, media }: GifResult): FoundGif[] {
  const { gif, tinygif } = media?.[0] ?? {};
  if (!gif || !tinygif) return [];
  const [width, height] = gif.dims;
  return [
    {
      tile: { url: tinygif.url, height: tinygif.dims[1] },
      picked: { id, src: gif.url, preview: gif.preview, width, height, alt: '' },
    },
  ];
}

export async function fetchTenorGifs(
  search: Search,
  pos: string | undefined,
  signal: AbortSignal,
): Promise<QueryPage<FoundGif, string>> {
  type Answer = { results?: GifResult[]; next?: string };
  const { results = [], next } = await ask<Answer>(
    '/search',
    { ...search, ...FILTERS, pos },
    signal,
  );
  return { rows: results.flatMap(toFound), next: next && next !== '0' ? next : undefined };
}

export async function fetchSuggestions(search: Search, signal: AbortSignal) {
  type Answer = { results?: string[] };
  const answer = await ask<Answer>('/search_suggestions', { ...search, ...FILTERS }, signal);
  return { rows: answer.results ?? [] };
}

/** Tells the service what was picked, as its terms ask. Nothing depends on its answer. */
export function registerShareFn(share: Search & { id: string }) {
  ask('/registershare', share).catch(() => {});
}
