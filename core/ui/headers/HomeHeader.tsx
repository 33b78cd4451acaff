import { View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppSelector } from '../../store/hooks';
import { checkIfRefreshing } from '../../tables/ui';
import type { BaseContentHeaderProps } from './BaseContentHeader';
import { BaseHeader } from './BaseHeader';
import { ConnectionBanner } from './ConnectionBanner';

/** The base header in the brand colour; its bar runs while the home summary loads. */
export function HomeHeader(props: BaseContentHeaderProps) {
  const { config } = useConfigContext();
  const isLoading = useAppSelector(
    ({ summary, ui }) => summary.isLoading || checkIfRefreshing(ui, 'REFRESH_SUMMARY'),
  );
  return (
    <View>
      <BaseHeader {...props} color={config.color.primary} isLoading={isLoading} />
      <ConnectionBanner />
    </View>
  );
}
