/*
 * Shows a discussion and keeps the screen in step with the store. The route brings only the id;
 * name, pictures, rights and participants are selected by it. While the chat is attached and the
 * discussion exists, the screen joins its room, and once the discussion is gone it closes. The
 * edit button in the header depends on the right to rename, and the same closing handle goes to
 * the list of actions.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DiscussionRight } from '../../../discussions/constants';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { KvText } from '../../ui/KvText';
import { SubHeader } from '../../ui/layout/SubHeader';
import { Avatar } from '../../ui/people/Avatar';
import { openRoute } from '../../ui/routes/openRoute';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { useDiscussionsContext } from '../DiscussionsProvider';
import type { DiscussionRouteParams } from '../openChat';
import { openParticipant } from '../openParticipant';
import { selectDiscussion, selectParticipantsByDiscussion, useDiscussionInfos } from '../selectors';
import { DiscussionActions } from './DiscussionActions';

/** A discussion's picture and name, what can be done with it, and who is in it. */
export function ChatInfo({ route }: ScreenProps<DiscussionRouteParams>) {
  const { discussionId } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  // Shared by the actions and by the effect that closes the screen when the discussion disappears.
  const dialog = useClosing();
  const { isAttached, joinDiscussion } = useDiscussionsContext();
  const { discussionName, avatars } = useDiscussionInfos(discussionId);
  const participants = useAppSelector((state) =>
    selectParticipantsByDiscussion(state, discussionId),
  );
  // Undefined when the discussion is missing, and the optional call below then yields no right to
  // rename.
  const rights = useAppSelector((state) => selectDiscussion(state, discussionId)?.rights);
  // Asked for separately, since missing rights don't prove that the discussion is gone. As a
  // boolean it causes no new render when other parts of the discussion change.
  const exists = useAppSelector((state) => !!selectDiscussion(state, discussionId));
  const canRename = rights?.includes(DiscussionRight.UPDATE);

  // Entering a room that no longer exists would create it.
  useEffect(() => {
    // `isAttached` is a dependency so that the room is joined again after the link was lost and
    // has come back; joining once on opening would not be enough.
    if (isAttached && exists) joinDiscussion(discussionId);
  }, [isAttached, exists, joinDiscussion, discussionId]);

  useEffect(() => {
    // Covers a discussion that vanishes while the screen is open as well as one that is already
    // missing when it opens.
    if (!exists) dialog.close();
  }, [exists, dialog]);

  // A layout effect sets the header before the screen is painted, so the button doesn't pop in a
  // moment later.
  useLayoutEffect(() => {
    const rename = () => openRoute(navigation, 'EditDiscussionNameModal', { discussionId });
    // Built inside the effect, because a function created in the render body would be a new
    // dependency each time and set the options again on every render.
    const edit = () => <HeaderRight icon="edit" color={COLOR_GREY_NIGHT} onPress={rename} />;
    // Undefined is set on purpose: leaving the option out would keep an old button in the header
    // after the right to rename has been withdrawn.
    navigation.setOptions({ headerRight: canRename ? edit : undefined });
  }, [navigation, canRename, discussionId]);

  // Used twice in the heading: printed as the number, and passed to the translation so that the
  // word can fit it.
  const count = participants.length;
  return (
    <ScrollView style={styles.screen} contentContainerStyle={{ paddingBottom: bottom }}>
      <View style={styles.identity}>
        <Avatar avatar={avatars} width={80} />
        <KvText role="heading" numberOfLines={1} style={styles.name}>
          {discussionName}
        </KvText>
      </View>
      <SubHeader text={t('chat-info-actions')} style={styles.band} />
      <View style={styles.rows}>
        <DiscussionActions
          discussionId={discussionId}
          dialog={dialog}
          staysForFavorite
          color={COLOR_BLACK_DEFAULT}
          style={styles.label}
        />
      </View>
      <SubHeader text={`${count} ${t('common-members', { count })}`} style={styles.band} />
      <View style={styles.rows}>
        {participants.map(({ id, nick, avatar }) => (
          <Touchable key={id} onPress={() => openParticipant(navigation, id)} style={styles.member}>
            <Avatar avatar={avatar?.url} width={30} />
            <KvText numberOfLines={1} style={[styles.label, styles.nick]}>
              {nick}
            </KvText>
          </Touchable>
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Members have a fixed height of 45, and their names are cut to one line to fit. `nick` is laid
 * over `label`: it adds the lighter colour and takes the width that the picture leaves, while the
 * font size of 16 remains. The actions use `label` alone, with a darker colour passed as a prop.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: COLOR_WHITE_DEFAULT },
  identity: { alignItems: 'center', gap: SPACING_S, paddingTop: 6, paddingBottom: SPACING_L },
  name: { maxWidth: '70%', fontSize: 17 },
  band: { color: COLOR_BLACK_LIGHT },
  rows: { paddingHorizontal: SPACING_L, paddingVertical: SPACING_XS },
  label: { fontSize: 16 },
  member: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M, height: 45 },
  nick: { flex: 1, color: COLOR_BLACK_LIGHT },
});
