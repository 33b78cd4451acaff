import { useNavigation } from '@react-navigation/native';
import { Image, type ImageProps } from 'expo-image';
import { ActivityIndicator, StyleSheet, View, type ViewStyle } from 'react-native';
import { COLOR_GREY_MEDIUM, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { useVideoFrame } from '../../ui/media/useVideoFrame';
import { openRoute } from '../../ui/routes/openRoute';

type Props = {
  url: string;
  /** Another address of the same video, to take the picture from. */
  pictureOf?: string;
  filename?: string;
  onLoad?: ImageProps['onLoad'];
  style: ViewStyle;
};

/** A video's first picture, or its name until there is one. A press plays it. */
export function VideoThumbnail({ url, pictureOf = url, filename, onLoad, style }: Props) {
  const navigation = useNavigation();
  const { frame, isDrawing } = useVideoFrame(pictureOf);
  return (
    <Touchable
      aria-label={filename}
      onPress={() => openRoute(navigation, 'VideoPreviewerModal', { uri: url })}
      style={[styles.box, style]}
    >
      {frame ? (
        <Image source={frame} accessible={false} onLoad={onLoad} style={StyleSheet.absoluteFill} />
      ) : (
        <KvText numberOfLines={1} style={styles.name}>
          {filename}
        </KvText>
      )}
      <View style={[styles.badge, !isDrawing && styles.ring]}>
        {isDrawing ? (
          <ActivityIndicator size={12} color={COLOR_WHITE_DEFAULT} />
        ) : (
          <KvIcon name="player" size={12} color={COLOR_WHITE_DEFAULT} />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden', backgroundColor: COLOR_GREY_MEDIUM },
  name: { margin: 6, fontSize: 12, textAlign: 'right', color: COLOR_WHITE_DEFAULT },
  badge: {
    position: 'absolute',
    left: 6,
    bottom: 6,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  ring: { borderWidth: 2, borderColor: COLOR_WHITE_DEFAULT },
});
