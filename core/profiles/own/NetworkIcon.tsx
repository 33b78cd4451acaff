import { useConfigContext } from '../../config/ConfigProvider';
import { type ProfileOwner, ProfileType } from '../../tables/profilesV2';
import { KvIcon } from '../../ui/KvIcon';

/** The sign of a profile's sphere or organization, in its colour. */
export function NetworkIcon({ type, entity }: ProfileOwner) {
  const { config } = useConfigContext();
  return (
    <KvIcon
      name={type === ProfileType.SPHERE ? 'sphere' : 'org-menu'}
      size={18}
      color={entity?.color_theme?.hexa ?? config.color.primary}
    />
  );
}
