import { View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppSelector } from '../../store/hooks';
import { getColorSelector, type SphereSource } from '../../tables/sphereColor';
import type { BaseContentHeaderProps } from './BaseContentHeader';
import { BaseHeader } from './BaseHeader';
import { ConnectionBanner } from './ConnectionBanner';

/** The base header in the colour of the route's sphere; its bar runs until the discussions are in. */
export function ChatHeader(props: BaseContentHeaderProps & SphereSource) {
  const { config } = useConfigContext();
  const sphereColor = useAppSelector((state) => getColorSelector(state, props));
  const isLoading = useAppSelector(({ discussions }) => discussions.isFetching);
  return (
    <View>
      <BaseHeader
        compact
        {...props}
        color={sphereColor ?? config.color.primary}
        isLoading={isLoading}
      />
      <ConnectionBanner />
    </View>
  );
}
