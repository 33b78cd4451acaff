/*
 * Shows one article out of the store, with its banner, its ancestors and its body, and keeps it
 * loaded while the page is open. The route gives the id, the store gives the record, and
 * `useArticleLoading` gives the function that both a pull and a retry call. Until the record is
 * there, an empty state that follows the article's load takes the body's place.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '../../../store/hooks';
import { getOwner } from '../../../tables/articles';
import { COLOR_BLACK_DEFAULT, COLOR_WHITE_DEFAULT } from '../../../theme/theme';
import { EmptyComponent } from '../../../ui/EmptyComponent';
import { PulledPage } from '../../../ui/layout/PulledPage';
import { Banner } from '../../../ui/media/Banner';
import type { ScreenProps } from '../../../ui/routes/useClosing';
import { type ArticleRouteParams, openArticle } from '../../openArticle';
import { articleLoad } from '../requests';
import { getArticleByIdSelector, getParentsFromArticleSelector } from '../selectors';
import { ArticleLayout } from './ArticleLayout';
import { Breadcrumb } from './Breadcrumb';
import { useArticleLoading } from './useArticleLoading';
import { useTreeOnTabPress } from './useLeavingArticle';

/** One article's page, in its portal or over any other screen. */
export function Article({ route }: ScreenProps<ArticleRouteParams>) {
  const { articleId, type, orgId: namedOrgId } = route.params;
  const navigation = useNavigation();
  const article = useAppSelector((state) => getArticleByIdSelector(state, articleId));
  // Stays undefined as long as the route names no organization and the article hasn't come.
  const orgId = namedOrgId ?? getOwner(article);
  // The ancestors are sought among this organization's articles, so the trail may grow once
  // `orgId` is known.
  const parents = useAppSelector(
    (state) => getParentsFromArticleSelector(state, orgId, articleId),
    shallowEqual,
  );
  const load = useArticleLoading(articleId);
  useTreeOnTabPress();

  // A link doesn't name the organization, and the header takes its colour from the route.
  useEffect(() => {
    // Setting the parameter makes both ids equal, so the effect's next run does nothing. It does
    // nothing either while both are undefined.
    if (orgId !== namedOrgId) navigation.setParams({ orgId } as never);
  }, [orgId, namedOrgId, navigation]);

  // Passes the organization on, so that the next page needn't wait for its article to learn it.
  const open = (id: number) => openArticle(navigation, { articleId: id, type, orgId });

  // Without the record there is no trail either, since the way up starts at the article itself.
  return (
    <PulledPage testID="article" color={COLOR_BLACK_DEFAULT} onPull={load} style={styles.page}>
      {!!article?.banner && <Banner uri={article.banner} />}
      {parents.length > 0 && <Breadcrumb articleFamily={parents} onOpen={open} />}
      {article ? (
        <ArticleLayout article={article} orgId={orgId} onOpen={open} />
      ) : (
        <EmptyComponent load={articleLoad(articleId)} onRetry={load} />
      )}
    </PulledPage>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: COLOR_WHITE_DEFAULT } });
