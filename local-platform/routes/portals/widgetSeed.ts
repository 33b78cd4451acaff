/**
 * Describes a portal's widgets and lists those of three organizations. The drafts carry neither id
 * nor organization; `numbered` adds both from the organization's number and the draft's place in
 * its list, and WIDGETS joins the results for the routes. `data` travels with the list of widgets,
 * while `content` is answered only by a home article's own request.
 */
export type Widget = {
  id: number;
  org: number;
  /** Only on this sphere's page. */
  sphere?: string;
  type: string;
  data?: unknown;
  /** What its own request answers, for a home article. */
  content?: object;
};

/**
 * Both omitted fields come from `numbered`, so a draft can't set them by mistake.
 */
type Draft = Omit<Widget, 'id' | 'org'>;

const place = (name: string) => `/pictures/places/${name}.png`;

/**
 * Each pair is a label followed by its address, in that order.
 */
const links = (title: string, ...pairs: [string, string][]): Draft => ({
  type: 'links',
  data: { title, link_links: pairs.map(([link_title, link]) => ({ link_title, link })) },
});

/**
 * Used twice below. The second use spreads it into a new object to add a sphere, which leaves the
 * first one on the organization's page.
 */
const EVENT: Draft = { type: 'event', data: { url: '{origin}/sphere/projets/message/522' } };
/**
 * Carries no spheres itself: they come from a separate request, which reads them from the
 * organization that the widget belongs to.
 */
const DIRECTORY: Draft = { type: 'sphere_directory', data: [] };

/**
 * The order sets the ids, from 100 for the home article to 112 for the last event, so a draft put
 * in the middle shifts all those after it. The last three name a sphere and are left off the
 * organization's own page.
 */
const nivora: Draft[] = [
  {
    type: 'home_article',
    data: '""',
    content: {
      banner: '',
      content:
        '### Bonnes fêtes à toutes et à tous\n\nL’accueil ferme du 28 décembre au 2 janvier. Une urgence ? [L’équipe de garde]({origin}/pages/plain) répond tous les jours, même le premier de l’an.',
    },
  },
  {
    type: 'img',
    data: { src: place('fete'), link: '{origin}/org/article/303', layout: 'full-width' },
  },
  EVENT,
  DIRECTORY,
  { type: 'twitter', data: { account: 'nivora' } },
  links(
    'Liens utiles',
    ['Numéros d’urgence à l’étranger', '{origin}/pages/plain'],
    ['Nos amis de l’atelier du port', '{origin}/org/portal/2'],
  ),
  {
    type: 'image_carousel',
    data: {
      autoplay: 'carousel',
      images: [
        { src: place('tage'), optional_url: '{origin}/pages/lisbon' },
        { src: place('collines') },
        { src: place('tage') },
      ],
    },
  },
  { type: 'markdown', data: { content: 'Une idée pour ce portail ? **Écrivez-nous.**' } },
  { type: 'img', data: { src: '/pictures/organizations/1.png', layout: 'centered' } },
  {
    type: 'video',
    data: {
      title: 'La maison en une minute',
      description: 'Réservé aux membres.',
      src: '/file/whole/Visite.mp4',
    },
  },
  { type: 'markdown', sphere: 'logement', data: { content: 'Trois devis valent mieux qu’un.' } },
  {
    ...links('Avant de signer', ['La liste du départ', '{origin}/org/article/302']),
    sphere: 'logement',
  },
  { ...EVENT, sphere: 'logement' },
];

/**
 * The three videos cover three kinds of source: a Vimeo channel address, a Dailymotion address
 * with parameters and a local file.
 */
const harbour: Draft[] = [
  {
    type: 'html',
    data: {
      content: 'Open daily.',
      content_html: '<p>Open <b>every day</b> from nine to nine.</p>',
    },
  },
  DIRECTORY,
  links('', ['Nivora', '{origin}/org/portal/1']),
  {
    type: 'video',
    data: { title: 'Steam bending', src: 'https://vimeo.com/channels/boats/76979871' },
  },
  { type: 'video', data: { src: 'https://www.dailymotion.com/video/x7tgad0?start=5&mute=1' } },
  {
    type: 'video',
    data: { description: 'A walk through the hall.', src: '/file/public/Visite.mp4' },
  },
];

/**
 * The home article has no `data`, so its text is seen only through its own request.
 */
const dakar: Draft[] = [
  {
    type: 'home_article',
    content: {
      banner: place('teranga'),
      content: 'Bienvenue ! Lisez [notre guide]({origin}/pages/plain).',
    },
  },
  links('Avant votre arrivée, pensez à consulter ces pages', [
    'Le consulat',
    '{origin}/pages/plain',
  ]),
];

/**
 * The first widget of organization 13 gets 1300, the second 1301. Ids stay unique while an
 * organization has at most a hundred widgets.
 */
const numbered = (org: number, drafts: Draft[]) =>
  drafts.map((draft, i): Widget => ({ id: org * 100 + i, org, ...draft }));

export const WIDGETS = [...numbered(1, nivora), ...numbered(2, harbour), ...numbered(13, dakar)];
