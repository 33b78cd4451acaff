import { StyleSheet } from 'react-native';
import { NativeConfig } from '../config/nativeConfig';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  COLOR_WHITE_TRANSPARENT,
} from './colors';

export * from './colors';

export const SPACING_XXS = 3;
export const SPACING_XS = 5;
export const SPACING_INNER_TRUNE = 7;
export const SPACING_S = 10;
export const SPACING_M = 15;
export const SPACING_L = 20;
export const SPACING_XL = 30;
export const SPACING_XXL = 50;

export const DEFAULT_FONT = NativeConfig.DEFAULT_FONT || 'Roboto-Medium';
export const FONT_REGULAR = NativeConfig.DEFAULT_REGULAR || 'Roboto-Regular';
export const FONT_BOLD = NativeConfig.FONT_BOLD || 'Roboto-Bold';
export const FONT_ITALIC = NativeConfig.FONT_ITALIC || 'Roboto-Italic';
export const BASE_FONT_SIZE = Number.parseInt(NativeConfig.BASE_FONT_SIZE, 10) || 15;

export const DEFAULT_TEXT_COLOR = COLOR_BLACK_DEFAULT;

export function shadow(shadowColor = COLOR_GREY_NIGHT, shadowRadius = 10, shadowOpacity = 0.5) {
  return { shadowColor, shadowOpacity, shadowRadius, shadowOffset: { width: 1, height: 2 } };
}

export const baseStyles = StyleSheet.create({
  mh_xxs: { marginHorizontal: 3 },
  mh_xs: { marginHorizontal: 5 },
  mh_s: { marginHorizontal: 10 },
  mh_m: { marginHorizontal: 15 },
  mh_l: { marginHorizontal: 20 },
  // The two smallest vertical margins stand the other way round; screens are laid out on it.
  mv_xxs: { marginVertical: 5 },
  mv_xs: { marginVertical: 3 },
  mv_s: { marginVertical: 10 },
  mv_m: { marginVertical: 15 },
  mv_l: { marginVertical: 20 },
  ph_xxs: { paddingHorizontal: 3 },
  ph_xs: { paddingHorizontal: 5 },
  ph_s: { paddingHorizontal: 10 },
  ph_m: { paddingHorizontal: 15 },
  ph_l: { paddingHorizontal: 20 },
  pv_xxs: { paddingVertical: 3 },
  pv_xs: { paddingVertical: 5 },
  pv_s: { paddingVertical: 10 },
  pv_m: { paddingVertical: 15 },
  pv_l: { paddingVertical: 20 },
  flex1: { flex: 1 },
  flex0: { flex: 0 },
  self_end: { alignSelf: 'flex-end' },
  self_start: { alignSelf: 'flex-start' },
  self_center: { alignSelf: 'center' },
  self_stretch: { alignSelf: 'stretch' },
  items_center: { alignItems: 'center' },
  items_stretch: { alignItems: 'stretch' },
  items_end: { alignItems: 'flex-end' },
  items_start: { alignItems: 'flex-start' },
  bg_transparent: { backgroundColor: COLOR_WHITE_TRANSPARENT },
  bg_white: { backgroundColor: COLOR_WHITE_DEFAULT },
  hidden: { opacity: 0 },
});
