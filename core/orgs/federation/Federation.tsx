import { FlashList } from '@shopify/flash-list';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useLoad } from '../../store/useLoad';
import type { FederationOrg } from '../../tables/federations';
import { SPACING_L, SPACING_XS } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { SUB_ORGANIZATIONS } from '../requests';
import { TypeMember } from '../selectors';
import { type FederationEntry, FederationItem } from './FederationItem';

const NOT_FOR_VISITORS = { message: 'visitors-no-permission-error' };

export function buildFederationData(list: FederationOrg[]): FederationEntry[] {
  return list.map((org) => {
    const { id, name, logo } = org as FederationEntry;
    return { id, name: name ?? '', logo, ...('color' in org && { color: org.color as string }) };
  });
}

type Props = {
  data: FederationEntry[];
  isLoading: boolean;
  typeMember: number;
  onRetry?: () => void;
};

/** The organizations of a federation. */
export function Federation({ data, isLoading, typeMember, onRetry }: Props) {
  const { config } = useConfigContext();
  const color = config.color.primary;
  return (
    <FlashList
      data={data}
      keyExtractor={({ id }) => String(id ?? 0)}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <FederationItem item={item} />
        </RecordBoundary>
      )}
      ItemSeparatorComponent={Gap}
      contentContainerStyle={data.length === 0 && styles.empty}
      ListEmptyComponent={
        <NoCommunity isLoading={isLoading} typeMember={typeMember} onRetry={onRetry} />
      }
      ListFooterComponent={
        isLoading && data.length > 0 ? (
          <ActivityIndicator color={color} style={styles.padded} />
        ) : (
          Gap
        )
      }
    />
  );
}

const Gap = () => <View style={styles.gap} />;

function NoCommunity({ isLoading, typeMember, onRetry }: Omit<Props, 'data'>) {
  const { failure } = useLoad(SUB_ORGANIZATIONS);
  const isRefused = failure?.message === 'error-no-permission';
  // Whoever hasn't loaded the organization counts as its visitor: a lost load says more.
  const isHidden = isRefused || (typeMember === TypeMember.VISITOR && !failure);
  return (
    <EmptyComponent
      isLoading={isLoading}
      failure={isHidden ? NOT_FOR_VISITORS : failure}
      onRetry={isHidden ? undefined : onRetry}
    />
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 1 },
  gap: { height: SPACING_XS },
  padded: { padding: SPACING_L },
});
