/*
 * Draws the top of an article: the title beside a logo or icon, a line with the date and the
 * author, and a row of stamps. A part whose data is missing is left out. `getLastEdit` merges the
 * editor and the creator into the values of the middle line, and a press on the author opens the
 * profile modal with the login and the organization.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import type { ArticleEntity } from '../../../tables/articles';
import { listOf } from '../../../tables/entityTable';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_KELVARO_INDIGO,
  SPACING_M,
  SPACING_XS,
} from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { touchSlop } from '../../../ui/buttons/touchArea';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { usePictureSource } from '../../../ui/links/usePictureSource';
import { RemoteImage } from '../../../ui/media/RemoteImage';
import { Avatar } from '../../../ui/people/Avatar';
import { openRoute } from '../../../ui/routes/openRoute';
import { getLayoutIcon } from '../layouts';
import { getLastEdit } from './lastEdit';
import { Stamp } from './Stamp';

/** An article's title, its last edit and its stamps. */
export function ArticleHead({ article, orgId }: { article: ArticleEntity; orgId?: number }) {
  // `color` tints the title and not the icon. An article without a layout gets no icon, although
  // `getLayoutIcon` would have a default for it.
  const { title, layout, color } = article;
  const navigation = useNavigation();
  // A hook has to run on every render, so the logo is resolved even when there is no title to show
  // it beside.
  const logo = usePictureSource(article.logo);
  // Name, picture and login are empty strings when neither person has them, and `date` is
  // undefined without a creation time. With a date and an author the line reads as the date, a
  // dash and the name; with a date alone the dash is dropped.
  const { author, avatar, login, date } = getLastEdit(article);
  const stamps = listOf(article.stamps);
  // The `!!` tests turn empty strings and 0 into `false`. A bare 0 would otherwise become a child
  // of a `View`, which can't hold text outside a text component.
  return (
    <View style={styles.head}>
      {!!title && (
        <View style={styles.titleRow}>
          {logo ? (
            <RemoteImage source={logo} accessible={false} style={styles.logo} />
          ) : (
            !!layout && <KvIcon name={getLayoutIcon(layout)} size={16} color={COLOR_GREY_NIGHT} />
          )}
          <KvText role="heading" style={[styles.title, !!color && { color }]}>
            {title}
          </KvText>
        </View>
      )}
      <View style={styles.row}>
        {!!date && <KvText style={styles.date}>{author ? `${date} -` : date}</KvText>}
        {!!author && (
          <Touchable
            aria-label={author}
            hitSlop={touchSlop(Number.POSITIVE_INFINITY, 18)}
            onPress={() => openRoute(navigation, 'MiniProfileModal', { login, orgId })}
            style={styles.row}
          >
            {!!avatar && <Avatar avatar={avatar} width={18} />}
            <KvText numberOfLines={1} style={styles.author}>
              {author}
            </KvText>
          </Touchable>
        )}
      </View>
      {stamps.length > 0 && (
        <View style={styles.stamps}>
          {stamps.map(({ id, label, hexa_color }) => (
            <Stamp key={id} label={label} color={hexa_color || undefined} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * `row` serves the whole line and the author's button in it. Both can shrink, as can the name, so
 * a long name is cut to one line instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  head: { gap: 6, padding: SPACING_M, paddingBottom: 12 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 16, height: 16 },
  title: { flex: 1, fontSize: 20 },
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: SPACING_XS },
  date: { fontSize: 12, color: COLOR_BLACK_LIGHT },
  author: { flexShrink: 1, fontSize: 12, color: COLOR_KELVARO_INDIGO },
  stamps: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 6 },
});
