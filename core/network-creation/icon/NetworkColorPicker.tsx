/*
 * Edits a draft of a colour and a picture, copied from the route's value when the dialog opens.
 * The preview's button changes the picture and the wheel changes the colour, both in local state.
 * The validate button hands the draft to action; closing the page in another way drops it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { pickSingleImage } from '../../device/files/pickers';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { pickInto } from '../../store/pickInto';
import { FONT_REGULAR, SPACING_M, SPACING_S } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { ClosablePage } from '../components/ClosablePage';
import { PageTitle } from '../components/PageTitle';
import type { NetworkIconValue, TypeNetworkCreation } from '../types';
import { ColorWheel } from './ColorWheel';
import { NetworkIconColorPicture } from './NetworkIconColorPicture';

export type NetworkColorPickerRouteParams = {
  titleI18n: string;
  descriptionI18n: string;
  networkType: TypeNetworkCreation;
  value: NetworkIconValue;
  /** Called only when the user validates. */
  action: (value: NetworkIconValue) => void;
};

/** Changes the colour and the picture of a new sphere or organization. */
export function NetworkColorPicker({ route }: ScreenProps<NetworkColorPickerRouteParams>) {
  const { titleI18n, descriptionI18n, networkType, value, action } = route.params;
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const [color, setColor] = useState(value.color);
  const [source, setSource] = useState(value.source);
  // Scrolling is off while a finger is on the wheel or the slider. Otherwise a vertical drag on
  // the wheel could scroll the page instead of choosing a colour.
  const [isDragging, setIsDragging] = useState(false);

  // One button serves both purposes: it clears a picture that is there, and opens the gallery
  // picker when there is none. An undefined source makes the preview fall back to its default
  // image.
  const pickOrRemove = () =>
    source ? setSource(undefined) : pickInto(setSource, () => pickSingleImage({ isRound: true }));

  // The draft travels to action inside the callback given to close, with the colour and picture of
  // the render in which the button was pressed.
  return (
    <ClosablePage onClose={() => close()}>
      <ScrollView scrollEnabled={!isDragging} contentContainerStyle={styles.page}>
        <PageTitle>{t(titleI18n)}</PageTitle>
        <KvText style={styles.description}>{t(descriptionI18n)}</KvText>
        <NetworkIconColorPicture
          type={networkType}
          color={color}
          source={source}
          onPicturePress={pickOrRemove}
        />
        <ColorWheel color={color} onChange={setColor} onDragging={setIsDragging} />
        <Button onPress={() => close(() => action({ color, source }))}>{t('validate')}</Button>
      </ScrollView>
    </ClosablePage>
  );
}

const styles = StyleSheet.create({
  page: { gap: 6, paddingHorizontal: SPACING_M, paddingBottom: SPACING_S },
  description: { fontFamily: FONT_REGULAR, textAlign: 'center' },
});
