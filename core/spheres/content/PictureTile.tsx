import { Image } from 'expo-image';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useWhenConnected } from '../../store/reachability';
import { useAspectRatio } from '../../text/useAspectRatio';
import { usePictureFailure } from '../../text/usePictureFailure';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { usePictureSource } from '../../ui/links/usePictureSource';

type Props = {
  address: string;
  /** Its place among the pictures, from 1. */
  number: number;
  width: number;
  /** Without one it follows the picture's own shape. */
  height?: number;
  /** How many pictures come after it that have no tile. */
  more: number;
  onPress: () => void;
};

export function PictureTile({ address, number, width, height, more, onPress }: Props) {
  const { t } = useTranslationContext();
  const source = usePictureSource(address);
  const { aspectRatio, onLoad } = useAspectRatio(address);
  const { hasFailed, onError, retry } = usePictureFailure(source);
  const isMeasuring = !height && !aspectRatio && !hasFailed;
  return (
    <Touchable
      aria-label={t('picture-number', { number })}
      activeOpacity={0.8}
      onPress={onPress}
      style={[styles.tile, { width, height: height ?? width / (aspectRatio ?? 1) }]}
    >
      {hasFailed ? (
        <Missing onRetry={retry} />
      ) : (
        <Image
          source={source}
          recyclingKey={address}
          contentFit="cover"
          accessible={false}
          onLoad={height ? undefined : onLoad}
          onError={onError}
          style={StyleSheet.absoluteFill}
        />
      )}
      {isMeasuring && <ActivityIndicator color={COLOR_GREY_NIGHT} />}
      {more > 0 && (
        <View style={styles.veil}>
          <KvText style={styles.more}>{`+ ${more}`}</KvText>
        </View>
      )}
    </Touchable>
  );
}

/** A picture that a tunnel has kept away comes at its end. */
function Missing({ onRetry }: { onRetry: () => void }) {
  useWhenConnected(onRetry);
  return <KvIcon name="md-picture" size={40} color={COLOR_GREY_NIGHT} />;
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', backgroundColor: COLOR_GREY_MEDIUM },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  more: { fontSize: 25, color: COLOR_WHITE_DEFAULT },
});
