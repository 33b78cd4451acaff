/*
 * Shows a shared article as a coloured title over a preview row with an excerpt and a picture.
 * Title and preview lead to the same article through one open function. The excerpt is cut from
 * the content before it is made plain, and the layout's icon is handed along with the picture.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { getLayoutIcon, Portal } from '../../orgs/articles/layouts';
import { openArticle } from '../../orgs/openArticle';
import type { TruneEntity } from '../../tables/trunes';
import { toPlainText } from '../../text/plainText';
import { COLOR_GREY_NIGHT, COLOR_GREY_SEPARATOR, SPACING_L, SPACING_M } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { PreviewRow } from './PreviewRow';

type Props = {
  article: NonNullable<TruneEntity['article']>;
  color: string;
  hasOriginalString: boolean;
};

/** Two lines are shown: a long article needn't be read to its end for them. */
const EXCERPT_SOURCE = 5000;

/** An article of a portal, shared in a post. */
export function ArticleCard({ article, color, hasOriginalString }: Props) {
  const { id = 1, title, content, thumbnail, banner, layout } = article;
  const navigation = useNavigation();
  // An empty thumbnail also falls back to the banner.
  const picture = usePictureSource(thumbnail || banner);
  const open = () => openArticle(navigation, { articleId: id, type: Portal.INTERNAL });
  // The content is sliced to 5000 characters before toPlainText runs, so the work per card stays
  // bounded however long the article is. Missing content becomes an empty description.
  return (
    <View style={hasOriginalString && styles.apart}>
      {!!title && (
        <Touchable
          accessibilityRole="link"
          hitSlop={touchSlop(Number.POSITIVE_INFINITY, 18)}
          onPress={open}
        >
          <KvText style={{ color }}>{title}</KvText>
        </Touchable>
      )}
      <PreviewRow
        title={title}
        description={toPlainText((content ?? '').slice(0, EXCERPT_SOURCE))}
        picture={picture}
        icon={<KvIcon name={getLayoutIcon(layout)} size={48} color={COLOR_GREY_NIGHT} />}
        onPress={open}
      />
    </View>
  );
}

/**
 * This line and spacing set the card off from the post's own text, and are used only if the post
 * has one.
 */
const styles = StyleSheet.create({
  apart: {
    marginTop: SPACING_L,
    paddingTop: SPACING_M,
    borderTopWidth: 1,
    borderTopColor: COLOR_GREY_SEPARATOR,
  },
});
