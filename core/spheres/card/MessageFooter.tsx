/*
 * Draws the bottom of a post in one of two forms, chosen by isTmp. A post still on its way shows
 * its sending state, with a spinner while it waits. Any other post shows the reaction buttons,
 * which dispatch toggleReaction, and a comment button if the sphere's options and the reader's
 * role allow it. The label size is worked out from the window width, so that both kinds of button
 * share one font size.
 */
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/rootReducer';
import type { TruneEntity } from '../../tables/trunes';
import { STATUS_ERROR, STATUS_WAITING_SENDING } from '../../tables/unsentWrites';
import { COLOR_GREY_NIGHT, COLOR_GREY_SEPARATOR, DEFAULT_FONT, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { SendingState } from '../../ui/SendingState';
import { isEnabled, Settings } from '../options';
import { getAllowedReactions } from '../reactions/kinds';
import { ReactionsButtons } from '../reactions/ReactionsButtons';
import { toggleReaction } from '../reactions/requests';
import { getInStaffSelector, getOptionsSelector } from '../selectors';

type Props = {
  message: TruneEntity;
  externalId: string;
  /** Absent in the thread itself. */
  goToThread?: () => void;
};

/**
 * Commenting is closed to ordinary members only when RESTRICTED and RESTRICTED_STAFF are both
 * enabled; then the staff selector decides. With just one of the two enabled, everybody is offered
 * the button.
 */
function offersComment(state: RootState, externalId: string) {
  const options = getOptionsSelector(state, { externalId });
  const isForStaff =
    isEnabled(options, Settings.RESTRICTED) && isEnabled(options, Settings.RESTRICTED_STAFF);
  return !isForStaff || getInStaffSelector(state, { externalId });
}

/** A post of which the platform doesn't say whether it may be disliked takes no reaction at all. */
function allowedWith(dislikeDisabled: TruneEntity['dislike_disabled']) {
  // Both undefined and null end here with an empty list. Of the booleans, true passes DISLIKE on
  // as the kind to leave out, and false leaves out nothing.
  if (typeof dislikeDisabled !== 'boolean') return [];
  return getAllowedReactions(dislikeDisabled ? ['DISLIKE'] : []);
}

/** What the row needs beside its labels: margins, thumbs and gaps. */
const BESIDE_LABELS = 110;

/** Long labels on a narrow phone get smaller, to stay in one row: a letter is about half as wide as high. */
const fitLabels = (labels: string, width: number) =>
  Math.min(15, Math.floor((width - BESIDE_LABELS) / (labels.length * 0.48)));

/** The buttons under a post, or how far its sending has come. */
export function MessageFooter({ message, externalId, goToThread }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  // With labels of 30 letters in all, a width of 320 gives (320 - 110) / 14.4, rounded down to 14;
  // a width of 390 gives 19, which is capped at 15. The comment label is counted even where its
  // button isn't shown, so the size doesn't depend on that.
  const fontSize = fitLabels(
    t('like') + t('dislike') + t('spherePage-comment'),
    useWindowDimensions().width,
  );
  // This selector has to stay above the branch on isTmp: React needs the same hooks on each
  // render, also when a post stops being temporary.
  const mayComment = useAppSelector((state) => offersComment(state, externalId));

  if (message.isTmp) {
    // Only STATUS_ERROR goes without the grey of waiting, so a failure stands out from the other
    // states. The spinner is narrower still and belongs to STATUS_WAITING_SENDING alone.
    const hasFailed = message.tmpStatus === STATUS_ERROR;
    return (
      <View style={styles.sending}>
        <SendingState
          status={message.tmpStatus}
          of={`post ${message.id}`}
          style={[styles.state, !hasFailed && styles.waiting]}
        />
        {message.tmpStatus === STATUS_WAITING_SENDING && (
          <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} />
        )}
      </View>
    );
  }
  // The comment button needs both the right to comment and a thread to go to, so within the thread
  // it is missing even for those who may write.
  return (
    <View style={styles.buttons}>
      <ReactionsButtons
        allowedReactions={allowedWith(message.dislike_disabled)}
        updateReaction={(type) => () => dispatch(toggleReaction('TRUNE', message.id, type))}
        myReaction={message.reactions?.mine}
        containerStyle={styles.reactions}
        fontSize={fontSize}
      />
      {goToThread && mayComment && (
        <Touchable onPress={goToThread} style={styles.comment}>
          <KvText style={{ fontSize, color: COLOR_GREY_NIGHT }}>{t('spherePage-comment')}</KvText>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Wrapping works together with minHeight: if the buttons don't fit beside each other, the row
 * grows instead of cutting them off.
 */
const styles = StyleSheet.create({
  sending: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
    height: 40,
  },
  state: { fontSize: 14, lineHeight: 19, fontFamily: DEFAULT_FONT },
  waiting: { color: COLOR_GREY_NIGHT },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    minHeight: 45,
    marginTop: SPACING_S,
    borderTopWidth: 1,
    borderColor: COLOR_GREY_SEPARATOR,
  },
  reactions: { marginRight: SPACING_S },
  comment: { height: 44, justifyContent: 'center', marginLeft: 'auto' },
});
