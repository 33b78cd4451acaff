import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { openProfile, SPHERE_PROFILE } from '../../profiles/openProfile';
import type { TruneEntity } from '../../tables/trunes';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_ITALIC,
  FONT_REGULAR,
  SPACING_S,
} from '../../theme/theme';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { getPublicationDate } from '../../ui/dates';
import { useToday } from '../../ui/hooks/useNow';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';

type Props = {
  trune: TruneEntity;
  externalId: string;
  color: string;
  truneStyle?: IconName;
  isBlockedUser: boolean;
  /** Stands in place of the name of an anonymous post. */
  overridenTitle?: string;
  /** At the right end. */
  children?: ReactNode;
};

const AUTHOR_HAS_LEFT = 1;
const AVATAR = 40;

/** Who wrote a post, and when. */
export function Header({
  trune,
  externalId,
  color,
  truneStyle,
  isBlockedUser,
  overridenTitle = '',
  children,
}: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { owner, flow, anonymous, anonymous_type, timestamp } = trune;
  const date = useToday(() => getPublicationDate(timestamp));
  const login = owner?.login;
  const isNameless = anonymous && !anonymous_type;
  const author = flow?.name || owner?.complete_name || `@${login ?? ''}`;
  const loadMiniProfile = () =>
    openProfile(navigation, {
      login,
      entityId: externalId,
      type: SPHERE_PROFILE,
      enableDiscussion: true,
      moreActionsList: [],
    });

  return (
    <View style={styles.row}>
      <MaybeTouchable
        hitSlop={touchSlop(AVATAR)}
        onPress={login && !anonymous ? loadMiniProfile : undefined}
        style={styles.author}
      >
        <Avatar avatar={owner?.img} width={AVATAR} />
        {anonymous_type === AUTHOR_HAS_LEFT ? (
          <KvText style={styles.gone}>{t('trune-demised-owner')}</KvText>
        ) : (
          <View style={styles.texts}>
            <KvText numberOfLines={1} style={[styles.name, !isNameless && { color }]}>
              {isNameless ? overridenTitle : author}
            </KvText>
            <KvText style={styles.date}>{date}</KvText>
          </View>
        )}
        {(truneStyle || isBlockedUser) && (
          <View style={styles.badge}>
            {isBlockedUser ? (
              <KvIcon name="restricted-sphere" size={17} color={COLOR_RED_BRIGHT} />
            ) : (
              <KvIcon name={truneStyle ?? ''} size={13} color={color} />
            )}
          </View>
        )}
      </MaybeTouchable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 12,
  },
  author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
  texts: { flexShrink: 1 },
  name: { fontSize: 15, lineHeight: 19, color: COLOR_BLACK_DEFAULT },
  date: { fontSize: 12, lineHeight: 16, color: COLOR_BLACK_LIGHT, fontFamily: FONT_REGULAR },
  gone: { flexShrink: 1, fontSize: 15, color: COLOR_BLACK_LIGHT, fontFamily: FONT_ITALIC },
  badge: {
    position: 'absolute',
    top: -3,
    left: -4,
    width: 19,
    height: 19,
    borderRadius: 9.5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
});
