import { isEnabled, Settings, type SphereOptions } from './options';

/** Who may read a new post, as `choice_write` says it. */
export const LABELS = { public: 1, staff: 2, private: 3 } as const;
export type TrunePrivacy = keyof typeof LABELS;

const ICONS = {
  public: { icon: 'members', size: 23 },
  staff: { icon: 'staff', size: 20 },
  private: { icon: 'lock', size: 27 },
} as const;

/** The levels that the user may choose, widest first. None while the options are unknown. */
export function getPrivacies(
  options: SphereOptions = {},
  inStaff = false,
  writeAccess = false,
): Partial<typeof ICONS> {
  if (Object.keys(options).length === 0) return {};
  const isRestricted = isEnabled(options, Settings.RESTRICTED);
  const mayWriteInPrivate = !options.WRITE_IN_PRIVATE || options.WRITE_IN_PRIVATE.enabled;
  return {
    ...((!isRestricted || inStaff || writeAccess) && { public: ICONS.public }),
    ...(isRestricted && { staff: ICONS.staff }),
    ...(mayWriteInPrivate && { private: ICONS.private }),
  };
}
