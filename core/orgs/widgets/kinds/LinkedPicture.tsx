import type { ReactNode } from 'react';
import { MaybeTouchable } from '../../../ui/buttons/MaybeTouchable';
import { useOpenLink } from '../../../ui/links/useOpenLink';

type Props = { link?: string; orgId: number; activeOpacity: number; children: ReactNode };

/** A picture that may lead somewhere. Its address is all that a screen reader can say of it. */
export function LinkedPicture({ link, orgId, ...picture }: Props) {
  const openLink = useOpenLink();
  return (
    <MaybeTouchable
      {...picture}
      accessibilityRole="link"
      aria-label={link}
      onPress={link ? () => openLink(link, { orgId }) : undefined}
    />
  );
}
