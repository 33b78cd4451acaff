/*
 * Lists what a composer holds in the store as a row of thumbnails that scrolls sideways. Pictures
 * come first, then videos, then GIFs, whatever the order in which they were added. Removing one
 * changes the store, which draws the row again.
 */
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { releasePicked } from '../store/pickedFiles';
import type { PickedFile } from '../tables/attachments';
import { SPACING_S, SPACING_XS } from '../theme/theme';
import { filterVideos } from '../ui/files';
import { getAttachments, removeDocument, removeGif, removePicture } from './composer';
import { Thumbnail } from './Thumbnail';

type Props = { composer: string; style?: StyleProp<ViewStyle> };

/** The pictures, videos and GIFs that wait in a composer. A press takes one out. */
export function ThumbnailAttachmentsList({ composer, style }: Props) {
  const dispatch = useAppDispatch();
  const { pictures, documents, gifs } = useAppSelector((state) => getAttachments(state, composer));
  // Videos are kept among the documents, as addFiles sorts out images alone. A document that is no
  // video gets no thumbnail here, and doesn't keep the row on screen.
  const videos = filterVideos(documents);
  if (pictures.length + videos.length + gifs.length === 0) return null;

  const drawFile = (file: PickedFile, isVideo: boolean) => (
    <Thumbnail
      key={file.path}
      uri={file.path}
      name={file.filename}
      isVideo={isVideo}
      onRemove={() => {
        // The file leaves the store before it is released, so no thumbnail is left pointing at a
        // released file. The removal must match the list that holds it: documents for a video,
        // pictures otherwise.
        dispatch((isVideo ? removeDocument : removePicture)(composer, file));
        releasePicked([file]);
      }}
    />
  );

  // With "always", a press reaches the thumbnail while the keyboard is up, and the keyboard stays.
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={[styles.row, style]}
    >
      {pictures.map((file) => drawFile(file, false))}
      {videos.map((file) => drawFile(file, true))}
      {gifs.map((gif) => (
        <Thumbnail
          key={gif.src}
          uri={gif.preview}
          name="GIF"
          onRemove={() => dispatch(removeGif(composer, gif))}
        />
      ))}
    </ScrollView>
  );
}

/**
 * A ScrollView grows by default; without these zeros the row could take height from its
 * neighbours.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 0 },
  row: {
    gap: SPACING_S,
    paddingHorizontal: SPACING_S,
    paddingTop: SPACING_XS,
    paddingBottom: SPACING_S,
  },
});
