/*
 * Shows the files of a sphere one folder at a time, below a band that holds the running uploads
 * and a file that was asked for. `Box` loads the listing on mount and clears up on leaving, while
 * `Entries` draws the listing and reloads the folder that is open. Both find their state in the
 * store under the same `boxId`, so neither passes the other any data beyond the two ids.
 */
import { useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RefreshControl } from '../device/views/RefreshControl';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useCharter } from '../orgs/useCharter';
import { useSphereColor } from '../spheres/useSphereColor';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import { useLoad } from '../store/useLoad';
import { COLOR_GREY_LIGHT, COLOR_WHITE_DEFAULT } from '../theme/theme';
import { showFailure } from '../ui/dialogs/showFailure';
import { clearFileCache } from '../ui/documents/fileCache';
import { EmptyComponent } from '../ui/EmptyComponent';
import { RecordBoundary } from '../ui/RecordBoundary';
import type { ScreenProps } from '../ui/routes/useClosing';
import { BoxDocument } from './components/BoxDocument';
import { BoxHeaderRight } from './components/BoxHeaderRight';
import { BoxItem } from './components/BoxItem';
import { Folder } from './components/Folder';
import { UploadingFile } from './components/UploadingFile';
import { kindOf } from './entries';
import type { BoxRouteParams } from './openBox';
import { getContent, resetBox } from './requests';
import { listingOf, selectBox } from './selectors';
import type { OpenBox } from './types';
import { useWantedFile } from './useWantedFile';

/** One folder of a sphere's files at a time. */
export function Box({ route }: ScreenProps<BoxRouteParams>) {
  const { externalId, fromUnifiedSearch = false } = route.params;
  // The route's key differs for each screen in the navigation, so two screens open on the same
  // sphere keep separate state.
  const boxId = route.key;
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const found = useWantedFile(boxId, route.params);
  useCharter(externalId);
  const uploadingFiles = useAppSelector((state) => selectBox(state, boxId).uploadingFiles);

  // It starts with `null`, since no folder is open yet. The cleanup runs on leaving and also when
  // the sphere changes, in which case the old state is reset before the new listing is asked for.
  useEffect(() => {
    dispatch(getContent({ externalId, boxId }, null));
    return () => {
      dispatch(resetBox(boxId));
      clearFileCache(externalId);
    };
  }, [dispatch, externalId, boxId]);

  // A layout effect sets the header before the screen is painted, so the button doesn't appear
  // late. A screen opened from the unified search gets none.
  useLayoutEffect(() => {
    const headerRight = () => <BoxHeaderRight externalId={externalId} boxId={boxId} />;
    navigation.setOptions({ headerRight: fromUnifiedSearch ? undefined : headerRight });
  }, [navigation, externalId, boxId, fromUnifiedSearch]);

  return (
    <View style={styles.screen}>
      <ScrollView style={styles.band}>
        {found && <BoxDocument file={found} externalId={externalId} />}
        {uploadingFiles.map((file) => (
          <UploadingFile key={file.id} file={file} />
        ))}
      </ScrollView>
      <Entries externalId={externalId} boxId={boxId} />
    </View>
  );
}

function Entries({ externalId, boxId }: OpenBox) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const color = useSphereColor(externalId);
  const data = useAppSelector((state) => selectBox(state, boxId).data);
  const currentDir = useAppSelector((state) => selectBox(state, boxId).currentDir);
  const { failure } = useLoad(listingOf(boxId));
  const box = { externalId, boxId };
  // Asks again for the open folder, or passes `null` when there is none. The pull-down, the retry
  // and the return of the connection share it.
  const reload = () => {
    dispatch(getContent(box, currentDir?.id ?? null));
  };

  // Only a listing that failed is asked for again; one that has loaded is left as it is.
  useWhenConnected(() => {
    if (failure) reload();
  });

  // Where entries stand, there is no room for the reason.
  const tell = useEffectEvent(() => {
    // With no entries, the failure is left to `EmptyComponent`, which is given the same load.
    if (failure && data.length > 0) showFailure(failure, t);
  });
  // The effect event reads the latest entries and translation without depending on them, so a
  // failure is told when it arrives and not again each time the entries change.
  useEffect(() => {
    if (failure) tell();
  }, [failure]);

  // `getItemType` lets the list reuse a row only for an entry of the same kind. When empty, the
  // content grows to the full height to give the message room; otherwise the bottom inset keeps
  // the last entry clear of the system's bar.
  return (
    <FlashList
      // Another folder begins at its top.
      key={currentDir?.id}
      testID="box"
      data={data}
      keyExtractor={({ id }) => String(id)}
      getItemType={kindOf}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <BoxItem item={item} box={box} color={color} />
        </RecordBoundary>
      )}
      maintainVisibleContentPosition={NO_KEEPING}
      refreshControl={<RefreshControl refreshing={false} onRefresh={reload} color={color} />}
      contentContainerStyle={data.length === 0 ? styles.empty : { paddingBottom: bottom }}
      ListHeaderComponent={
        currentDir && <Folder isCurrent folder={currentDir} box={box} color={color} />
      }
      ListEmptyComponent={
        <EmptyComponent
          load={listingOf(boxId)}
          onRetry={reload}
          message={t(currentDir ? 'sphereTools-box-empty-folder' : 'sphereTools-box-empty')}
          icon={currentDir ? 'folder-open' : 'box'}
        />
      }
    />
  );
}

/** A file that arrives at the top is to be seen there. */
const NO_KEEPING = { disabled: true };

/**
 * The band is as tall as its content up to 175, that is 3.5 rows of 50, and scrolls beyond that.
 * Without `flexGrow: 0` it would take up free height even with nothing to show.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  // Three rows and a half: many uploads leave room for the folder.
  band: { flexGrow: 0, flexShrink: 0, maxHeight: 175, backgroundColor: COLOR_GREY_LIGHT },
  empty: { flexGrow: 1 },
});
