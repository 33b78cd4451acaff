/*
 * Puts the parts of a post in order: its text, then the translation, then the attachments. Text
 * that is blank or belongs to an ad is skipped, while the other two are handed their props
 * regardless and decide for themselves what to show.
 */
import type { TruneEntity } from '../../tables/trunes';
import { MarkdownWithErrorBoundary } from '../../text/Markdown';
import { MessageAttachmentsManager } from './MessageAttachmentsManager';
import { MessageTranslation } from './MessageTranslation';

type Props = {
  trune: TruneEntity;
  externalId: string;
  color: string;
  orgId?: number | null;
  messageTranslated?: string;
  isMinimallyVisible: boolean;
};

/** What a post says and carries, under its header. */
export function Content(props: Props) {
  const { trune, externalId, color, orgId, messageTranslated, isMinimallyVisible } = props;
  // A translation held by the post itself wins; an empty one falls back to the original.
  const text = trune.translatedMessage?.string || trune.string_original;
  // An ad shows the text in its own card.
  const showsText = !!text && typeof trune.bid !== 'number';
  return (
    <>
      {showsText && (
        <MarkdownWithErrorBoundary
          string={text}
          color={color}
          externalId={externalId}
          orgId={orgId}
        />
      )}
      <MessageTranslation messageTranslated={messageTranslated} color={color} />
      <MessageAttachmentsManager
        trune={trune}
        externalId={externalId}
        sphereColor={color}
        isMinimallyVisible={isMinimallyVisible}
      />
    </>
  );
}
