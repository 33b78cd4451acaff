/*
 * Draws all that a post carries besides its text. BLOCKS maps each kind to a function that picks
 * its fields from the post and returns either a component or something that React doesn't draw.
 * The manager runs through the whole table for each post, so several kinds can appear together,
 * and a new kind needs just a new entry at the right place.
 */
import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';
import { BidCard } from '../../events/ads/BidCard';
import { EventCard } from '../../events/event/EventCard';
import { Gift } from '../../events/gifts/Gift';
import { SurveyCard } from '../../events/surveys/SurveyCard';
import { MessageTask } from '../../events/tasks/MessageTask';
import type { TruneEntity } from '../../tables/trunes';
import { SPACING_INNER_TRUNE } from '../../theme/theme';
import { Docs } from '../../ui/documents/Docs';
import { ArticleCard } from './ArticleCard';
import { AutoDelete } from './AutoDelete';
import { MessageLinks } from './MessageLinks';
import { PictureList } from './PictureList';
import { ScheduledMessage } from './ScheduledMessage';

type Props = {
  trune: TruneEntity;
  externalId: string;
  sphereColor: string;
  isMinimallyVisible: boolean;
};

/** From top to bottom; each gives nothing for a post that doesn't carry its kind. */
const BLOCKS: Record<string, (props: Props) => ReactNode> = {
  // Addresses are sought in the original text, so a translation doesn't change which previews
  // appear.
  links: ({ trune, externalId, isMinimallyVisible }) => (
    <MessageLinks
      text={trune.string_original}
      disabledLinks={trune.links_disabled}
      externalId={externalId}
      isMinimallyVisible={isMinimallyVisible}
    />
  ),
  // The double negation matters: a bare length of 0 would be returned as a number, which React
  // tries to draw.
  pictures: ({ trune: { pictures } }) => !!pictures?.length && <PictureList pictures={pictures} />,
  docs: ({ trune: { docs } }) =>
    !!docs?.length && (
      <View style={{ marginTop: SPACING_INNER_TRUNE }}>
        <Docs docs={docs} />
      </View>
    ),
  // The post holds just the event's id, and the card gets that id. Testing the type rather than
  // the truth also lets an id of 0 through.
  event: ({ trune: { id, event }, externalId, sphereColor }) =>
    typeof event === 'number' && (
      <EventCard eventId={event} truneId={id} externalId={externalId} sphereColor={sphereColor} />
    ),
  // The text of the post becomes the title of the ad. Content leaves the text out under the same
  // test on bid, so the two conditions have to stay alike.
  bid: ({ trune: { id, bid, isOwner, string_original: title }, externalId, sphereColor }) =>
    typeof bid === 'number' && (
      <BidCard
        bidId={bid}
        truneId={id}
        title={title}
        isOwner={!!isOwner}
        externalId={externalId}
        sphereColor={sphereColor}
      />
    ),
  task: ({ trune: { id, task, isOwner }, sphereColor }) =>
    typeof task === 'number' && (
      <MessageTask taskId={task} truneId={id} isOwner={!!isOwner} sphereColor={sphereColor} />
    ),
  // An empty object counts as no gift, hence the look at its keys.
  gift: ({ trune: { gift, owner }, sphereColor }) =>
    gift &&
    Object.keys(gift).length > 0 && (
      <Gift gift={gift} giver={owner?.login} sphereColor={sphereColor} />
    ),
  // No condition is needed here, as AutoDelete itself checks for a lifetime.
  autoDelete: ({ trune, sphereColor }) => <AutoDelete trune={trune} color={sphereColor} />,
  scheduled: ({ trune: { scheduled_at: at }, sphereColor }) =>
    !!at && <ScheduledMessage scheduledAt={at} color={sphereColor} />,
  // Unlike an event, ad or task, the survey is passed on whole and not by its id.
  survey: ({ trune: { survey, isOwner, isAdmin }, sphereColor }) =>
    survey && (
      <SurveyCard survey={survey} isOwner={!!isOwner} isAdmin={!!isAdmin} color={sphereColor} />
    ),
  // An array in this field counts as no article. The flag tells the card whether text stands above
  // it.
  article: ({ trune: { article, string_original: text }, sphereColor }) =>
    article &&
    !Array.isArray(article) && (
      <ArticleCard article={article} color={sphereColor} hasOriginalString={!!text} />
    ),
};

export function MessageAttachmentsManager(props: Props) {
  // Object.entries keeps the order in which these names are written, so moving an entry in BLOCKS
  // moves it on the screen. The kind is a stable key, as it occurs once per post.
  return Object.entries(BLOCKS).map(([kind, draw]) => (
    <Fragment key={kind}>{draw(props)}</Fragment>
  ));
}
