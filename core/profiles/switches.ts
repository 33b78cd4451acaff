import { ProfileItemType } from '../tables/profileItems';

export const isSwitch = (type?: string) =>
  type === ProfileItemType.YN || type === ProfileItemType.CHECKBOX;

/** The platform keeps a switch as text, or as it was sent. */
export const isOn = (value: unknown) => ['1', 'true'].includes(String(value));
