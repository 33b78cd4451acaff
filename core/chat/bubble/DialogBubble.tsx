import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { bubble, NAME_SLOP } from '../../composer/bubbleStyles';
import { useConfigContext } from '../../config/ConfigProvider';
import { MarkdownWithErrorBoundary } from '../../text/Markdown';
import {
  COLOR_GREY_DARK,
  COLOR_GREY_LIGHT,
  COLOR_WHITE_DARK,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_XS,
  SPACING_XXS,
} from '../../theme/theme';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { getTime, getTimestampFromIso } from '../../ui/dates';
import { Doc } from '../../ui/documents/Doc';
import { KvText } from '../../ui/KvText';
import { attachmentOf } from '../attachments';
import type { Row } from '../conversation/rows';
import { openParticipant } from '../openParticipant';
import { DialogPicture } from './DialogPicture';
import { DialogVideo } from './DialogVideo';

/** The renderer lets HTML through. No tag begins with an invisible space; an entity would show in code. */
const withoutHtml = (text: string) => text.replace(/<(?=\S)/g, '<\u200b');

/** The renderer would make an empty heading of "#", and an empty list of "+". */
const ONLY_MARKS = /^[\s#*+>_-]*$/;

export function DialogBubble({ row }: { row: Row }) {
  const { dialog, authorId, isOwner, isOnline, beginsRun } = row;
  const navigation = useNavigation();
  const brand = useConfigContext().config.color.primary;
  const othersFill = isOnline ? COLOR_GREY_LIGHT : COLOR_WHITE_DARK;
  const boxes = bubble(isOwner, isOwner ? brand : othersFill, true);
  const timestamp = getTimestampFromIso(dialog.stamp);
  return (
    <View style={boxes.container}>
      <View style={boxes.wrapper}>
        {!isOwner && beginsRun && (
          <MaybeTouchable
            hitSlop={NAME_SLOP}
            onPress={authorId ? () => openParticipant(navigation, authorId) : undefined}
            style={styles.author}
          >
            <KvText numberOfLines={1} style={[styles.name, { color: brand }]}>
              {dialog.author.nickName}
            </KvText>
          </MaybeTouchable>
        )}
        <View style={[styles.content, !isOwner && styles.besideTime]}>
          <Content row={row} brand={brand} />
        </View>
        {!!timestamp && (
          <KvText style={[styles.time, isOwner ? styles.ownTime : styles.othersTime]}>
            {getTime(timestamp)}
          </KvText>
        )}
      </View>
    </View>
  );
}

function Content({ row: { key, dialog, isOwner }, brand }: { row: Row; brand: string }) {
  const attachment = attachmentOf(dialog);
  const size = dialog.sending?.file ?? dialog.sending?.gif;
  // The list reuses its rows: the key leaves one message's picture out of the next.
  switch (attachment?.kind) {
    case 'image':
      return <DialogPicture key={key} attachment={attachment} size={size} />;
    case 'video':
      return <DialogVideo key={key} attachment={attachment} />;
    case 'file':
      return (
        <Doc
          doc={{ id: dialog.discussionId, title: attachment.name, path: attachment.url }}
          style={styles.document}
          fileNameStyle={isOwner && styles.ownText}
        />
      );
    default:
      if (ONLY_MARKS.test(dialog.body)) {
        return <KvText style={[styles.marks, isOwner && styles.ownText]}>{dialog.body}</KvText>;
      }
      return (
        <MarkdownWithErrorBoundary
          string={withoutHtml(dialog.body)}
          color={isOwner ? COLOR_WHITE_DEFAULT : brand}
          forceTextColor={isOwner}
        />
      );
  }
}

const styles = StyleSheet.create({
  author: { alignSelf: 'flex-start', maxWidth: '100%', marginBottom: SPACING_XXS },
  name: { fontSize: 14, lineHeight: 18 },
  content: { minWidth: 80 },
  besideTime: { paddingRight: 70 },
  document: { marginVertical: -SPACING_XS },
  marks: { fontFamily: FONT_REGULAR, fontSize: 16, lineHeight: 21 },
  ownText: { color: COLOR_WHITE_DEFAULT },
  time: { fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 16 },
  ownTime: { alignSelf: 'flex-end', marginTop: SPACING_XXS, color: COLOR_WHITE_DEFAULT },
  othersTime: { position: 'absolute', right: 10, bottom: 10, color: COLOR_GREY_DARK },
});
