import { encodeComponent } from '../api/apiPath';
import type { MiniProfile } from '../tables/profiles';

// People type these themselves: nothing of theirs may become a service code or a mail's header.
const mail = (value: string) => {
  const address = value.replace(/\?.*/s, '').trim();
  return address && `mailto:${encodeComponent(address).replaceAll('%40', '@')}`;
};
const call = (value: string) => {
  const digits = value.replace(/\D/g, '');
  return digits && `tel:${value.trim().startsWith('+') ? '+' : ''}${digits}`;
};

const FIELDS = [
  { field: 'email', icon: 'invitation', link: mail },
  { field: 'mobilphone', icon: 'mobile', link: call },
  { field: 'phone', icon: 'phone', link: call },
  { field: 'address', icon: 'maps' },
  { field: 'city', icon: 'location' },
  { field: 'industry', icon: 'briefcase' },
];

/** `address` is what a press opens. */
export type ContactDetail = { field: string; icon: string; value: string; address?: string };

/** What a person shows of their enhanced profile. */
export function getContactDetails({ improved, profile_detail_show }: MiniProfile): ContactDetail[] {
  if (!profile_detail_show || !improved || Array.isArray(improved)) return [];
  return FIELDS.flatMap(({ field, icon, link }) => {
    const value = String(improved[field] ?? '');
    return value ? [{ field, icon, value, address: link?.(value) || undefined }] : [];
  });
}
