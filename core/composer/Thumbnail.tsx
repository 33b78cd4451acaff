/*
 * Shows one waiting attachment as a small square that is removed by a press anywhere on it. A
 * picture is drawn from its address, a video from a frame taken out of it, with a film icon on
 * top. The cross in the corner is a mere sign without a press handler of its own.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_XXS } from '../theme/theme';
import { controlLabel } from '../ui/buttons/controlLabel';
import { Touchable } from '../ui/buttons/Touchable';
import { KvIcon } from '../ui/KvIcon';
import { usePictureSource } from '../ui/links/usePictureSource';
import { useVideoFrame } from '../ui/media/useVideoFrame';

type Props = { uri: string; name?: string; isVideo?: boolean; onRemove: () => void };

export function Thumbnail({ uri, name = '', isVideo = false, onRemove }: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  // Hooks must run in the same order on every render, so both are called and the one that doesn't
  // apply gets undefined. While neither has a result, the grey background of the picture style
  // shows.
  const picture = usePictureSource(isVideo ? undefined : uri);
  const { frame } = useVideoFrame(isVideo ? uri : undefined);
  return (
    <Touchable aria-label={`${controlLabel(t, 'delete')} ${name}`} onPress={onRemove}>
      <Image source={picture ?? frame} style={styles.picture} />
      <View style={styles.badge}>
        <KvIcon name="close-circle" size={15} color={config.color.primary} />
      </View>
      {isVideo && (
        <KvIcon name="file-video" size={18} color={COLOR_WHITE_DEFAULT} style={styles.kind} />
      )}
    </Touchable>
  );
}

/**
 * The badge's radius is half of its 15-point icon, which makes the white behind it round.
 */
const styles = StyleSheet.create({
  picture: { width: 50, height: 50, borderRadius: 10, backgroundColor: COLOR_GREY_NIGHT },
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    borderRadius: 7.5,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  kind: { position: 'absolute', bottom: SPACING_XXS, left: SPACING_XXS },
});
