import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { useLoad } from '../../../store/useLoad';
import { COLOR_WHITE_DEFAULT, SPACING_S } from '../../../theme/theme';
import { EmptyComponent } from '../../../ui/EmptyComponent';
import { PulledPage } from '../../../ui/layout/PulledPage';
import { useOrgColor } from '../../useOrgColor';
import { treeLoad } from '../requests';
import { AnimatedTree } from './AnimatedTree';
import { buildArticlesTree } from './buildArticlesTree';
import { useArticleTree } from './useArticleTree';

/** The tree of an organization's articles. */
export function Articles({ orgId }: { orgId: number }) {
  const { t } = useTranslationContext();
  const color = useOrgColor(orgId);
  const { articles, handlers, reload } = useArticleTree(orgId);
  const { failure } = useLoad(treeLoad(orgId));
  const tree = buildArticlesTree(articles);
  return (
    <PulledPage testID="articles" color={color} onPull={reload}>
      <View style={styles.tree}>
        <AnimatedTree tree={tree} handlers={handlers} />
      </View>
      {(tree.length === 0 || failure) && (
        <EmptyComponent
          load={treeLoad(orgId)}
          icon="article"
          message={t('articles-empty')}
          onRetry={reload}
        />
      )}
    </PulledPage>
  );
}

const styles = StyleSheet.create({
  tree: { paddingLeft: SPACING_S, backgroundColor: COLOR_WHITE_DEFAULT },
});
