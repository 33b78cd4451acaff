/*
 * Explains something with an optional title, text and picture, each left out when its parameter is
 * missing. The route may be opened without any parameters. The cross, the back action and a press
 * beside the card all just close it.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import history from '../../assets/visuel-historique.png';
import bequest from '../../assets/visuel-legs.png';
import publicPortal from '../../assets/visuel-portail-public.png';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_L } from '../../theme/theme';
import { CloseButton } from '../buttons/CloseButton';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { DialogCard, DialogText, DialogTitle } from './DialogCard';
import { Modal } from './Modal';

/** The two texts are catalogue keys. */
export type MoreInfoRouteParams = { i18nTitle?: string; i18nDesc?: string; imageName?: string };

/**
 * Bundled pictures need static imports, so a name from the route is looked up here. Two names
 * share the bequest picture, and a name that is not listed shows none.
 */
const PICTURES = new Map([
  ['visuel-portail-public', publicPortal],
  ['visuel-historique', history],
  ['authorize_message_bequest-learn-more-image', bequest],
  ['authorize_box_docs_bequest-learn-more-image', bequest],
]);

/** Explains a choice. */
export function MoreInfo({ route }: ScreenProps<MoreInfoRouteParams | undefined>) {
  // The cross is placed among the children rather than through `DialogCard`'s `onClose`, so it
  // takes up room above the texts and scrolls with them.
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const { i18nTitle, i18nDesc, imageName = '' } = route.params ?? {};
  const picture = PICTURES.get(imageName);
  return (
    <Modal onClose={() => close()}>
      <DialogCard style={styles.card}>
        <CloseButton onPress={() => close()} />
        <View style={styles.texts}>
          {i18nTitle && <DialogTitle>{t(i18nTitle)}</DialogTitle>}
          {i18nDesc && <DialogText>{t(i18nDesc)}</DialogText>}
          {picture && <Image source={picture} accessible={false} style={styles.picture} />}
        </View>
      </DialogCard>
    </Modal>
  );
}

/**
 * The card gives up its padding so that the cross can sit at the edge; `texts` restores it at the
 * sides and the bottom.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 10, padding: 0 },
  picture: { alignSelf: 'center', width: 220, height: 140 },
  texts: { gap: SPACING_L, paddingHorizontal: SPACING_L, paddingBottom: SPACING_L },
});
