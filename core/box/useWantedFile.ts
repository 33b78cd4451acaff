import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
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
 * another folder than the one shown: it then has no row in the list.
 */
export function useWantedFile(boxId: string, { externalId, fileId, name, ext }: BoxRouteParams) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { open } = useFilePreview(externalId);
  const { isDone } = useLoad(listingOf(boxId));
  const [found, setFound] = useState<FileData>();

  const openWanted = useEffectEvent((id: string) => {
    navigation.setParams({ fileId: '' } as never);
    const listed = selectBox(store.getState(), boxId).data.find((entry) => String(entry.id) === id);
    if (listed) {
      if (kindOf(listed) === 'document') open(fileOf(listed));
      return;
    }
    const onFound = (path: string) => {
      if (!path) return;
      const title = name ? titleOf({ name, ext }) : getDecodedBasename(path.split(/[?#]/)[0]);
      const file = { path, title };
      setFound(file);
      open(file);
    };
    dispatch(fetchResource(boxId, id, { onFound }));
  });

  useEffect(() => {
    if (isDone && fileId) openWanted(String(fileId));
  }, [isDone, fileId]);

  return found;
}
