import { Image } from 'expo-image';
import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getAccessToken } from '../session/auth';
import { useAppSelector } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import { SPACING_S } from '../theme/theme';
import { withAuthToken } from '../ui/links/accessToken';
import { toFullAddress } from '../ui/links/openLink';
import { usePictureSource } from '../ui/links/usePictureSource';
import { toAspectRatio, useAspectRatio } from './useAspectRatio';
import { usePictureFailure } from './usePictureFailure';

/** The attributes of its tag. */
type Props = { source: string; width?: string; height?: string; alt?: string };

const SHOWN = /^(https?:\/\/|data:image\/)/i;

const toPoints = (attribute: string) => Number(attribute.replace(/px$/, ''));

/** A picture inside a text: as wide as its tag says, and never wider than the text. */
export function Picture({ source, width = '', height = '', alt }: Props) {
  const available = useWindowDimensions().width - 2 * SPACING_S;
  const address = toFullAddress(source);
  const request = useSourceWithToken(address);
  const natural = useAspectRatio(address);
  const { hasFailed, onError, retry } = usePictureFailure(request);
  useWhenConnected(retry);
  if (hasFailed || source === '' || !SHOWN.test(address)) return null;

  const asked = toPoints(width);
  const isSmall = asked > 0 && asked < available;
  const written = toAspectRatio(asked, toPoints(height));
  const aspectRatio = isSmall ? (written ?? natural.aspectRatio) : (natural.aspectRatio ?? written);
  return (
    <View style={[styles.box, { width: isSmall ? asked : available }]}>
      <Image
        source={request}
        accessible={!!alt}
        accessibilityLabel={alt}
        contentFit="cover"
        onLoad={natural.onLoad}
        onError={onError}
        style={aspectRatio ? { width: '100%', aspectRatio } : styles.unmeasured}
      />
    </View>
  );
}

/** The platform wants the token of these pictures in their address too; the cache goes without. */
function useSourceWithToken(address: string) {
  const plain = usePictureSource(address);
  const token = useAppSelector(getAccessToken);
  const uri = withAuthToken(address, token);
  return useMemo(
    () => (uri === address ? plain : { ...plain, uri, cacheKey: address }),
    [plain, uri, address],
  );
}

const styles = StyleSheet.create({
  box: { maxWidth: '100%', paddingVertical: SPACING_S },
  // A view without a size loads nothing.
  unmeasured: { width: '100%', height: 1, opacity: 0 },
});
