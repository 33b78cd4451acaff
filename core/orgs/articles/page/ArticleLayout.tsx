/*
 * Lays out an article's body: the head, the main text, the FAQ's categories and questions, a
 * second text, the attached files and the sub-articles. The children are read from the store and
 * split by layout, so one that arrives later appears by itself. No request starts here: the page
 * loads the children, and a category's tile asks for its own when it finds none. A press on a
 * child hands its id to `onOpen`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { useAppSelector } from '../../../store/hooks';
import type { ArticleEntity } from '../../../tables/articles';
import { listOf } from '../../../tables/entityTable';
import { MarkdownWithErrorBoundary } from '../../../text/Markdown';
import {
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  FONT_BOLD,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../../theme/theme';
import { TreeBar } from '../../../ui/accordion/TreeBar';
import { Docs } from '../../../ui/documents/Docs';
import { KvText } from '../../../ui/KvText';
import { Separator } from '../../../ui/layout/Separator';
import { useOrgColor } from '../../useOrgColor';
import { filterArticlesByLayout, getLayoutIcon, Layout, SUB_ARTICLES } from '../layouts';
import { getFirstChildrenFromArticleSelector } from '../selectors';
import { ArticleHead } from './ArticleHead';
import { ButtonFAQ } from './ButtonFAQ';

/**
 * `onOpen` gets the id of a child, not of `article`.
 */
type Props = { article: ArticleEntity; orgId?: number; onOpen: (id: number) => void };

/** An article's texts and files, and its children as their layouts want them. */
export function ArticleLayout({ article, orgId, onOpen }: Props) {
  const { t } = useTranslationContext();
  const color = useOrgColor(orgId);
  // Finds loaded children only, among the articles whose owner is `orgId`, in the order of the
  // table. The tiles call the same selector for other parents, so it may return a new list of the
  // same records; `shallowEqual` then spares a render.
  const children = useAppSelector(
    (state) => getFirstChildrenFromArticleSelector(state, orgId, article.id),
    shallowEqual,
  );
  // The three groups can't overlap: categories have layout 3, questions 4, sub-articles 1 or 2.
  // Children with layouts 2, 4 and 1 make one question and two sub-articles. A child without a
  // layout falls into no group and isn't shown.
  const categories = filterArticlesByLayout(children, [Layout.FAQ_CATEGORY]);
  const questions = filterArticlesByLayout(children, [Layout.FAQ_QUESTION]);
  const subArticles = filterArticlesByLayout(children, SUB_ARTICLES);
  // `Docs` takes a title and a path for each file, so the record's fields are renamed.
  const docs = listOf(article.cloudfiles).map(({ file_name, public_url }) => ({
    title: file_name,
    path: public_url,
  }));

  // The length tests keep a section from drawing its separator and heading over nothing. Among the
  // sub-articles `color` is the child's own and hides the organization's colour, which goes to the
  // two Markdown texts. A missing title becomes an empty string.
  return (
    <>
      <ArticleHead article={article} orgId={orgId} />
      {!!article.content && (
        <View style={styles.content}>
          <MarkdownWithErrorBoundary string={article.content} color={color} orgId={orgId} />
        </View>
      )}
      {categories.length > 0 && (
        <View style={styles.tiles}>
          {categories.map((category) => (
            <ButtonFAQ
              key={category.id}
              category={category}
              orgId={orgId}
              onPress={() => onOpen(category.id)}
            />
          ))}
        </View>
      )}
      {questions.length > 0 && (
        <Section>
          {questions.map(({ id, title = '', layout }) => (
            <TreeBar
              key={id}
              title={title}
              icon={getLayoutIcon(layout)}
              onPress={() => onOpen(id)}
            />
          ))}
        </Section>
      )}
      {!!article.column && (
        <Section>
          <View style={styles.column}>
            <MarkdownWithErrorBoundary string={article.column} color={color} orgId={orgId} />
          </View>
        </Section>
      )}
      {docs.length > 0 && (
        <Section heading={t('common-attached-files')}>
          <Docs docs={docs} style={styles.doc} fileNameStyle={styles.fileName} />
        </Section>
      )}
      {subArticles.length > 0 && (
        <Section heading={t('common-parent-articles')}>
          {subArticles.map(({ id, title = '', logo, color, layout }) => (
            <TreeBar
              key={id}
              title={title}
              logo={logo}
              color={color}
              icon={getLayoutIcon(layout)}
              onPress={() => onOpen(id)}
            />
          ))}
        </Section>
      )}
    </>
  );
}

/**
 * A block under a separator line. The questions and the second text pass no heading, so they
 * follow the line directly.
 */
function Section({ heading, children }: { heading?: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Separator color={COLOR_GREY_MEDIUM} />
      {!!heading && (
        <KvText role="heading" style={styles.heading}>
          {heading}
        </KvText>
      )}
      {children}
    </View>
  );
}

/**
 * `section` has no padding on the right, so that separators and bars run to the edge; `column` and
 * `doc` keep their own distance from it. The tiles have no side padding either: in a width of 360,
 * two tiles of 170 leave 20, which `space-evenly` shares among three gaps.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: SPACING_M, paddingBottom: SPACING_M },
  // Two tiles don't fit between the margins of a narrow phone.
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly' },
  section: { paddingLeft: SPACING_M, paddingBottom: SPACING_XS },
  heading: { marginTop: SPACING_M, marginBottom: SPACING_XS, fontFamily: FONT_BOLD, fontSize: 14 },
  column: { paddingTop: SPACING_M, paddingRight: SPACING_M, paddingBottom: SPACING_S },
  doc: { marginRight: SPACING_M, paddingVertical: SPACING_S, borderRadius: SPACING_XS },
  fileName: { fontFamily: FONT_REGULAR, color: COLOR_GREY_NIGHT },
});
