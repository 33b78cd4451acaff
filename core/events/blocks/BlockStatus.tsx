import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { COLOR_GREY_DARK, COLOR_WHITE_DEFAULT, FONT_BOLD, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

type Props = {
  statusName: string;
  statusColor?: string;
  height?: number;
  statusWrapperStyle?: StyleProp<ViewStyle>;
};

export function BlockStatus({
  statusName,
  statusColor = COLOR_GREY_DARK,
  height = 22,
  statusWrapperStyle,
}: Props) {
  return (
    <View style={[styles.chip, { height, borderRadius: height / 2 }, statusWrapperStyle]}>
      <KvText numberOfLines={1} style={[styles.text, { color: statusColor }]}>
        {statusName}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '55%',
    paddingHorizontal: SPACING_S,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  text: { flexShrink: 1, fontSize: 13, fontFamily: FONT_BOLD },
});
