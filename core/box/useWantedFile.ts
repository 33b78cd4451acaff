import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAppDispatch, useAppStore } from '../store/hooks';
import { useLoad } from '../store/useLoad';
import type { FileData } from '../ui/documents/fileCache';
import { useFilePreview } from '../ui/documents/useFilePreview';
import { getDecodedBasename } from '../ui/files';
import { fileOf, kindOf, titleOf } from './entries';
import type { BoxRouteParams } from './openBox';
import { fetchResource } from './requests';
import { listingOf, selectBox } from './selectors';

/**
 * Opens the file that a search result or a link asks for, once. Answers with it when it lies in
 * another folder than the one shown: it then has no row in the list. If its address doesn't come,
 * it opens when its folder is reached.
 */
export function useWantedFile(boxId: string, params: BoxRouteParams) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { open } = useFilePreview(params.externalId);
  const { isDone } = useLoad(listingOf(boxId));
  const [found, setFound] = useState<FileData>();
  /** Each opening asks for the address once, however many folders follow. */
  const askedFor = useRef<BoxRouteParams>(undefined);

  const forget = () => {
    askedFor.current = undefined;
    navigation.setParams({ fileId: '' } as never);
  };

  const openWanted = useEffectEvent((wanted: BoxRouteParams) => {
    const { fileId, name, ext } = wanted;
    const id = String(fileId);
    const listed = selectBox(store.getState(), boxId).data.find((entry) => String(entry.id) === id);
    if (listed) {
      forget();
      if (kindOf(listed) === 'document') open(fileOf(listed));
      return;
    }
    if (askedFor.current === wanted) return;
    askedFor.current = wanted;
    const onFound = (path: string) => {
      if (!path || askedFor.current?.fileId !== fileId) return;
      forget();
      const title = name ? titleOf({ name, ext }) : getDecodedBasename(path.split(/[?#]/)[0]);
      const file = { path, title };
      setFound(file);
      open(file);
    };
    dispatch(fetchResource(boxId, id, { onFound }));
  });

  useEffect(() => {
    if (isDone && params.fileId) openWanted(params);
  }, [isDone, params]);

  return found;
}
