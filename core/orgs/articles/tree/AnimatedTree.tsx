import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '../../../store/useLoad';
import { isEqual } from '../../../tables/entityTable';
import { COLOR_GREY_MEDIUM } from '../../../theme/theme';
import { AnimatedAccordion } from '../../../ui/accordion/AnimatedAccordion';
import { TreeBar } from '../../../ui/accordion/TreeBar';
import { OFFSET_WIDTH } from '../../../ui/accordion/treeParts';
import { Separator } from '../../../ui/layout/Separator';
import { childrenLoad } from '../requests';
import type { ArticleTreeNode } from './buildArticlesTree';

export type TreeHandlers = {
  /** A press on an article's title. */
  onChevronPress: (id: number) => void;
  onOpenPress: (id: number) => void;
  onClosePress: (id: number) => void;
};

type NodeProps = { node: ArticleTreeNode; handlers: TreeHandlers };

const CLOSED_AND_OPEN: [string, string] = ['0rad', `${Math.PI / 2}rad`];

/** One level of the tree, with all below it. */
export function AnimatedTree({
  tree,
  handlers,
}: {
  tree: ArticleTreeNode[];
  handlers: TreeHandlers;
}) {
  return tree.map((node) => <Row key={`article-${node.id}`} node={node} handlers={handlers} />);
}

/** The nodes are built anew with each answer: a row is drawn again only when its own differs. */
const Row = memo(
  function Row(props: NodeProps) {
    return (
      <View testID={`article ${props.node.id}`}>
        {props.node.children ? <AnimatedItem {...props} /> : <Leaf {...props} />}
      </View>
    );
  },
  (before, now) => before.handlers === now.handlers && isEqual(before.node, now.node),
);

function AnimatedItem({
  node: { id, title, icon, openAtStartup, children = [] },
  handlers,
}: NodeProps) {
  const { isRunning } = useLoad(childrenLoad(id));
  return (
    <AnimatedAccordion
      label={title}
      options={{
        mode: 'tree',
        startRange: 0,
        verticalAnimation: 'top',
        arrowAngleRange: CLOSED_AND_OPEN,
        openAtStartup,
        tree: {
          labelIcon: icon,
          isLoading: isRunning,
          onChevronPress: () => handlers.onChevronPress(id),
          onOpenPress: () => handlers.onOpenPress(id),
          onClosePress: () => handlers.onClosePress(id),
        },
      }}
    >
      <View style={styles.level}>
        <AnimatedTree tree={children} handlers={handlers} />
      </View>
    </AnimatedAccordion>
  );
}

function Leaf({ node: { id, title, logo, icon, color }, handlers }: NodeProps) {
  return (
    <>
      <TreeBar
        title={title}
        logo={logo}
        icon={icon}
        color={color}
        withWidthOffset
        withCaretMarginOffset
        onPress={() => handlers.onChevronPress(id)}
      />
      <Separator color={COLOR_GREY_MEDIUM} />
    </>
  );
}

const styles = StyleSheet.create({ level: { paddingLeft: OFFSET_WIDTH } });
