/*
 * Draws one sign-in choice as a button with an optional picture and a one-line label. The parent
 * decides what a press does and whether the row is bordered, and that flag changes the height,
 * alignment and picture size together.
 */
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import apple from '../../assets/apple-icone.png';
import google from '../../assets/google-icone.png';
import sitemap from '../../assets/sitemap.png';
import { Provider } from '../../session/oauth';
import { COLOR_BLACK_DEFAULT } from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { KvText } from '../../ui/KvText';
import type { SignInProviderItem } from './OtherConnections';

type Props = { item: SignInProviderItem; isBordered: boolean; onPress: () => void };

/**
 * Null and undefined differ here: null, the directory, gets the sitemap picture, while undefined
 * or another provider gets none.
 */
function findPicture(provider: SignInProviderItem['provider']) {
  if (provider === Provider.GOOGLE) return google;
  if (provider === Provider.APPLE) return apple;
  return provider === null ? sitemap : undefined;
}

/**
 * The heights of 44 and 40 repeat those in the ROWS table of OtherConnections, which sizes its
 * waiting area from them, so change both together.
 */
export function OtherConnectionItem({ item, isBordered, onPress }: Props) {
  const picture = item.withImage ? findPicture(item.provider) : undefined;
  return (
    <KvButton
      height={isBordered ? 44 : 40}
      onPress={onPress}
      style={[styles.row, isBordered ? styles.bordered : styles.plain]}
    >
      {picture && (
        <Image
          source={picture}
          accessible={false}
          contentFit="contain"
          style={isBordered ? styles.smallPicture : styles.picture}
        />
      )}
      <KvText numberOfLines={1} style={styles.label}>
        {item.label}
      </KvText>
    </KvButton>
  );
}

/**
 * Picture and margin take 43 before a plain label (25 + 18) and 32 before a bordered one (20 +
 * 12). The label may shrink, so a long one is cut to its line instead of pushing past the button.
 */
const styles = StyleSheet.create({
  row: { minWidth: 225 },
  plain: { justifyContent: 'flex-start' },
  bordered: { borderWidth: 1, borderColor: COLOR_BLACK_DEFAULT },
  picture: { width: 25, height: 25, marginRight: 18 },
  smallPicture: { width: 20, height: 20, marginRight: 12 },
  label: { flexShrink: 1, fontSize: 18 },
});
