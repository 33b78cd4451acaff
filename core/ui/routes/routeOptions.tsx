import type {
  NativeStackHeaderProps,
  NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { Platform } from 'react-native';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_NIGHT } from '../../theme/theme';
import type { BaseContentHeaderProps } from '../headers/BaseContentHeader';
import { BaseHeader } from '../headers/BaseHeader';
import { ChatHeader } from '../headers/ChatHeader';
import { HeaderLeft } from '../headers/HeaderLeft';
import { HomeHeader } from '../headers/HomeHeader';

type Options = NativeStackNavigationOptions;

/** How a route comes onto the screen. */
export const card: Options = {};
/** For rows that are swiped to the right: from iOS 26 on, that leads back from anywhere on a screen. */
export const backFromEdgeOnly: Options = { fullScreenGestureEnabled: false };
export const modal: Options = {
  presentation: 'modal',
  animation: Platform.OS === 'android' ? 'fade_from_bottom' : 'default',
};
export const fullScreenModal: Options = { ...modal, presentation: 'fullScreenModal' };
export const viewer: Options = { presentation: 'modal' };
/** The screen beneath stays visible; the dialog draws its own backdrop. */
export const dialog: Options = {
  presentation: 'transparentModal',
  animation: 'fade',
  contentStyle: { backgroundColor: 'transparent' },
};
export const quickDialog: Options = { ...dialog, animationDuration: 50 };

type HeaderProps = BaseContentHeaderProps & Pick<NativeStackHeaderProps, 'route'>;

export function header(
  Header: ComponentType<HeaderProps>,
  props?: Partial<BaseContentHeaderProps>,
) {
  const draw = ({ options, route }: NativeStackHeaderProps) => (
    <Header {...props} options={options as BaseContentHeaderProps['options']} route={route} />
  );
  return { headerShown: true, header: draw } satisfies Options;
}

export const baseHeader = header(BaseHeader, { hideSeparator: true });
export const compactBaseHeader = header(BaseHeader, { hideSeparator: true, compact: true });
export const questionHeader = header(BaseHeader, {
  hideSeparator: true,
  compact: true,
  wrapsTitle: true,
});
export const homeHeader = header(HomeHeader);
export const chatHeader = header(ChatHeader);
export const compactHomeHeader = header(HomeHeader, { compact: true });

function leftControl(icon: 'chevron-left' | 'close', color: string, size?: number): Options {
  return { headerLeft: () => <HeaderLeft icon={icon} iconColor={color} iconSize={size} /> };
}

export const back = leftControl('chevron-left', COLOR_BLACK_DEFAULT);
export const greyBack = leftControl('chevron-left', COLOR_GREY_NIGHT);
export const closeCross = leftControl('close', COLOR_GREY_NIGHT, 16);
