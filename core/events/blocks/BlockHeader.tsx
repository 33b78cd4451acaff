import { StyleSheet, View } from 'react-native';
import {
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { header } from '../../ui/styles/eventCard';
import { BlockStatus } from './BlockStatus';

type Props = {
  icon: IconName;
  type: string;
  subtype?: string;
  sphereColor?: string;
  currentStatus?: string;
  statusColor?: string;
  /** Makes the status a button. */
  canUpdateStatus?: boolean;
  onPress?: () => void;
};

/** The coloured band at the top of what a post carries. */
export function BlockHeader({
  icon,
  type,
  subtype,
  sphereColor = COLOR_GREY_NIGHT,
  currentStatus,
  statusColor,
  canUpdateStatus = false,
  onPress,
}: Props) {
  const color = statusColor ?? COLOR_GREY_NIGHT;
  return (
    <View style={[styles.band, { backgroundColor: sphereColor }]}>
      <View style={header.iconWrapper}>
        <KvIcon name={icon} size={24} color={COLOR_WHITE_DEFAULT} />
      </View>
      <KvText numberOfLines={2} style={styles.type}>
        {type}
        {!!subtype && <KvText style={styles.subtype}>{` • ${subtype}`}</KvText>}
      </KvText>
      {!!currentStatus &&
        (canUpdateStatus ? (
          <KvButton
            aria-label={currentStatus}
            height={25}
            shadow={5}
            onPress={onPress}
            style={styles.button}
          >
            <KvText numberOfLines={1} style={[styles.status, { color }]}>
              {currentStatus}
            </KvText>
            <KvIcon name="chevron-down" size={12} color={color} />
          </KvButton>
        ) : (
          <BlockStatus height={26} statusName={currentStatus} statusColor={statusColor} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    paddingHorizontal: SPACING_S,
    borderTopLeftRadius: SPACING_S,
    borderTopRightRadius: SPACING_S,
  },
  type: { flex: 1, fontSize: 18, color: COLOR_WHITE_DEFAULT },
  subtype: { fontSize: 14, color: COLOR_WHITE_DEFAULT },
  button: { maxWidth: '55%', gap: SPACING_XS, paddingHorizontal: SPACING_S },
  status: { flexShrink: 1, fontSize: 13, fontFamily: FONT_BOLD },
});
