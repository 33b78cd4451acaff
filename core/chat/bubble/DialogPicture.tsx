import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions } from 'react-native';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { RemoteImage } from '../../ui/media/RemoteImage';
import { openRoute } from '../../ui/routes/openRoute';
import type { Attachment } from '../attachments';
import { useProportions } from './proportions';

type Props = { attachment: Attachment; size?: object };

/** Half as wide as the window, and square until its proportions are known. */
export function DialogPicture({ attachment: { url, name }, size }: Props) {
  const navigation = useNavigation();
  const width = useWindowDimensions().width / 2;
  // An echo names the uploaded picture: the one that is on the screen already stays, as long as
  // the phone's own copy can be read.
  const [shownUrl, setShownUrl] = useState(url);
  const source = usePictureSource(shownUrl);
  const { ratio, onLoad } = useProportions(shownUrl, size);
  const [hasFailed, setHasFailed] = useState(false);
  const open = () =>
    openRoute(navigation, 'PhotoViewerModal', { photos: [{ url }], initialIndex: 0 });
  return (
    <Touchable
      aria-label={name}
      onPress={open}
      style={[styles.box, { width, height: width * (ratio ?? 1) }]}
    >
      {hasFailed && <KvIcon name="gallery" size={30} color={COLOR_GREY_NIGHT} />}
      {!hasFailed && !ratio && <ActivityIndicator color={COLOR_GREY_NIGHT} />}
      <RemoteImage
        source={source}
        contentFit="cover"
        accessible={false}
        onLoad={(loaded) => {
          setHasFailed(false);
          onLoad(loaded);
        }}
        onError={() => (shownUrl === url ? setHasFailed(true) : setShownUrl(url))}
        style={StyleSheet.absoluteFill}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: COLOR_GREY_MEDIUM,
  },
});
