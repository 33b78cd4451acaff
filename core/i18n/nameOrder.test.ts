import { nameOrder } from './nameOrder';

test.each([
  ['fr', ['Beta 2', 'beta 10', 'Beta 10', 'Zeta']],
  ['fr', ['cote', 'coté', 'côte', 'côté', 'coter']],
  ['fr', ['Eau', 'Écluse', 'Effort', 'Œuvres', 'Office', 'Zone']],
  ['de', ['Ärzte', 'Arztpraxis', 'Straße 7', 'Strasse 007b', 'Straße 12']],
  ['en', ['"Alpha"', '(Beta)', 'co-op', 'Coop 2', 'co.op 3', '...Delta']],
  ['en', ['1st floor', '2nd floor', '10th floor', '99999999999999999999', 'Annex']],
])('in "%s", %j stand in this order', (locale, names) => {
  const order = nameOrder(locale);
  expect([...names].reverse().sort(order)).toEqual(names);
  // What the full collator of this machine makes of it.
  const { compare } = new Intl.Collator(locale, { numeric: true, ignorePunctuation: true });
  expect([...names].reverse().sort(compare)).toEqual(names);
});
