import { View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import type { BaseContentHeaderProps } from '../ui/headers/BaseContentHeader';
import { BaseHeader } from '../ui/headers/BaseHeader';
import { ConnectionBanner } from '../ui/headers/ConnectionBanner';

/** The admission area's header, in the brand colour. */
export function PurgatoryHeader(props: BaseContentHeaderProps) {
  const { config } = useConfigContext();
  return (
    <View>
      <BaseHeader {...props} color={config.color.primary} />
      <ConnectionBanner />
    </View>
  );
}
