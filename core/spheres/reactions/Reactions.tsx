import { useNavigation } from '@react-navigation/native';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { ReactionSummary } from '../../tables/reactions';
import {
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { KvReaction } from './KvReaction';
import { givenKinds } from './kinds';
import type { ReactionTarget } from './requests';

type Props = {
  reactions: ReactionSummary;
  type: ReactionTarget;
  messageId: number;
  style?: StyleProp<ViewStyle>;
};

const HEIGHT = 26;

/** How many reacted, and how; a press shows who. */
export function Reactions({ reactions, type, messageId, style }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  return (
    <Touchable
      aria-label={t('reactions-total', { total: reactions.total })}
      hitSlop={touchSlop(44, HEIGHT)}
      onPress={() => openRoute(navigation, 'ReactionModal', { type, messageId })}
      style={[styles.pill, style]}
    >
      {givenKinds(reactions.details).map((kind, index) => (
        <KvReaction key={kind} type={kind} size={15} style={index ? styles.next : styles.first} />
      ))}
      <KvText style={styles.total}>{reactions.total}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    height: HEIGHT,
    paddingLeft: 6,
    paddingRight: 9,
    borderRadius: HEIGHT / 2,
    borderWidth: 1,
    borderColor: COLOR_GREY_MEDIUM,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  first: { zIndex: 1 },
  next: { marginLeft: -5 },
  total: { marginLeft: SPACING_XS, fontSize: 14, color: COLOR_GREY_NIGHT },
});
