/*
 * Draws a row with an icon and a text for each of the known settings that applies to the sphere. A
 * fixed table gives the order, the icons and the conditions, and the component only filters it
 * against the given options, so a new setting needs an entry there and its two texts.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_LIGHT, SPACING_S } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { isEnabled, type Setting, type SphereOptions } from '../options';

/**
 * With needsOrg the row is dropped for a sphere without an organization; with onlyEnabled it is
 * dropped while the setting is off.
 */
type Shown = { option: Setting; icon: string; size: number; needsOrg?: true; onlyEnabled?: true };

const SETTINGS: Shown[] = [
  { option: 'SHOW_HISTORY', icon: 'eye', size: 17 },
  { option: 'EVERYONE_CAN_INVITE', icon: 'invitation', size: 21 },
  { option: 'ALLOW_VISITORS', icon: 'visitor', size: 21, needsOrg: true },
  { option: 'RESTRICTED', icon: 'key', size: 21, needsOrg: true, onlyEnabled: true },
  { option: 'HIDE_USERS', icon: 'key', size: 21, needsOrg: true, onlyEnabled: true },
];

/** The main settings of a sphere, to be read only. */
export function SettingList({ options, hasOrg }: { options: SphereOptions; hasOrg: boolean }) {
  const { t } = useTranslationContext();
  return SETTINGS.map(({ option, icon, size, needsOrg, onlyEnabled }) => {
    const isOn = isEnabled(options, option);
    // A setting the options don't mention has no row, which differs from one that is there but
    // off. With an organization, ALLOW_VISITORS turned off still shows, as visitor-off at size 30,
    // while RESTRICTED turned off shows nothing.
    if (!options[option] || (needsOrg && !hasOrg) || (onlyEnabled && !isOn)) return null;
    return (
      <View key={option} style={styles.row}>
        <View style={styles.icon}>
          <KvIcon
            name={isOn ? icon : `${icon}-off`}
            size={isOn ? size : 30}
            color={COLOR_BLACK_LIGHT}
          />
        </View>
        <KvText numberOfLines={2} style={styles.label}>
          {t(`sphereSettings-opts-${option}-${isOn ? 'enabled' : 'disabled'}`)}
        </KvText>
      </View>
    );
  });
}

/**
 * The icon column is as wide as the largest icon, 30, so labels line up whether a setting is on or
 * off.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, minHeight: 44 },
  icon: { width: 30, alignItems: 'center' },
  label: { flex: 1, lineHeight: 20 },
});
