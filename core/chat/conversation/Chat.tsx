import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '../../store/hooks';
import { COLOR_WHITE_DEFAULT, SPACING_XS } from '../../theme/theme';
import { HeaderLeft } from '../../ui/headers/HeaderLeft';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { KvText } from '../../ui/KvText';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';
import { Avatar } from '../../ui/people/Avatar';
import { goHome } from '../../ui/routes/goHome';
import { openRoute } from '../../ui/routes/openRoute';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { DialogForm, type DialogFormHandle } from '../composer/DialogForm';
import type { ChatRouteParams } from '../openChat';
import { selectDiscussion, useDiscussionInfos } from '../selectors';
import { ChatList, type ChatListHandle } from './ChatList';
import { useOpenDiscussion } from './useOpenDiscussion';

export function Chat({ route }: ScreenProps<ChatRouteParams>) {
  return <OpenChat key={route.params.discussionId} {...route.params} />;
}

function OpenChat({ discussionId, autoFocus }: ChatRouteParams) {
  const navigation = useNavigation();
  const { close } = useClosing();
  const list = useRef<ChatListHandle>(null);
  const form = useRef<DialogFormHandle>(null);
  const exists = useAppSelector((state) => !!selectDiscussion(state, discussionId));

  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => <ParticipantsChatHeader discussionId={discussionId} />,
      headerLeft: () => (
        <HeaderLeft
          icon="chevron-left"
          action={() => close(() => goHome(navigation, 'Discussions'))}
        />
      ),
      headerRight: () =>
        exists && (
          <HeaderRight
            icon="informations"
            onPress={() => openRoute(navigation, 'ChatInfo', { discussionId }, discussionId)}
          />
        ),
    });
  }, [navigation, discussionId, exists, close]);
  useOpenDiscussion(discussionId);

  return (
    <AboveKeyboard>
      <ChatList
        ref={list}
        discussionId={discussionId}
        onTakeBack={(copy) => form.current?.takeBack(copy)}
      />
      <DialogForm
        ref={form}
        discussionId={discussionId}
        autoFocus={autoFocus}
        onSend={() => list.current?.scrollToNewest()}
      />
    </AboveKeyboard>
  );
}

const WHITE_RING = { borderWidth: 1, borderColor: COLOR_WHITE_DEFAULT };

function ParticipantsChatHeader({ discussionId }: { discussionId: string }) {
  const { discussionName, avatars } = useDiscussionInfos(discussionId);
  return (
    <View style={styles.title}>
      <Avatar avatar={avatars} width={30} border={WHITE_RING} />
      <KvText role="heading" numberOfLines={1} style={styles.name}>
        {discussionName}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS, maxWidth: '100%' },
  name: { flexShrink: 1, fontSize: 16 },
});
