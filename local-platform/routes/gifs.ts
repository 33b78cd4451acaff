/*
 * Plays a search service for GIFs with 30 numbered pictures that are made up at start and painted
 * on request. A search picks them by subject and answers with addresses that lead back to the
 * image route below. The search routes want the key, the image route does not.
 */
import { type Call, Page, type Routes } from '../call.ts';
import { paintGif } from '../gifPainter.ts';
import { GIF_HOST_NAME, GIF_KEY } from '../settings.ts';

const SUBJECTS = ['bravo', 'merci', 'bonjour', 'fête', 'chat', 'vélo'];
const COUNT = 30;
const SCALES = { tinygif: 1, gif: 1.5 };

const gifs = Array.from({ length: COUNT }, (_, index) => ({
  number: index + 1,
  subject: SUBJECTS[index % SUBJECTS.length] ?? '',
}));

/**
 * Number 3 gives 21 % 4 = 1, so 172 by 140, or 258 by 210 at scale 1.5. The search and the image
 * route both ask here, so the announced size is the painted one.
 */
const sizeOf = (number: number, scale: number): [number, number] => [
  172 * scale,
  (120 + ((number * 7) % 4) * 20) * scale,
];

function resultOf(number: number, { headers }: Call) {
  // The port comes from the request's own Host header, so the pictures are fetched from the port
  // that answered the search.
  const { port } = new URL(`http://${headers.host}`);
  const address = (name: string) => `http://${GIF_HOST_NAME}:${port}/gifs/${number}/${name}.gif`;
  const rendition = (name: keyof typeof SCALES) => ({
    url: address(name),
    dims: sizeOf(number, SCALES[name]),
    preview: address('still'),
  });
  return { id: String(number), media: [{ gif: rendition('gif'), tinygif: rendition('tinygif') }] };
}

const withKey = (answer: (call: Call) => unknown) => (call: Call) =>
  call.query.key === GIF_KEY ? answer(call) : new Page('', {}, 401);

/**
 * Only the first word counts, in lower case: "Merci à tous" finds `merci`, so a suggestion works
 * as a search. An empty query matches every subject.
 */
const subjectsLike = ({ q = '' }: Call['query']) =>
  SUBJECTS.filter((subject) => subject.includes(String(q).toLowerCase().split(' ')[0] ?? ''));

/** The outside service that finds moving pictures. */
export const gifRoutes: Routes = {
  /** "0" as the next position: there is no more. */
  'GET /gif/v1/search': withKey((call) => {
    const found = gifs.filter(({ subject }) => subjectsLike(call.query).includes(subject));
    const start = Number(call.query.pos ?? 0);
    // With 30 found and the usual limit of 20, the first answer names "20" as next and the second
    // "0".
    const end = start + Number(call.query.limit ?? 20);
    return {
      results: found.slice(start, end).map(({ number }) => resultOf(number, call)),
      next: String(end < found.length ? end : 0),
    };
  }),
  'GET /gif/v1/search_suggestions': withKey(({ query }) => ({
    results: [
      ...subjectsLike(query).map((subject) => `${subject} à tous`),
      ...SUBJECTS.filter((subject) => subject !== query.q),
    ],
  })),
  'GET /gif/v1/registershare': withKey(() => ({ status: 'ok' })),

  'GET /gifs/:number/:name': ({ params }) => {
    // Zero or text that is no number falls back to picture 1.
    const number = Number(params.number) || 1;
    const size = sizeOf(number, params.name === 'gif.gif' ? SCALES.gif : SCALES.tinygif);
    return new Page(paintGif(number, size, params.name === 'still.gif' ? 1 : 8), {
      'Content-Type': 'image/gif',
      'Cache-Control': 'max-age=86400',
    });
  },
};
