import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { hasAttachments, removeDocument, removeGif, removePicture } from '../../composer/composer';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { releasePicked } from '../../store/pickedFiles';
import type { ComposerAttachments, PickedFile } from '../../tables/attachments';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvIcon } from '../../ui/KvIcon';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { openRoute } from '../../ui/routes/openRoute';
import { VideoThumbnail } from '../bubble/VideoThumbnail';

type Props = { composer: string; attachments: ComposerAttachments };

const CROSS = 24;

/** What will be sent with the next press. Each can be looked at, or taken out. */
export function AttachmentThumbnailList({ composer, attachments }: Props) {
  const dispatch = useAppDispatch();
  if (!hasAttachments(attachments)) return null;
  const drop = (remove: typeof removePicture | typeof removeDocument, file: PickedFile) => {
    dispatch(remove(composer, file));
    releasePicked([file]);
  };
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={styles.row}
    >
      {attachments.gifs.map((gif) => (
        <Removable key={gif.id} name="GIF" onRemove={() => dispatch(removeGif(composer, gif))}>
          <AttachmentThumbnail url={gif.preview} name={gif.alt} />
        </Removable>
      ))}
      {attachments.pictures.map((file) => (
        <Removable key={file.path} name={file.filename} onRemove={() => drop(removePicture, file)}>
          <AttachmentThumbnail url={file.path} name={file.filename} />
        </Removable>
      ))}
      {attachments.documents.map((file) => (
        <Removable key={file.path} name={file.filename} onRemove={() => drop(removeDocument, file)}>
          <VideoThumbnail url={file.path} filename={file.filename} style={styles.thumbnail} />
        </Removable>
      ))}
    </ScrollView>
  );
}

function AttachmentThumbnail({ url, name }: { url: string; name?: string }) {
  const navigation = useNavigation();
  const source = usePictureSource(url);
  const open = () =>
    openRoute(navigation, 'PhotoViewerModal', { photos: [{ url }], initialIndex: 0 });
  return (
    <Touchable aria-label={name} onPress={open}>
      <Image source={source} accessible={false} style={styles.thumbnail} />
    </Touchable>
  );
}

type RemovableProps = { name?: string; onRemove: () => void; children: ReactNode };

function Removable({ name = '', onRemove, children }: RemovableProps) {
  const { t } = useTranslationContext();
  return (
    <View style={styles.item}>
      {children}
      <Touchable
        aria-label={`${controlLabel(t, 'delete')} ${name}`}
        hitSlop={touchSlop(CROSS)}
        onPress={onRemove}
        style={styles.cross}
      >
        <KvIcon name="close-small" size={12} color={COLOR_WHITE_DEFAULT} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 0, marginTop: -9 },
  row: { gap: 5, paddingHorizontal: SPACING_S, paddingBottom: SPACING_S },
  // Android hands no press to what lies outside its parent.
  item: { paddingTop: 9, paddingRight: 9 },
  thumbnail: { width: 60, height: 60, borderRadius: 6, backgroundColor: COLOR_GREY_NIGHT },
  cross: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: CROSS,
    height: CROSS,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CROSS / 2,
    borderWidth: 2,
    borderColor: COLOR_WHITE_DEFAULT,
    backgroundColor: COLOR_BLACK_DEFAULT,
  },
});
