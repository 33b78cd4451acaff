/**
 * Compares names as people list them: by the language's own order, "Group 2" before "Group 10", and
 * without regard to punctuation. Phones don't all know the collator's options for the last two.
 */
export function nameOrder(locale?: string): (one: string, other: string) => number {
  const { compare } = new Intl.Collator(locale);
  return (one, other) => compare(toComparable(one), toComparable(other));
}

const LONGEST_NUMBER = 20;

const toComparable = (name: string) =>
  name
    .replace(/\d+/g, (digits) => digits.replace(/^0+/, '').padStart(LONGEST_NUMBER, '0'))
    .replace(/[\p{P}\s]+/gu, '');
