import { useOpenLink } from '../../ui/links/useOpenLink';
import { PreviewRow } from './PreviewRow';
import { useLinkPreview } from './useLinkPreview';

type Props = { url: string; externalId: string; isMinimallyVisible: boolean };

/** The preview of a web page: an empty frame until the page answers, nothing if it has none. */
export function LinkCard({ url, externalId, isMinimallyVisible }: Props) {
  const openLink = useOpenLink();
  const preview = useLinkPreview(url, isMinimallyVisible);
  if (preview === null) return null;
  return (
    <PreviewRow
      title={preview?.title}
      description={preview?.description}
      picture={preview?.image ? { uri: preview.image } : undefined}
      label={url}
      onPress={() => openLink(url, { externalId })}
    />
  );
}
