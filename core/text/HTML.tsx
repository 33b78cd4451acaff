import { use } from 'react';
import {
  Pressable,
  ScrollView,
  StyleSheet,
  type TextProps,
  View,
  type ViewProps,
} from 'react-native';
import { COLOR_BLUE_DEFAULT, COLOR_GREY_BG, COLOR_GREY_DARK } from '../theme/theme';
import { LongPressContext, PressContext } from '../ui/buttons/pressContexts';
import { Touchable } from '../ui/buttons/Touchable';
import { KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';
import { isJiraUrl } from '../ui/links/outsideLinks';
import { Frame } from './Frame';
import { Picture } from './Picture';
import type { RichEmbed, RichLink, RichNode, RichRun } from './richText';

type Drawing = {
  onUrlPress: (link: RichLink) => void;
  onUrlLongPress: (link: RichLink) => void;
  defaultTextProps?: TextProps;
};

/** A table with more columns than fit, also into a comment, scrolls sideways. */
const COLUMN_WIDTH = 80;
const FITTING_COLUMNS = 3;

/** Draws a converted text. Whatever its styles say, it stays within its own box. */
export function HTML({ nodes, ...drawing }: Drawing & { nodes: RichNode[] }) {
  return <View style={styles.box}>{drawAll(nodes, drawing)}</View>;
}

const drawAll = (nodes: RichNode[], drawing: Drawing) =>
  nodes.map((node, place) => draw(node, place, drawing));

function draw(node: RichNode, key: number, drawing: Drawing) {
  switch (node.kind) {
    case 'text':
      return drawRun(node, key, drawing, drawing.defaultTextProps);
    case 'block':
      return node.link ? (
        <Touchable key={key} style={node.style} {...linkProps(node.link, drawing)}>
          {drawAll(node.children, drawing)}
        </Touchable>
      ) : (
        <View key={key} style={node.style}>
          {drawAll(node.children, node.isHeading ? inHeading(drawing) : drawing)}
        </View>
      );
    case 'table': {
      const rows = drawAll(node.children, drawing);
      return node.columns > FITTING_COLUMNS ? (
        <ScrollView key={key} horizontal style={node.style} contentContainerStyle={styles.grows}>
          <WideRows style={[styles.grows, { width: node.columns * COLUMN_WIDTH }]}>{rows}</WideRows>
        </ScrollView>
      ) : (
        <View key={key} style={node.style}>
          {rows}
        </View>
      );
    }
    case 'img': {
      const { src = '', width, height, alt } = node.attributes;
      return <Picture key={`${key} ${src}`} source={src} {...{ width, height, alt }} />;
    }
    case 'iframe': {
      const { src = '', height } = node.attributes;
      return <Frame key={`${key} ${src}`} source={src} height={height} />;
    }
    case 'progress':
      return <Progress key={key} attributes={node.attributes} />;
  }
}

/** Phones wouldn't scroll them if the post or comment around them took the finger. */
const WideRows = (props: ViewProps) => (
  <Pressable
    accessible={false}
    tabIndex={-1}
    onPress={use(PressContext)}
    onLongPress={use(LongPressContext)}
    {...props}
  />
);

/** Screen readers look for a heading's role at the text itself. */
const inHeading = (drawing: Drawing): Drawing => ({
  ...drawing,
  defaultTextProps: { ...drawing.defaultTextProps, role: 'heading' },
});

function drawRun(run: RichRun, key: number, drawing: Drawing, props?: TextProps) {
  const { style, link, children } = run;
  const isIssue = isJiraUrl(link?.href ?? '');
  return (
    <KvText
      key={key}
      {...props}
      {...(link && linkProps(link, drawing))}
      style={[style, props?.style]}
    >
      {isIssue && <KvIcon name="jira" size={16} color={String(style.color)} />}
      {isIssue && '\u00a0'}
      {children.map((child, place) =>
        typeof child === 'string' ? child : drawRun(child, place, drawing),
      )}
    </KvText>
  );
}

const linkProps = (link: RichLink, { onUrlPress, onUrlLongPress }: Drawing) =>
  ({
    accessibilityRole: 'link',
    onPress: () => onUrlPress(link),
    onLongPress: () => onUrlLongPress(link),
  }) as const;

function Progress({ attributes: { value = '0', max = '1' } }: Pick<RichEmbed, 'attributes'>) {
  const percent = Math.min(Math.max((100 * Number(value)) / Number(max) || 0, 0), 100);
  return (
    <View role="progressbar" aria-valuenow={percent} style={styles.bar}>
      <View style={[styles.filled, { width: `${percent}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  grows: { flexGrow: 1 },
  bar: {
    height: 10,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 5,
    borderColor: COLOR_GREY_DARK,
    backgroundColor: COLOR_GREY_BG,
  },
  filled: { flex: 1, backgroundColor: COLOR_BLUE_DEFAULT },
});
