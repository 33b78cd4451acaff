/*
 * Collects attachments for one composer from the camera, the gallery and the GIF search. A press
 * builds the entries of an action menu; each file source runs through pickFor, and its result goes
 * to addPicked, which sorts the files into the store. On mount, the result of an interrupted pick
 * for the same composer takes the same path. The composer must also be held by useAttachments
 * while files arrive, because addPicked releases files for a composer that it doesn't count as
 * open.
 */
import { useNavigation } from '@react-navigation/native';
import { Keyboard } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { os } from '../device/application';
import { recordError } from '../device/crashReports';
import type { Picked } from '../device/files/picked';
import { pickFromGallery, takePhoto, takeVideo } from '../device/files/pickers';
import { showSystemAlert } from '../device/systemAlert';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT } from '../theme/theme';
import { controlLabel } from '../ui/buttons/controlLabel';
import { Touchable } from '../ui/buttons/Touchable';
import { touchSlop } from '../ui/buttons/touchArea';
import type { ActionMenuButton } from '../ui/dialogs/ActionMenu';
import { useMount } from '../ui/hooks/useMount';
import { type IconName, KvIcon } from '../ui/KvIcon';
import { openRoute } from '../ui/routes/openRoute';
import { ButtonCircle } from './ButtonCircle';
import { addPicked } from './composer';
import { GifContext, openGifSearch } from './gifs/openGifSearch';
import { pickFor, takeInterruptedFor } from './interruptedPick';

type Props = {
  /** As `composerOf` names it. */
  composer: string;
  /** The sphere that is written to. */
  externalId?: string;
  /** In MB. An unknown limit refuses nothing. */
  maxFileSize?: number;
  /**
   * Passed on to the circle, which has no shadow by default.
   */
  hasShadow?: boolean;
  /** A chat has a GIF button of its own. */
  isChat?: boolean;
};

/**
 * The key is the translation key of the entry's name and also goes into the error report. A pick
 * may give one file, several or none.
 */
type Source = { key: string; icon: IconName; pick: () => Promise<Picked[] | Picked | undefined> };

/**
 * Marks the video with the type 'camera'. Without a video it passes undefined on, instead of an
 * object that holds nothing but the type.
 */
async function takeCameraVideo() {
  const video = await takeVideo();
  return video && { ...video, type: 'camera' };
}

/**
 * Stands in the order of the menu.
 */
const SOURCES: Source[] = [
  { key: 'common-take-photo', icon: 'camera', pick: takePhoto },
  { key: 'common-take-video', icon: 'visio', pick: takeCameraVideo },
  { key: 'common-access-gallery', icon: 'gallery', pick: pickFromGallery },
];

/** Opens the menu from which a composer gets pictures, videos and GIFs. */
export function AttachmentsButton(props: Props) {
  const { composer, externalId, maxFileSize, hasShadow, isChat = false } = props;
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();

  // No result becomes an empty list, and a single file a list of one. An empty list counts as
  // within the limit, so a cancelled pick that gives undefined raises no alert. When one of three
  // files is too large, the other two are still added and the alert shows once.
  const add = (picked: Picked[] | Picked = []) => {
    if (dispatch(addPicked(composer, [picked].flat(), maxFileSize))) return;
    showSystemAlert(t('newTrunePage-max-size-exceeded'), t('newTrunePage-upload-size-error'), [
      { text: 'OK' },
    ]);
  };
  // A failure here is recorded without a key or action, as no menu entry was pressed.
  useMount(() => {
    takeInterruptedFor(composer).then(add, (failure) => recordError('picker', failure));
  });

  const toEntry = ({ key, icon, pick }: Source): ActionMenuButton => {
    const isGallery = icon === 'gallery';
    // A label for the error report; it doesn't choose what runs.
    const action = isGallery ? 'ImagePicker.openPicker' : 'ImagePicker.openCamera';
    return {
      name: t(key),
      icon,
      // iOS shows no picker above a menu that is closing.
      isAsync: isGallery || os === 'ios',
      // A failed pick is recorded and the user sees no alert. The handler stands beside add in the
      // same then, so it gets failures of the pick, not errors thrown by add.
      onPress: () =>
        pickFor(composer, pick).then(add, (failure) =>
          recordError('picker', failure, { key, action }),
        ),
    };
  };

  const openMenu = () => {
    const gif: ActionMenuButton = {
      name: t('common-attach-gif'),
      icon: 'gif',
      // The composer's name is the context, which tells the search where a chosen GIF belongs.
      onPress: () =>
        openGifSearch(navigation, { context: GifContext.SPHERE, contextId: composer, externalId }),
    };
    // Outside a chat the GIF entry comes first, before the three file sources.
    const buttonsData = [...(isChat ? [] : [gif]), ...SOURCES.map(toEntry)];
    Keyboard.dismiss();
    openRoute(navigation, 'ActionMenuModal', { buttonsData });
  };

  return (
    <Touchable aria-label={controlLabel(t, 'attached')} hitSlop={touchSlop(40)} onPress={openMenu}>
      <ButtonCircle color={isChat ? undefined : config.color.primary} hasShadow={hasShadow}>
        <KvIcon
          name="attached"
          size={isChat ? 22 : 24}
          color={isChat ? COLOR_GREY_NIGHT : COLOR_WHITE_DEFAULT}
        />
      </ButtonCircle>
    </Touchable>
  );
}
