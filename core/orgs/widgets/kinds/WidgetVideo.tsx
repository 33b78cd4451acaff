/*
 * Draws a video between an optional title and an optional description. The player gets the source
 * and the waitsForPress flag just as the widget received them.
 */
import { StyleSheet } from 'react-native';
import { FONT_REGULAR, SPACING_M, SPACING_S } from '../../../theme/theme';
import { KvText } from '../../../ui/KvText';
import { ExternalVideoPlayer } from '../../../ui/media/ExternalVideoPlayer';
import { textStyles } from '../../../ui/styles/textStyles';
import type { WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';

type VideoWidgetData = { title?: string; description?: string; src?: string };

export function WidgetVideo({ data, waitsForPress }: WidgetProps<VideoWidgetData>) {
  const { title, description, src } = data;
  // The source decides about the whole widget: without it, the title and description aren't shown
  // either. Each of those two may be missing or empty on its own, and then leaves no padded line
  // behind.
  if (!src) return null;
  return (
    <WidgetContainer>
      {!!title && (
        <KvText role="heading" style={[textStyles.h1, textStyles.center, styles.text]}>
          {title}
        </KvText>
      )}
      <ExternalVideoPlayer uri={src} waitsForPress={waitsForPress} />
      {!!description && <KvText style={[styles.text, styles.description]}>{description}</KvText>}
    </WidgetContainer>
  );
}

const styles = StyleSheet.create({
  text: { paddingVertical: SPACING_S, paddingHorizontal: SPACING_M },
  description: { fontFamily: FONT_REGULAR, fontSize: 15 },
});
