import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';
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
  links: ({ trune, externalId, isMinimallyVisible }) => (
    <MessageLinks
      text={trune.string_original}
      disabledLinks={trune.links_disabled}
      externalId={externalId}
      isMinimallyVisible={isMinimallyVisible}
    />
  ),
  pictures: ({ trune: { pictures } }) => !!pictures?.length && <PictureList pictures={pictures} />,
  docs: ({ trune: { docs } }) =>
    !!docs?.length && (
      <View style={{ marginTop: SPACING_INNER_TRUNE }}>
        <Docs docs={docs} />
      </View>
    ),
  autoDelete: ({ trune, sphereColor }) => <AutoDelete trune={trune} color={sphereColor} />,
  scheduled: ({ trune: { scheduled_at: at }, sphereColor }) =>
    !!at && at * 1000 > Date.now() && <ScheduledMessage scheduledAt={at} color={sphereColor} />,
  article: ({ trune: { article, string_original: text }, sphereColor }) =>
    article &&
    !Array.isArray(article) && (
      <ArticleCard article={article} color={sphereColor} hasOriginalString={!!text} />
    ),
};

export function MessageAttachmentsManager(props: Props) {
  return Object.entries(BLOCKS).map(([kind, draw]) => (
    <Fragment key={kind}>{draw(props)}</Fragment>
  ));
}
