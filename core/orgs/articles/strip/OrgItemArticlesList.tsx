import { type ReactNode, useCallback, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../../store/hooks';
import { useLoad } from '../../../store/useLoad';
import { FONT_BOLD, SPACING_M, SPACING_S } from '../../../theme/theme';
import { DelayComponent } from '../../../ui/DelayComponent';
import { useApiEffect } from '../../../ui/hooks/useApiEffect';
import { KvText } from '../../../ui/KvText';
import { RecordBoundary } from '../../../ui/RecordBoundary';
import { fetchStrip, stripLoad } from '../requests';
import { getListArticlesByOrgIdSelector } from '../selectors';
import { OrgItemArticleItem } from './OrgItemArticleItem';

export type OrgItemArticlesProps = {
  orgId: number;
  /** In milliseconds: the blocks of the home fetch one after the other. */
  openWithDelay: number;
  /** Until the first answer the strip's height stays free: what is below doesn't fall. */
  keepsRoom?: boolean;
};

type Props = OrgItemArticlesProps & { additionalComponent?: ReactNode };

/** An organization's published articles, in a row. Without any, nothing is drawn. */
export function OrgItemArticlesList({
  orgId,
  openWithDelay,
  keepsRoom,
  additionalComponent,
}: Props) {
  const { t } = useTranslationContext();
  const articles = useAppSelector(
    (state) => getListArticlesByOrgIdSelector(state, orgId),
    shallowEqual,
  );
  const { isWaiting } = useLoad(stripLoad(orgId));
  const [isAnswered, setIsAnswered] = useState(false);
  if (!isWaiting && !isAnswered) setIsAnswered(true);
  const hasRoom = articles.length > 0 || (keepsRoom && !isAnswered);
  return (
    <View style={hasRoom && styles.strip}>
      <DelayComponent delay={openWithDelay}>
        <OrgItemFetchArticles orgId={orgId} />
      </DelayComponent>
      {articles.length > 0 && (
        <>
          <KvText role="heading" style={styles.title}>
            {t('articles')}
          </KvText>
          <FlatList
            horizontal
            data={articles}
            keyExtractor={({ id }) => String(id ?? 0)}
            renderItem={({ item }) => (
              <RecordBoundary record={item}>
                <OrgItemArticleItem item={item} orgId={orgId} />
              </RecordBoundary>
            )}
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.row}
          />
          {additionalComponent}
        </>
      )}
    </View>
  );
}

function OrgItemFetchArticles({ orgId }: { orgId: number }) {
  const dispatch = useAppDispatch();
  const fetch = useCallback(() => {
    if (orgId > 0) dispatch(fetchStrip(orgId));
  }, [dispatch, orgId]);
  useApiEffect(
    fetch,
    { onFirstRender: true, onActiveState: true },
    { component: 'OrgItemFetchArticles' },
  );
  return null;
}

const styles = StyleSheet.create({
  strip: { minHeight: 133 },
  title: {
    lineHeight: 18,
    marginHorizontal: SPACING_M,
    marginBottom: SPACING_S,
    fontFamily: FONT_BOLD,
    fontSize: 14,
  },
  row: { gap: 12, paddingHorizontal: SPACING_M, paddingBottom: SPACING_M },
});
