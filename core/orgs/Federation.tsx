/*
 * Lists the organizations of a federation and explains an empty list. buildFederationData reduces
 * stored organizations to the entries that the list draws, and the caller passes these in with the
 * loading state and the member type. When there is nothing to show and nothing loading, EmptyText
 * chooses a message from the member type, the stored error and the connection.
 */
import { FlashList } from '@shopify/flash-list';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getErrorMessage } from '../api/errorMessages';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppSelector } from '../store/hooks';
import { useNetworkStatus } from '../store/reachability';
import type { FederationOrg } from '../tables/federations';
import { SPACING_L, SPACING_XS } from '../theme/theme';
import { KvText } from '../ui/KvText';
import { type FederationEntry, FederationItem } from './FederationItem';
import { getFederationError, TypeMember } from './selectors';

const NOT_FOR_VISITORS = { message: 'visitors-no-permission-error' };
const OUT_OF_REACH = { message: 'no-connexion' };

export function buildFederationData(list: FederationOrg[]): FederationEntry[] {
  return list.map((org) => {
    const { id, name, logo } = org as FederationEntry;
    // The colour key is added only if the source has one: spreading false adds nothing, so other
    // entries lack the key instead of holding undefined.
    return { id, name: name ?? '', logo, ...('color' in org && { color: org.color as string }) };
  });
}

type Props = { data: FederationEntry[]; isLoading: boolean; typeMember: number };

/** The organizations of a federation. */
export function Federation({ data, isLoading, typeMember }: Props) {
  const { config } = useConfigContext();
  const color = config.color.primary;
  // While an empty list loads, the large indicator stands alone. The footer's indicator needs at
  // least one entry, so the two don't appear together.
  return (
    <FlashList
      data={data}
      keyExtractor={({ id }) => String(id ?? 0)}
      renderItem={({ item }) => <FederationItem item={item} />}
      ItemSeparatorComponent={Gap}
      ListEmptyComponent={
        isLoading ? (
          <ActivityIndicator size="large" color={color} style={styles.padded} />
        ) : (
          <EmptyText typeMember={typeMember} />
        )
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

function EmptyText({ typeMember }: Pick<Props, 'typeMember'>) {
  const { t } = useTranslationContext();
  const error = useAppSelector(getFederationError);
  const { isInternetReachable } = useNetworkStatus();
  const unanswered = isInternetReachable ? null : OUT_OF_REACH;
  // Missing permission outranks the other reasons: a visitor who is also offline reads the
  // visitors' message.
  const isHidden = typeMember === TypeMember.VISITOR || error?.message === 'error-no-permission';
  // Next comes the stored error, then the lost connection. A member who is online and has no error
  // gets no message.
  const shown = isHidden ? NOT_FOR_VISITORS : (error ?? unanswered);
  return <KvText style={styles.padded}>{shown ? getErrorMessage(shown, t) : ''}</KvText>;
}

const styles = StyleSheet.create({
  gap: { height: SPACING_XS },
  padded: { padding: SPACING_L, textAlign: 'center' },
});
