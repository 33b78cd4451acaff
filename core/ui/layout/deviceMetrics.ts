import { Dimensions, Platform } from 'react-native';

const screen = () => Dimensions.get('screen');

/** An iPhone with a notch, whose keyboard and lower edge need more room. */
export function isPlatformIphoneX(): boolean {
  return Platform.OS === 'ios' && !Platform.isPad && !Platform.isTV && screen().height >= 812;
}

export const isBigDevice = () => screen().height >= 896;

export const isSmallDevice = () => screen().width < 375 && screen().height < 667;

/** How many items of that width stand side by side. */
export function getListColumnNumber(itemWidth: number): string {
  return String(Math.floor(screen().width / itemWidth));
}
