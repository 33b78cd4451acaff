import type { SphereEntity } from '../tables/spheres';

/** The user's own profile in the sphere. */
type Rights = { 'sphere-admin'?: unknown; 'sphere-publisher'?: unknown } | null | undefined;
type Options = SphereEntity['options'];

export function userCanWriteNewMessage(rights: Rights, options: Options, inStaff?: boolean) {
  return Boolean(
    !options?.RESTRICTED?.enabled ||
      inStaff ||
      rights?.['sphere-admin'] ||
      rights?.['sphere-publisher'] ||
      options.SHOW_WRITE_TRUNE_TEXTAREA?.enabled,
  );
}

export function userCanWriteNewComment(rights: Rights, options: Options, inStaff?: boolean) {
  return Boolean(!options?.RESTRICTED_STAFF?.enabled || inStaff || rights?.['sphere-admin']);
}
