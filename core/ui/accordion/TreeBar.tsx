import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_NIGHT } from '../../theme/theme';
import { MaybeTouchable } from '../buttons/MaybeTouchable';
import { KvIcon } from '../KvIcon';
import { usePictureSource } from '../links/usePictureSource';
import {
  OFFSET_CARET_MARGIN,
  OFFSET_WIDTH,
  TreeLabel,
  treeStyles,
  WrapperChevron,
} from './treeParts';

type Props = {
  title: string;
  /** The address of a picture, drawn in place of the icon. */
  logo?: string;
  icon?: string;
  color?: string;
  onPress?: () => void;
  /** Both line the label up with those of the nodes beside it. */
  withWidthOffset?: boolean;
  withCaretMarginOffset?: boolean;
};

/** A leaf of a tree. */
export function TreeBar({
  title,
  logo,
  icon,
  color,
  onPress,
  withWidthOffset = false,
  withCaretMarginOffset = false,
}: Props) {
  const picture = usePictureSource(logo);
  return (
    <MaybeTouchable
      accessibilityRole="link"
      aria-label={title}
      onPress={onPress}
      style={treeStyles.header}
    >
      <View
        style={[
          styles.wrapper,
          withWidthOffset && { paddingLeft: OFFSET_WIDTH },
          withCaretMarginOffset && { marginLeft: OFFSET_CARET_MARGIN },
        ]}
      >
        {logo ? (
          <Image source={picture} accessible={false} style={styles.logo} />
        ) : (
          !!icon && <KvIcon name={icon} size={16} color={COLOR_GREY_NIGHT} />
        )}
        <TreeLabel color={color}>{title}</TreeLabel>
      </View>
      {!!onPress && <WrapperChevron />}
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  wrapper: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  logo: { width: 16, height: 16, borderRadius: 2 },
});
