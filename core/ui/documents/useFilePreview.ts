/*
 * Turns a press on a document into a local file for the system's viewer, or into the app's own
 * video screen. The hook gathers navigation, store and translation; `downloadAndShow` then checks
 * the address, gets a local copy from the picked files or through the file cache, and opens it.
 * One abort controller ties that work to the screen, so leaving it cancels the download and keeps
 * its failure quiet.
 */
import { useNavigation } from '@react-navigation/native';
import { encodeComponent } from '../../api/apiPath';
import { NetworkError } from '../../api/errors';
import { openUrl } from '../../device/addresses/urlOpener';
import { os } from '../../device/application';
import { openDownload } from '../../device/files/downloads';
import { typeOfName } from '../../device/files/fileTypes';
import { copyIdOf, readableAddress } from '../../device/files/pickedCopies';
import { showSystemAlert } from '../../device/systemAlert';
import { type Translate, useTranslationContext } from '../../i18n/TranslationProvider';
import { getAccessToken } from '../../session/auth';
import { hasUsableToken } from '../../session/hasUsableToken';
import { useAppStore } from '../../store/hooks';
import { press } from '../../store/press';
import type { AppStore } from '../../store/store';
import { extensionOf, isVideo, safeFileName } from '../files';
import { getAbsoluteUrl } from '../links/absoluteUrl';
import { fileHeaders, needsToken } from '../links/accessToken';
import { type Opener, openRoute } from '../routes/openRoute';
import { documentKey, type FileData, getLocalFile } from './fileCache';

type Screen = Opener & {
  isFocused: () => boolean;
  addListener: (event: 'blur' | 'beforeRemove', listener: () => void) => () => void;
};

type Tools = { screen: Screen; store: AppStore; t: Translate; sessionId: string };

/**
 * How a screen opens documents. `preview` downloads one and hands it to the system's viewer; `open`
 * plays a video instead. Files stay until `clearFileCache(sessionId)` or the end of the session.
 */
export function useFilePreview(sessionId = '') {
  const screen: Screen = useNavigation();
  const store = useAppStore();
  const { t } = useTranslationContext();

  // An address may arrive after the screen was left.
  const preview = (file: FileData) => {
    if (!screen.isFocused()) return;
    const tools = { screen, store, t, sessionId };
    press(`document ${documentKey(file, sessionId)}`, () => downloadAndShow(file, tools));
  };
  const open = (file: FileData) => {
    // A file without a path goes to `preview` even if it is a video, so it ends in the error of
    // `downloadAndShow` instead of a player with nothing to play.
    if (!file.path || !isVideo(extensionOf(file.title))) preview(file);
    else if (screen.isFocused()) openRoute(screen, 'VideoPreviewerModal', { uri: file.path });
  };
  return { preview, open };
}

async function downloadAndShow(file: FileData, { screen, store, t, sessionId }: Tools) {
  const url = getAbsoluteUrl(file.path);
  const isPicked = copyIdOf(url) !== undefined;
  // Others write these addresses: a "file:" one would hand the app's own data to a viewer.
  const isAllowed = isPicked || /^https?:/i.test(url);
  // Without an address, the platform's front page would pass for the document.
  if (!file.path || !isAllowed) throw new Error('chunk-download-error');
  // The token is read after the check has been awaited, so the headers carry what the store holds
  // by then. An address that needs no token skips the check.
  const getHeaders = async () => {
    if (needsToken(url) && !(await hasUsableToken(store, url))) {
      throw new NetworkError(new Error('no-connexion'), url);
    }
    return fileHeaders(url, getAccessToken(store.getState()));
  };

  const cancellation = new AbortController();
  // Either event aborts the same controller, and a second abort does nothing. The functions that
  // `addListener` returns are kept, so that the `finally` block can remove both listeners however
  // the work ends.
  const listening = (['blur', 'beforeRemove'] as const).map((event) =>
    screen.addListener(event, () => cancellation.abort()),
  );
  const isLeft = () => cancellation.signal.aborted || !screen.isFocused();
  try {
    const local = await (isPicked
      ? readableAddress(url)
      : getLocalFile(file, { url, sessionId, cancellation, getHeaders }));
    // The screen may have been left during the wait; opening the viewer now would cover whatever
    // the user has moved on to.
    if (isLeft()) return;
    if (!(await openDownload(local, safeFileName(file.title)))) offerStore(file.title, t);
  } catch (failure) {
    // After leaving, a failure may be no more than the result of the abort, so it is dropped. On a
    // screen still in view it is thrown on to `press`.
    if (!isLeft()) throw failure;
  } finally {
    for (const stop of listening) stop();
  }
}

function offerStore(title: string, t: Translate) {
  // The search goes by the MIME type if the name yields one, otherwise by the bare extension.
  const wanted = encodeComponent(typeOfName(title) ?? extensionOf(title));
  const search = () =>
    press('store search', () => openUrl(`https://play.google.com/store/search?q=${wanted}&c=apps`));
  // The store button is added on Android alone; elsewhere the alert has just its OK.
  showSystemAlert('', t('error-no-app-associated-with-mime-type'), [
    { text: 'OK', style: 'cancel' },
    ...(os === 'android' ? [{ text: 'Play Store', onPress: search }] : []),
  ]);
}
