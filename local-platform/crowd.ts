const FIRST_NAMES =
  `Adèle Bastien Chloé Driss Élise Farid Gaëlle Hadrien Iris Jonas Kenza Loïc Maëlle
  Nils Océane Pablo Roxane`.split(/\s+/);
const LAST_NAMES = ['Aubert', 'Benali', 'de la Tour-Saint-Maurice'];

const toLogin = (name: string) =>
  name
    .normalize('NFD')
    .replace(/[^a-z]/gi, '')
    .toLowerCase();

/** People who only fill the lists: with them one sphere has 60 members. One has told no name. */
export const CROWD = LAST_NAMES.flatMap((lastname, row) =>
  FIRST_NAMES.map((firstname, column) => ({
    login: `${toLogin(firstname)}.${toLogin(lastname)[0]}`,
    firstname,
    lastname: row === 0 && column === 1 ? '' : lastname,
  })),
);
