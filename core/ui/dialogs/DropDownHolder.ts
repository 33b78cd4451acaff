import { COLOR_WHITE_DEFAULT } from '../../theme/theme';

export type Banner = {
  message: string;
  description: string;
  backgroundColor: string;
  textColor?: string;
  position: 'top' | 'bottom';
  /** In milliseconds; the host's own without. */
  duration?: number;
};

export type DropDown = { show: (banner: Banner) => void };

let host: DropDown | null = null;

function show(message: string, backgroundColor: string, more: Partial<Banner> = {}) {
  return host?.show({ message, description: '', backgroundColor, position: 'top', ...more });
}

/** Raises the app's banners from anywhere. Without a host on the screen nothing is shown. */
export const DropDownHolder = {
  setDropDown(dropDown: DropDown | null) {
    host = dropDown;
  },
  getDropDown: () => host,
  showErrorMessage: (message = '', description = '', duration = 7000) =>
    show(message, '#FF3333', { description, duration }),
  showSuccessMessage: (message = '', description = '') => show(message, '#5bb75b', { description }),
  showCustomDropDown: (
    message = '',
    backgroundColor = '#85828f',
    position: Banner['position'] = 'top',
  ) => show(message, backgroundColor, { position }),
  /** White on a dark veil, for confirmations that belong to no colour. */
  showNeutralMessage: (message: string, duration?: number) =>
    show(message, 'rgba(0, 0, 0, 0.8)', { textColor: COLOR_WHITE_DEFAULT, duration }),
};
