import { FlatList, StyleSheet, View } from 'react-native';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import {
  initialReactions,
  type ReactionEntry,
  type ReactionListType,
} from '../../tables/reactions';
import { COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { LINE_HEIGHT, SCREEN_HEIGHT_PADDING_BOTTOM } from '../../ui/dialogs/BottomSheets';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import { PersonCard } from '../../ui/people/PersonCard';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { KvReaction } from './KvReaction';
import { listReactions, type ReactionTarget, reactionsLoad } from './requests';

type Props = { messageId: number; reactionType: ReactionListType; contextType: ReactionTarget };

/** Who gave this kind of reaction, the latest first. */
export function ReactionViewers({ messageId, reactionType, contextType }: Props) {
  const dispatch = useAppDispatch();
  const { data, refresh, loaded } = useAppSelector(
    ({ reactions }) => reactions[messageId] ?? initialReactions,
  );
  const rows = data
    .filter(({ type }) => reactionType === 'ALL' || type === reactionType)
    .sort((one, other) => other.timestamp - one.timestamp);
  const ask = (isRefresh = false) =>
    dispatch(listReactions(contextType, messageId, reactionType, isRefresh));
  const isRefresh = refresh.includes(reactionType);

  useMount(() => void ask());

  return (
    <FlatList
      data={rows}
      keyExtractor={({ type, person }) => `${person.login} ${type}`}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <Viewer {...item} />
        </RecordBoundary>
      )}
      refreshControl={
        <RefreshControl
          color={COLOR_GREY_NIGHT}
          refreshing={isRefresh}
          onRefresh={() => void ask(true)}
        />
      }
      ListFooterComponent={
        isRefresh || (rows.length > 0 && loaded.includes(reactionType)) ? undefined : (
          <EmptyComponent
            load={reactionsLoad(messageId, reactionType)}
            loaderSize="small"
            onRetry={ask}
          />
        )
      }
      contentContainerStyle={styles.list}
    />
  );
}

function Viewer({ type, person }: ReactionEntry) {
  return (
    <View style={styles.row}>
      <PersonCard
        avatar={person.avatar}
        fullName={person.complete_name}
        login={person.login}
        isOrgAdmin={person.org_admin}
        isSphereAdmin={person.sphere_admin}
      />
      <KvReaction type={type} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: 37 + SCREEN_HEIGHT_PADDING_BOTTOM + LINE_HEIGHT },
  row: { flexDirection: 'row', alignItems: 'center', height: 70, paddingHorizontal: SPACING_M },
});
