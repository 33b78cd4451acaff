import { useNavigation } from '@react-navigation/native';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { openRoute } from '../../ui/routes/openRoute';

/** Opens the search within an organization. */
export function SearchButton({ orgId, category }: { orgId: number; category: 'all' | 'articles' }) {
  const navigation = useNavigation();
  const open = () =>
    openRoute(navigation, 'UnifiedSearch', { scope: 'ORGANIZATION', category, orgId });
  return <HeaderRight icon="search" iconSize={22} onPress={open} />;
}
