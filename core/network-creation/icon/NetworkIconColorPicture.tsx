/*
 * Shows how the chosen colour and picture will look, with a round button at the corner. An
 * organization gets a square frame, a sphere a coloured disc inside a ring. The component keeps no
 * choice of its own: the parent decides in onPicturePress what a press does, and source decides
 * which icon and label the button carries.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import org from '../../assets/org.png';
import mask from '../../assets/sphere-mask.png';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_DARK, COLOR_GREY_MEDIUM, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { KvButton } from '../../ui/buttons/KvButton';
import { KvIcon } from '../../ui/KvIcon';
import { usePictureSource } from '../../ui/links/usePictureSource';
import type { NetworkIconValue, TypeNetworkCreation } from '../types';

/**
 * The frame's size includes its border of 2 on each side, so (96 - 4 - 80) / 2 = 6 remains free
 * between ring and disc.
 */
const FRAME = 96;
const DISC = 80;

type Props = NetworkIconValue & { type: TypeNetworkCreation; onPicturePress: () => void };

/** The dialog's large preview, with the button that picks a picture or takes it away. */
export function NetworkIconColorPicture({ type, color, source, onPicturePress }: Props) {
  const { t } = useTranslationContext();
  // Without a picked picture the images below fall back to the default of their type. In a sphere,
  // the disc's colour shows wherever the image over it is transparent; the square of an
  // organization doesn't use the colour.
  const picked = usePictureSource(source?.path);
  return (
    <View style={styles.box}>
      {type === 'org' ? (
        <View style={[styles.frame, styles.square]}>
          <Image source={picked ?? org} accessible={false} style={StyleSheet.absoluteFill} />
        </View>
      ) : (
        <View style={[styles.frame, styles.ring]}>
          <View style={[styles.disc, { backgroundColor: color }]}>
            <Image source={picked ?? mask} accessible={false} style={StyleSheet.absoluteFill} />
          </View>
        </View>
      )}
      <KvButton
        circleButton
        height={46}
        buttonColor={COLOR_GREY_DARK}
        aria-label={source ? controlLabel(t, 'delete') : t('common-access-gallery')}
        onPress={onPicturePress}
        style={styles.button}
      >
        <KvIcon name={source ? 'delete' : 'md-picture'} size={20} color={COLOR_WHITE_DEFAULT} />
      </KvButton>
    </View>
  );
}

/**
 * The hidden overflow cuts the images, which fill their parent, to its rounded corners. The box's
 * padding of 12 lets the button stand out: it covers 0 to 46 from the top while the frame begins
 * at 12, so they overlap by 34.
 */
const styles = StyleSheet.create({
  box: { alignSelf: 'center', paddingTop: 12, paddingHorizontal: 12 },
  frame: {
    width: FRAME,
    height: FRAME,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: COLOR_GREY_MEDIUM,
  },
  square: { borderRadius: 6, overflow: 'hidden' },
  ring: { borderRadius: FRAME / 2 },
  disc: { width: DISC, height: DISC, borderRadius: DISC / 2, overflow: 'hidden' },
  button: {
    position: 'absolute',
    top: 0,
    right: 0,
    borderWidth: 2,
    borderColor: COLOR_WHITE_DEFAULT,
  },
});
