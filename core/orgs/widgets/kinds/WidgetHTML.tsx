/*
 * Draws two kinds of text widget, one of them with an optional banner on top. Both hand their text
 * to Body, which renders it as Markdown with the owner's colour and organization.
 */
import { StyleSheet, View } from 'react-native';
import { MarkdownWithErrorBoundary } from '../../../text/Markdown';
import { SPACING_M } from '../../../theme/theme';
import { Banner } from '../../../ui/media/Banner';
import type { WidgetOwner, WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';

type HtmlWidgetData = { content?: string; content_html?: string };
type HomeArticleWidgetData = { banner?: string; content?: string };

/**
 * The HTML field is preferred; with || an empty one gives way to content as well.
 */
export function WidgetHTML({ data, ...owner }: WidgetProps<HtmlWidgetData>) {
  return (
    <WidgetContainer>
      <Body {...owner} text={data.content_html || data.content} />
    </WidgetContainer>
  );
}

export function WidgetHomeArticle({ data, ...owner }: WidgetProps<HomeArticleWidgetData>) {
  return (
    <WidgetContainer>
      {!!data.banner && <Banner uri={data.banner} />}
      <Body {...owner} text={data.content} />
    </WidgetContainer>
  );
}

/**
 * Without a text it draws nothing at all, so no padded gap is left below a banner.
 */
function Body({ text, color, orgId }: WidgetOwner & { text?: string }) {
  if (!text) return null;
  return (
    <View style={styles.body}>
      <MarkdownWithErrorBoundary string={text} color={color} orgId={orgId} />
    </View>
  );
}

const styles = StyleSheet.create({ body: { padding: SPACING_M } });
