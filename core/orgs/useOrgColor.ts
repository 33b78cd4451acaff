import { useConfigContext } from '../config/ConfigProvider';
import { useAppSelector } from '../store/hooks';
import { getThemeColorOrgSelector } from './selectors';

/** The organization's colour as texts and glyphs take it, or the brand's while it is unknown. */
export function useOrgColor(orgId: number | undefined): string {
  const { config } = useConfigContext();
  const color = useAppSelector((state) => getThemeColorOrgSelector(state, { orgId }));
  return color ?? config.color.primary;
}
