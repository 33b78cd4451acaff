/*
 * Draws a category's tile and counts its questions from the store. When it finds none, it asks for
 * the category's children itself. The answer goes to the store and not to the tile, so the count
 * follows from there.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../../store/hooks';
import type { ArticleEntity } from '../../../tables/articles';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, SPACING_M, SPACING_S } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { filterArticlesByLayout, getLayoutIcon, Layout } from '../layouts';
import { fetchArticleChildren } from '../requests';
import { getFirstChildrenFromArticleSelector } from '../selectors';

type Props = { category: ArticleEntity; orgId?: number; onPress: () => void };

/** The tile of a FAQ's category, with the number of its questions. */
export function ButtonFAQ({ category, orgId, onPress }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  // Selecting the number instead of the list means that a new list with as many questions doesn't
  // render the tile again.
  const count = useAppSelector((state) => {
    const children = getFirstChildrenFromArticleSelector(state, orgId, category.id);
    return filterArticlesByLayout(children, [Layout.FAQ_QUESTION]).length;
  });
  // They may lie deeper than the tree's pages reach.
  const isLacking = useIsFocused() && count === 0 && category.nb_of_children !== 0;
  // An unknown `nb_of_children` counts as possible children; only a known 0 prevents the request.
  // With 3 children and none loaded the tile asks once, and their arrival as questions ends the
  // lack. If the answer brings no question, `isLacking` stays true and the effect doesn't run
  // again until the page loses the focus and regains it.
  useEffect(() => {
    if (isLacking) dispatch(fetchArticleChildren(category.id));
  }, [isLacking, category.id, dispatch]);
  // The text is given a count of 0 until the questions arrive.
  return (
    <Touchable accessibilityRole="link" onPress={onPress} style={styles.tile}>
      <KvIcon name={getLayoutIcon(Layout.FAQ_CATEGORY)} size={24} />
      <KvText style={styles.label}>{category.title}</KvText>
      <KvText style={styles.count}>{t('articles-button-faq', { count })}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 170,
    marginBottom: SPACING_M,
    paddingVertical: SPACING_M,
    paddingHorizontal: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  label: { marginTop: 6, fontSize: 14, textAlign: 'center' },
  count: { marginTop: 2, fontSize: 12, color: COLOR_BLACK_LIGHT },
});
