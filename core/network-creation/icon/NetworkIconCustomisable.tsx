/*
 * Shows the current picture and colour of a form and opens NetworkColorPickerModal to change them.
 * The form owns the value: it comes in as a prop, goes to the dialog as a route parameter, and
 * returns through onChange, which the dialog receives as its action. Until the form passes the new
 * value back, this component looks the same.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import org from '../../assets/org.png';
import sphere from '../../assets/sphere.png';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { openRoute } from '../../ui/routes/openRoute';
import { pill } from '../../ui/styles/pill';
import type { NetworkIconValue, TypeNetworkCreation } from '../types';

const SIZE = 70;
/** How far the badge reaches past the picture. */
const OVERHANG = { right: 22, bottom: 14 };

/**
 * Looked up by the network's type, so a new type needs an entry here. The title is a catalogue
 * key, used both for the button's label and for the dialog's heading.
 */
const KINDS = {
  org: { title: 'customize-your-org', picture: org, borderRadius: 6 },
  sphere: { title: 'customize-your-sphere', picture: sphere, borderRadius: SIZE / 2 },
};

type Props = {
  type: TypeNetworkCreation;
  value: NetworkIconValue;
  onChange: (value: NetworkIconValue) => void;
  style?: StyleProp<ViewStyle>;
};

/** A form's picture, with a badge in its colour. A press opens the dialog that changes both. */
export function NetworkIconCustomisable({ type, value, onChange, style }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const picked = usePictureSource(value.source?.path);
  const { title, picture, borderRadius } = KINDS[type];

  // The dialog gets the value and the onChange of the render in which the press happened; later
  // changes to these props don't reach its parameters.
  const open = () =>
    openRoute(navigation, 'NetworkColorPickerModal', {
      titleI18n: title,
      descriptionI18n: 'choose-color-picker-and-image',
      networkType: type,
      value,
      action: onChange,
    });

  return (
    <Touchable aria-label={t(title)} onPress={open} style={[styles.box, style]}>
      <Image
        source={picked ?? picture}
        accessible={false}
        style={[styles.picture, { borderRadius }]}
      />
      <View style={[pill({ height: 45, color: value.color, isCircle: true }), styles.badge]}>
        <KvIcon name="edit" size={20} color={COLOR_WHITE_DEFAULT} />
      </View>
    </Touchable>
  );
}

/**
 * The left margin repeats the overhang on the right, so that the picture is centred, not picture
 * and badge together. The outer width is 22 + 70 + 22 = 114 and the picture spans 22 to 92, with
 * its middle at 57.
 */
const styles = StyleSheet.create({
  box: {
    alignSelf: 'center',
    width: SIZE + OVERHANG.right,
    height: SIZE + OVERHANG.bottom,
    marginLeft: OVERHANG.right,
    marginBottom: 8,
  },
  picture: { width: SIZE, height: SIZE },
  badge: { position: 'absolute', right: 0, bottom: 0 },
});
