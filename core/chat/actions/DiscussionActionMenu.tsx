import { StyleSheet, View } from 'react-native';
import { BottomSheets } from '../../ui/dialogs/BottomSheets';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { Avatar } from '../../ui/people/Avatar';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { barStyles } from '../list/barStyles';
import { useDiscussionInfos } from '../selectors';
import { DiscussionActions } from './DiscussionActions';

export type DiscussionActionMenuRouteParams = { id: string };

/** The sheet that a long press on a discussion opens. */
export function DiscussionActionMenu({ route }: ScreenProps<DiscussionActionMenuRouteParams>) {
  const { id } = route.params;
  const dialog = useClosing();
  const { discussionName, avatars } = useDiscussionInfos(id);
  return (
    <BottomSheets withCross onClose={() => dialog.close()}>
      <View style={[barStyles.row, styles.head]}>
        <Avatar avatar={avatars} width={40} />
        <KvText role="heading" numberOfLines={1} style={[barStyles.middle, barStyles.name]}>
          {discussionName}
        </KvText>
      </View>
      <Separator />
      <View style={styles.actions}>
        <DiscussionActions discussionId={id} dialog={dialog} />
      </View>
    </BottomSheets>
  );
}

const styles = StyleSheet.create({
  head: { paddingLeft: 15, paddingRight: 50 },
  actions: { paddingHorizontal: 24, paddingVertical: 12 },
});
