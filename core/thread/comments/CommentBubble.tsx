import { StyleSheet, View } from 'react-native';
import { bubble } from '../../composer/bubbleStyles';
import { MessageTranslation } from '../../spheres/content/MessageTranslation';
import { PictureList } from '../../spheres/content/PictureList';
import { getOrgIdSelector } from '../../spheres/selectors';
import { useAppSelector } from '../../store/hooks';
import type { CommentEntity } from '../../tables/comments';
import { MarkdownWithErrorBoundary } from '../../text/Markdown';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_INNER_TRUNE,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Docs } from '../../ui/documents/Docs';
import { KvText } from '../../ui/KvText';
import { AttachedComment } from './AttachedComment';
import { CommentName } from './CommentName';
import { useBlockedLine } from './useBlockedLine';

type Props = {
  comment: CommentEntity;
  externalId: string;
  color: string;
  shouldDisplayName: boolean;
  minWidth?: number;
  messageTranslated?: string;
  onScroll: (id: number) => void;
};

/** A comment's bubble, and under it the documents that aren't inside. */
export function CommentBubble(props: Props) {
  const { comment, externalId, color, shouldDisplayName, messageTranslated, onScroll } = props;
  const { isOwner = false, string_original: text, attached_comment: quoted } = comment;
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId }));
  const blockedLine = useBlockedLine(comment);
  const boxes = bubble(isOwner, isOwner ? color : COLOR_WHITE_DEFAULT);
  const side = [isOwner ? styles.own : styles.others, { minWidth: props.minWidth }];
  const name = shouldDisplayName && (
    <CommentName comment={comment} externalId={externalId} color={color} />
  );

  if (blockedLine) {
    return (
      <View style={[boxes.wrapper, side, styles.parts]}>
        {name}
        <KvText style={styles.blocked}>{blockedLine}</KvText>
      </View>
    );
  }

  const pictures = comment.pictures ?? [];
  const docs = comment.docs ?? [];
  const inside = text ? 0 : 1;
  const fileNameStyle = isOwner && styles.ownFile;
  return (
    <>
      <View style={[boxes.container, side]}>
        <View style={[boxes.wrapper, styles.parts]}>
          {name}
          {quoted && (
            <View style={styles.quote}>
              <AttachedComment
                attachedComment={quoted}
                color={color}
                isOwner={isOwner}
                onScroll={() => onScroll(quoted.id)}
              />
            </View>
          )}
          {!!text && (
            <View>
              <MarkdownWithErrorBoundary
                string={text}
                orgId={orgId}
                externalId={externalId}
                color={isOwner ? COLOR_WHITE_DEFAULT : color}
                forceTextColor={isOwner}
              />
              <MessageTranslation
                messageTranslated={messageTranslated}
                color={color}
                isMyComment={isOwner}
              />
            </View>
          )}
          <Docs docs={docs.slice(0, inside)} style={styles.inner} fileNameStyle={fileNameStyle} />
          {pictures.length > 0 && <PictureList pictures={pictures} isTalkBubble />}
        </View>
      </View>
      <Docs
        docs={docs.slice(inside)}
        style={[boxes.docsContainer, side, styles.document]}
        fileNameStyle={fileNameStyle}
      />
    </>
  );
}

const styles = StyleSheet.create({
  own: { alignSelf: 'flex-end', maxWidth: '100%' },
  others: { alignSelf: 'flex-start', maxWidth: '100%' },
  parts: { gap: SPACING_XS },
  quote: { marginBottom: SPACING_INNER_TRUNE - SPACING_XS },
  blocked: {
    padding: SPACING_S,
    borderRadius: 7,
    backgroundColor: COLOR_GREY_LIGHT,
    color: COLOR_BLACK_LIGHT,
    fontFamily: FONT_REGULAR,
    fontSize: 14,
  },
  inner: { marginVertical: -SPACING_XS },
  document: { paddingHorizontal: SPACING_S },
  ownFile: { color: COLOR_WHITE_DEFAULT },
});
