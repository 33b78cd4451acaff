/*
 * Draws a trail that scrolls sideways: three dots for the first screen, then the ancestors, each
 * after a slash. The dots leave the page through `useLeavingArticle`, while an ancestor's id goes
 * to `onOpen` for the page to open. A gradient lies over the right end, and a short bar closes the
 * trail below.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import type { ArticleEntity } from '../../../tables/articles';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT, SPACING_M } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvText } from '../../../ui/KvText';
import { useLeavingArticle } from './useLeavingArticle';

type Props = {
  /** The ancestors, the root first. */
  articleFamily: ArticleEntity[];
  /**
   * Gets the id of the ancestor that was pressed.
   */
  onOpen: (id: number) => void;
};

/** The way from the portal's root to an article. It fades into the white page at the right. */
export function Breadcrumb({ articleFamily, onOpen }: Props) {
  const { t } = useTranslationContext();
  // Leads to the tree where the navigator has a route for it, and otherwise pops the stack to its
  // first screen.
  const { showFirstScreen } = useLeavingArticle();
  // The gradient comes after the list so that it is painted on top. It starts from white without
  // opacity, because plain `transparent` is a black without opacity and could turn the middle
  // grey.
  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.steps}
      >
        <Touchable
          aria-label={t('articles-first-screen')}
          onPress={showFirstScreen}
          style={[styles.step, styles.first]}
        >
          <KvText style={styles.text}>...</KvText>
        </Touchable>
        {articleFamily.map(({ id, title }) => (
          <Fragment key={id}>
            <KvText aria-hidden style={[styles.text, styles.slash]}>
              /
            </KvText>
            <Touchable accessibilityRole="link" onPress={() => onOpen(id)} style={styles.step}>
              <KvText style={styles.text}>{title}</KvText>
            </Touchable>
          </Fragment>
        ))}
      </ScrollView>
      <LinearGradient
        colors={['#ffffff00', '#ffffff']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.fade}
      />
      <View style={styles.bar} />
    </View>
  );
}

/**
 * The steps and the fade are both 44 high, so the fade covers the trail but not the bar. Its
 * `pointerEvents` let touches through to the steps beneath. In a width of 320 it takes 96, within
 * the 100 that the list leaves free at its end.
 */
const styles = StyleSheet.create({
  // The last step can be scrolled out from under the fade.
  steps: { alignItems: 'center', paddingRight: 100 },
  step: { justifyContent: 'center', height: 44, paddingHorizontal: 6 },
  first: { minWidth: 44, paddingLeft: SPACING_M },
  text: { fontSize: 14 },
  slash: { color: COLOR_GREY_NIGHT },
  fade: { position: 'absolute', top: 0, right: 0, width: '30%', height: 44, pointerEvents: 'none' },
  bar: {
    width: 70,
    height: 3,
    marginLeft: SPACING_M,
    borderRadius: 2,
    backgroundColor: COLOR_GREY_MEDIUM,
  },
});
