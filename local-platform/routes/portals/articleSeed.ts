/**
 * Builds the starting articles of four organizations as one flat list. They are written as nested
 * drafts in which only the title is required, so the shape of a tree can be read from the source.
 * treeOf then walks a tree, gives each draft its id, parent and default fields, and returns the
 * rows with a parent before its children. Each call of articleSeed makes new rows, though the
 * `more` objects are shared between calls.
 */
const DEFAULT = 1;
const FAQ = 2;
const FAQ_CATEGORY = 3;
const FAQ_QUESTION = 4;

export type Article = {
  id: number;
  org: number;
  /**
   * Absent on an organization's first article, which is how the routes recognize a root.
   */
  parent?: number;
  layout: number;
  title: string;
  content: string;
  author: string;
  /** In days. */
  age: number;
  /** Only the organization's managers may read it. */
  isRestricted?: boolean;
  /** Fields laid over its record. */
  more?: object;
};

/**
 * Nesting stands for `parent` here, and whatever else a draft leaves out is filled in by treeOf.
 */
type Draft = Partial<Article> & { title: string; children?: Draft[] };

/**
 * Stands in wherever a draft has no content. The article search reads it too, so its words find
 * all those articles.
 */
const FILLER = 'Ce que les membres du réseau auraient aimé savoir plus tôt.';

const titled = (titles: string[], layout = DEFAULT): Draft[] =>
  titles.map((title) => ({ title, layout }));

/**
 * The content is given explicitly so that it wins over FILLER. Called without questions it yields
 * no children, which lets the first category of the FAQ supply its own list.
 */
const category = (title: string, ...questions: string[]): Draft => ({
  title,
  layout: FAQ_CATEGORY,
  content: '',
  children: titled(questions, FAQ_QUESTION),
});

/**
 * Eleven articles on three levels. The name is repeated in the titles of the second level to tell
 * the cities apart there.
 */
const city = (name: string): Draft => ({
  title: `S’installer à ${name}`,
  children: [
    {
      title: `Les quartiers (${name})`,
      children: titled(['Le centre', 'Le bord de l’eau', 'Les hauteurs']),
    },
    {
      title: `Les premiers jours (${name})`,
      children: titled(['Ouvrir un compte', 'Trouver un médecin']),
    },
    ...titled([`Se déplacer (${name})`, `Faire ses courses (${name})`, `Sortir (${name})`]),
  ],
});

/**
 * Its children mix categories, a question outside any category and ordinary articles. The id is
 * fixed because a widget links to article 303, and `more` replaces the record's default banner,
 * column, stamps and files.
 */
const faq: Draft = {
  id: 303,
  title: 'Questions fréquentes',
  layout: FAQ,
  content:
    'Les réponses que nous donnons le plus souvent. Choisissez un thème, ou demandez dans [la sphère du logement]({origin}/sphere/logement) : il y a toujours **quelqu’un qui est passé par là**.',
  more: {
    banner: '/pictures/places/questions.png',
    column: 'Une réponse a changé ? Voyez les [horaires du consulat]({origin}/pages/plain).',
    stamps: [
      { id: 1, label: 'À jour', hexa_color: '#1B6E8C' },
      { id: 2, label: 'Familles', hexa_color: '#7A4FBF' },
    ],
    cloudfiles: [
      { file_name: 'Plan des quartiers.pdf', public_url: '/file/whole/Plan.pdf' },
      { file_name: 'Budget du premier mois.xlsx', public_url: '/file/parts/Budget.xlsx' },
    ],
  },
  children: [
    {
      ...category('Arriver'),
      id: 304,
      children: [
        {
          id: 305,
          title: 'Qui vient me chercher à l’aéroport ?',
          layout: FAQ_QUESTION,
          content: 'Un membre de votre communauté, si vous le demandez une semaine avant.',
        },
        ...titled(['Où dormir la première nuit ?', 'Quand arrivent mes cartons ?'], FAQ_QUESTION),
      ],
    },
    category('Se loger', 'Faut-il un garant ?', 'Meublé ou vide ?'),
    category('Santé', 'Quels vaccins prévoir ?'),
    { title: 'Faut-il échanger son permis de conduire en arrivant ?', layout: FAQ_QUESTION },
    { title: 'Dix mots pour le premier jour' },
    { title: 'Numéros utiles', more: { logo: '/pictures/spheres/numeros.png' } },
  ],
};

