/*
 * Draws a single picture, pressable if it has a link, and nothing without a source.
 */
import { Banner } from '../../../ui/media/Banner';
import type { WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';
import { LinkedPicture } from './LinkedPicture';

type ImageWidgetData = { src?: string; link?: string; layout?: string };

/**
 * Translates the layout's name into the banner's mode; a missing or unlisted layout isn't found
 * here and becomes 'crop'.
 */
const WHEN_NARROW = new Map<string | undefined, 'enlarge' | 'centre'>([
  ['full-width', 'enlarge'],
  ['centered', 'centre'],
]);

export function WidgetImage({ data: { src, link, layout }, orgId }: WidgetProps<ImageWidgetData>) {
  if (!src) return null;
  return (
    <WidgetContainer>
      <LinkedPicture link={link} orgId={orgId} activeOpacity={0.5}>
        <Banner uri={src} whenNarrow={WHEN_NARROW.get(layout) ?? 'crop'} />
      </LinkedPicture>
    </WidgetContainer>
  );
}
