import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { CLOSE, OPEN } from '../../tables/bids';
import { MarkdownWithErrorBoundary } from '../../text/Markdown';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREEN_DEFAULT,
  COLOR_GREY_DARK,
  COLOR_GREY_NIGHT,
  SPACING_XS,
} from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { content } from '../../ui/styles/eventCard';
import { BlockContent } from '../blocks/BlockContent';
import { BlockHeader } from '../blocks/BlockHeader';
import { ViewMoreButton } from '../blocks/ViewMoreButton';
import { filterTags } from './filterTags';
import { updateBid } from './requests';
import { Tags } from './Tags';

type Props = {
  bidId: number;
  truneId: number;
  externalId: string;
  sphereColor: string;
  isOwner: boolean;
  /** The post's text. */
  title: string;
};

const TAGS_IN_A_ROW = 2;

/** The ad of a post. */
export function BidCard({ bidId, truneId, externalId, sphereColor, isOwner, title }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const bid = useAppSelector(({ bids }) => bids.byId[bidId]);
  if (!bid) return null;
  const filteredTags = filterTags(bid.tags);
  const { type, categories, subcategories } = filteredTags;
  const statusText = (status: number) => t(status === OPEN ? 'ad-status-open' : 'ad-status-close');
  const loadPickerModal = () =>
    openRoute(navigation, 'SelectPickerModal', {
      values: [OPEN, CLOSE].map((value) => ({ value, label: statusText(value).toUpperCase() })),
      initialValue: bid.status,
      action: (picked) => dispatch(updateBid({ id: bidId, truneId }, picked)),
    });
  const more = Math.max(categories.length, subcategories.length) > TAGS_IN_A_ROW && (
    <ViewMoreButton
      sphereColor={sphereColor}
      onPress={() => openRoute(navigation, 'BidModal', { filteredTags })}
    />
  );
  const hasPlace = !!bid.zipcode && bid.zipcode !== '0';
  const text = bid.original_body || bid.body;
  return (
    <View style={content.card}>
      <BlockHeader
        icon="bid"
        type={type && t(`ad-${type}`)}
        sphereColor={sphereColor}
        currentStatus={statusText(bid.status)}
        statusColor={bid.status === OPEN ? COLOR_GREEN_DEFAULT : COLOR_GREY_NIGHT}
        canUpdateStatus={isOwner}
        onPress={loadPickerModal}
      />
      <BlockContent title={title}>
        <Tags data={categories} bgColor={COLOR_GREY_NIGHT} limit={TAGS_IN_A_ROW}>
          {subcategories.length === 0 && more}
        </Tags>
        <Tags data={subcategories} bgColor={COLOR_GREY_DARK} limit={TAGS_IN_A_ROW}>
          {more}
        </Tags>
        {hasPlace && (
          <KvText style={[content.line, styles.place]}>
            {bid.city ? `${bid.city}, ${bid.zipcode}` : bid.zipcode}
          </KvText>
        )}
        {!!text && (
          <MarkdownWithErrorBoundary
            string={text}
            externalId={externalId}
            color={COLOR_BLACK_DEFAULT}
          />
        )}
      </BlockContent>
    </View>
  );
}

const styles = StyleSheet.create({ place: { marginTop: SPACING_XS, marginBottom: -2 } });
