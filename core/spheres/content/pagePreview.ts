import { isDomElement, type NodeWithChildren } from '@native-html/transient-render-engine';
import { parseHtml } from '../../text/htmlEngine';
import { textOf } from '../../text/plainText';
import { isWebPage } from '../../ui/links/webAddress';

export type PagePreview = { title: string; description: string; image?: string };

/**
 * Parsing a whole page would hold up the scroll: only these tags say something. One that is never
 * closed matches too, or the page would be read again from each opening inside it.
 */
const TELLING_TAGS =
  /<(?:meta|img)\s(?:[^<>=]+|=\s*"[^"]*"|=\s*'[^']*'|=)*>?|<title[^<>]*>[^<]*<\/title>/gi;
const MOST_TAGS = 200;

/** What a web page says of itself. One without a title and a description has no preview. */
export function extractPreview(html: string, address: string): PagePreview | null {
  const closed = (html.match(TELLING_TAGS) ?? []).filter((tag) => tag.endsWith('>'));
  const tags = closed.slice(0, MOST_TAGS).join('');
  const [body] = parseHtml(tags).children as NodeWithChildren[];
  const elements = body?.children.filter(isDomElement) ?? [];
  const first = (tag: string) => elements.find(({ name }) => name === tag);
  const meta = (...keys: string[]) =>
    keys
      .map((key) =>
        elements.find(({ attribs }) => (attribs.property ?? attribs.name)?.toLowerCase() === key),
      )
      .map((element) => element?.attribs.content?.trim())
      .find(Boolean);

  const titleTag = first('title');
  const title = meta('og:title', 'twitter:title') ?? (titleTag ? textOf(titleTag).trim() : '');
  const description = meta('og:description', 'twitter:description', 'description') ?? '';
  const image = meta('og:image', 'twitter:image') ?? first('img')?.attribs.src;
  if (!title && !description) return null;
  return {
    title: title.replace(/\s+/g, ' '),
    description: description.replace(/\s+/g, ' '),
    image: image && resolve(image, address),
  };
}

function resolve(picture: string, page: string): string | undefined {
  try {
    const { href } = new URL(picture, page);
    return isWebPage(href) ? href : undefined;
  } catch {
    return undefined;
  }
}
