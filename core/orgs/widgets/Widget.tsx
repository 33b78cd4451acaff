import { type ComponentType, memo } from 'react';
import { WidgetSphereDirectory } from './directory/WidgetSphereDirectory';
import { WidgetEvent } from './kinds/WidgetEvent';
import { WidgetHomeArticle, WidgetHTML } from './kinds/WidgetHTML';
import { WidgetImage } from './kinds/WidgetImage';
import { WidgetImageCarousel } from './kinds/WidgetImageCarousel';
import { WidgetLinks } from './kinds/WidgetLinks';
import { WidgetVideo } from './kinds/WidgetVideo';
import { type WidgetProps, WidgetType } from './types';

const KINDS = new Map<string, ComponentType<WidgetProps<never>>>([
  [WidgetType.HOME_ARTICLE, WidgetHomeArticle],
  [WidgetType.SPHERE_DIRECTORY, WidgetSphereDirectory],
  [WidgetType.MARKDOWN, WidgetHTML],
  [WidgetType.HTML, WidgetHTML],
  [WidgetType.LINKS, WidgetLinks],
  [WidgetType.IMG, WidgetImage],
  [WidgetType.VIDEO, WidgetVideo],
  [WidgetType.EVENT, WidgetEvent],
  [WidgetType.IMAGE_CAROUSEL, WidgetImageCarousel],
]);

/** The platform says "nothing" in many ways, a text of two quotes among them. */
const hasContent = (data: unknown) =>
  typeof data === 'object' && !!data && Object.keys(data).length > 0;

/** A widget of a kind that the app doesn't show, or without content, takes no room. */
export const Widget = memo(function Widget({
  type,
  data,
  ...owner
}: WidgetProps<unknown> & { type: string }) {
  const Kind = KINDS.get(type);
  return Kind && hasContent(data) ? <Kind {...owner} data={data as never} /> : null;
});