/** Sixty articles in four levels. */
const nivora: Draft = {
  id: 301,
  title: 'Le réseau Nivora',
  content: 'Tout ce qu’il faut savoir pour bien arriver.',
  children: [
    {
      id: 302,
      title: 'Préparer son départ',
      content:
        '## Trois mois avant\n\n- Passeports et visas\n- Préavis du logement\n\n## Une semaine avant\n\n- Relever les compteurs\n- Dire au revoir',
      children: titled([
        'Les papiers',
        'Les cartons',
        'Les animaux',
        'La voiture',
        'Les adieux',
        'Le jour même',
        'Le courrier',
      ]),
    },
    faq,
    ...['Porto', 'Québec', 'Saint-Louis'].map(city),
    {
      title: 'Bourses scolaires : dossiers, dates limites et recours',
      more: { logo: '/pictures/spheres/bourses.png' },
    },
    { title: 'Santé et assurances', more: { color: '#1B6E8C' } },
    { title: 'Travailler quand on suit son conjoint' },
    { title: 'Prendre sa retraite' },
    { id: 307, title: 'Notes des gestionnaires', isRestricted: true },
  ],
};

/**
 * The author set here holds for the two children as well, since treeOf reads it from the root.
 * With no ids of their own they become 2002 and 2003.
 */
const harbour: Draft = {
  id: 306,
  title: 'Find us',
  author: 'sam',
  content:
    'Old harbour, gate 3. The bell works if you hit it. Our friends wrote [about moving]({origin}/org/article/302).',
  children: titled(['House rules', 'First aid']),
};

/** Three hundred rows, and one branch more that comes when it is opened. */
const lisbon: Draft = {
  id: 308,
  title: 'Le carnet de la communauté',
  author: 'rosa',
  children: [
    {
      title: 'Les archives',
      children: [{ title: 'L’an dernier', children: titled(['Printemps', 'Été', 'Automne']) }],
    },
    ...titled(Array.from({ length: 297 }, (_, i) => `Fiche n° ${i + 1}`)),
  ],
};

const dakar: Draft = {
  title: 'Teranga',
  author: 'emil',
  content: 'Tout commence par [une visite]({origin}/pages/plain).',
};

/** An organization's articles hang under its first one. Those without an id count up from its number. */
function treeOf(org: number, root: Draft): Article[] {
  // Counts drafts with a fixed id too, so numbers are skipped: under 301 and 302, the first child
  // of 302 is the third draft and gets 1003. Ids of different organizations stay apart while a
  // tree has fewer than a thousand drafts.
  let count = 0;
  // Takes `children` out of the draft so that they don't end up in the row.
  const flatten = ({ children = [], ...draft }: Draft, parent?: number): Article[] => {
    count += 1;
    const id = draft.id ?? org * 1000 + count;
    const author = root.author ?? 'lea';
    // The age follows from the id, which spreads the dates over fifty days: 302 is 2 days old,
    // 1003 is 3.
    const article = { id, org, parent, layout: DEFAULT, content: FILLER, author, age: id % 50 };
    // The draft is spread last, so what it sets wins over the defaults. Its children get the id
    // just chosen as their parent.
    return [{ ...article, ...draft }, ...children.flatMap((child) => flatten(child, id))];
  };
  return flatten(root);
}

export const articleSeed = () => [
  ...treeOf(1, nivora),
  ...treeOf(2, harbour),
  ...treeOf(11, lisbon),
  ...treeOf(13, dakar),
];
