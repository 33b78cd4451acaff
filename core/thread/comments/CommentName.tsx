import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { NAME_SLOP } from '../../composer/bubbleStyles';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { openProfile, SPHERE_PROFILE } from '../../profiles/openProfile';
import type { CommentEntity } from '../../tables/comments';
import { COLOR_GREY_DARK, FONT_ITALIC } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';

/** The platform says so with a number or with a text. */
export const hasLeft = ({ anonymous_type }: CommentEntity) => Number(anonymous_type) === 1;

type Props = { comment: CommentEntity; externalId: string; color: string };

export function CommentName({ comment, externalId, color }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { login, complete_name } = comment.owner;
  if (hasLeft(comment)) {
    return <KvText style={[nameStyles.name, nameStyles.left]}>{t('trune-demised-owner')}</KvText>;
  }
  if (login === 'anonyme') return null;
  const showAuthor = () =>
    openProfile(navigation, {
      login,
      entityId: externalId,
      type: SPHERE_PROFILE,
      enableDiscussion: true,
      moreActionsList: [],
    });
  return (
    <Touchable hitSlop={NAME_SLOP} onPress={showAuthor} style={nameStyles.button}>
      <KvText style={[nameStyles.name, { color }]}>{complete_name || `@${login}`}</KvText>
    </Touchable>
  );
}

export const nameStyles = StyleSheet.create({
  button: { alignSelf: 'flex-start', maxWidth: '100%' },
  name: { fontSize: 14, lineHeight: 18 },
  left: { fontFamily: FONT_ITALIC, color: COLOR_GREY_DARK },
});
