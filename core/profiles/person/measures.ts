import { isPlatformIphoneX } from '../../ui/layout/deviceMetrics';

/** The head of the profile is larger on a tall iPhone. */
export const HEAD = isPlatformIphoneX()
  ? { band: 132, top: 65, picture: 120, talkButton: 45, talkIcon: 25 }
  : { band: 85, top: 40, picture: 90, talkButton: 40, talkIcon: 23 };
