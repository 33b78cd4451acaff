import { useLayoutEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { ReactionListType, ReactionType } from '../../tables/reactions';
import { COLOR_BLACK_LIGHT, SPACING_XS } from '../../theme/theme';
import {
  BottomSheets,
  OFFSET_BOTTOM_SHEETS,
  SCREEN_HEIGHT_PADDING_BOTTOM,
} from '../../ui/dialogs/BottomSheets';
import { KvText } from '../../ui/KvText';
import { RoundedTabs } from '../../ui/layout/RoundedTabs';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { KvReaction } from './KvReaction';
import { givenKinds } from './kinds';
import { ReactionViewers } from './ReactionViewers';
import { type ReactionTarget, resetReactions } from './requests';

export type ReactionModalRouteParams = { type: ReactionTarget; messageId: number };

const LISTS: ReactionListType[] = ['ALL', 'LIKE', 'DISLIKE'];

const scenesOf = ({ type, messageId }: ReactionModalRouteParams) =>
  Object.fromEntries(
    LISTS.map((key) => [
      key,
      () => <ReactionViewers messageId={messageId} reactionType={key} contextType={type} />,
    ]),
  );

/** Who reacted to a post or comment: all together, and by kind. */
export function ReactionModal({ route }: ScreenProps<ReactionModalRouteParams>) {
  const { messageId } = route.params;
  const { t } = useTranslationContext();
  const { height: windowHeight } = useWindowDimensions();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const details = useAppSelector(
    ({ trunes, comments }) =>
      (trunes.byId[messageId] ?? comments.byId[messageId])?.reactions?.details,
  );
  const [scenes] = useState(() => scenesOf(route.params));

  // Before the lists ask, and before the rows of the last opening can show.
  useLayoutEffect(() => void dispatch(resetReactions(messageId)), [dispatch, messageId]);

  const counts = givenKinds(details).map((kind) => ({ kind, count: details?.[kind] ?? 0 }));
  const total = counts.reduce((sum, { count }) => sum + count, 0);
  const tabs: { key: string; title: string; kind?: ReactionType; count?: number }[] = [
    { key: 'ALL', title: t('common-all', { total }) },
    ...counts.map(({ kind, count }) => ({
      key: kind,
      title: `${t(kind.toLowerCase())} ${count}`,
      kind,
      count,
    })),
  ];
  const tallest = windowHeight + SCREEN_HEIGHT_PADDING_BOTTOM - OFFSET_BOTTOM_SHEETS;

  return (
    <BottomSheets
      withLine
      hitSlop={{ top: 0, height: 70 }}
      containerStyle={{ height: total > 5 ? tallest : Math.min(150 + 70 * total, tallest) }}
      onClose={() => close()}
    >
      <RoundedTabs
        routes={tabs}
        map={scenes}
        renderLabel={({ kind, count }) =>
          kind && (
            <View style={styles.label}>
              <KvReaction type={kind} size={18} />
              <KvText style={styles.count}>{count}</KvText>
            </View>
          )
        }
      />
    </BottomSheets>
  );
}

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS },
  count: { color: COLOR_BLACK_LIGHT },
});
