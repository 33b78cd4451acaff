import { View } from 'react-native';

export const Size = {
  XXXL: 'xxxl',
  XXL: 'xxl',
  XL: 'xl',
  L: 'l',
  M: 'm',
  S: 's',
  XS: 'xs',
  XXS: 'xxs',
} as const;

export type Size = (typeof Size)[keyof typeof Size];

const SIDES: Record<Size, number> = {
  xxxl: 30,
  xxl: 24,
  xl: 18,
  l: 12,
  m: 6,
  s: 4.5,
  xs: 3,
  xxs: 1.5,
};

/** The side of that size in points. */
export function sizer(size?: Size): number {
  if (size === undefined) return 0;
  if (!Object.hasOwn(SIDES, size)) throw new Error('Unexpected size for Spacer component');
  return SIDES[size];
}

/** An empty square: room in a row and in a column alike. */
export function Spacer({ size = Size.M }: { size?: Size }) {
  const side = sizer(size);
  return <View style={{ width: side, height: side }} />;
}
