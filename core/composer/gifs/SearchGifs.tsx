import { useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { Image } from 'expo-image';
import { useLayoutEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getErrorMessage } from '../../api/errorMessages';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { usePagedQuery } from '../../store/pagedQuery';
import {
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_RED_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { useDebounce } from '../../ui/hooks/useDebounce';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { addGif } from '../composer';
import { GifSuggestions } from './GifSuggestions';
import type { SearchGifsRouteParams } from './openGifSearch';
import { type FoundGif, fetchTenorGifs, registerShareFn } from './requests';

const idOf = ({ picked }: FoundGif) => picked.id;

export function SearchGifs({ route }: ScreenProps<SearchGifsRouteParams>) {
  const { t } = useTranslationContext();
  const { locale } = useConfigContext().config.native;
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const [text, setText] = useState('');
  const { debouncedValue: q } = useDebounce(text, 300);
  const gifs = usePagedQuery<FoundGif, string>({
    key: ['gifs', q, locale],
    fetchPage: (pos, signal) => fetchTenorGifs({ q, locale }, pos, signal),
    keyOf: idOf,
  });
  const failure = gifs.failure && `${t('error-default')}: ${getErrorMessage(gifs.failure, t)}`;
  const spoken = useSpokenLine(failure || undefined, { isUrgent: true });

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <HeaderRight icon="close" iconSize={16} onPress={() => navigation.goBack()} />
      ),
    });
  }, [navigation]);

  const pick = ({ picked }: FoundGif) =>
    close(() => {
      registerShareFn({ id: picked.id, q: text, locale });
      dispatch(addGif(route.params.contextId, picked));
    });

  return (
    <AboveKeyboard>
      <View style={styles.search}>
        <FormTextInput
          valid
          autoCorrect={false}
          placeholder={t('common-search-gif-tenor')}
          value={text}
          onChangeText={setText}
          style={styles.field}
        />
        {gifs.isFetching && <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.fieldEnd} />}
        {!gifs.isFetching && text !== '' && (
          <Touchable
            aria-label={controlLabel(t, 'close-circle')}
            onPress={() => setText('')}
            style={styles.fieldEnd}
          >
            <KvIcon name="delete" size={16} color={COLOR_GREY_NIGHT} />
          </Touchable>
        )}
      </View>
      {failure && (
        <KvText {...spoken} style={styles.failure}>
          {failure}
        </KvText>
      )}
      {text !== '' && <GifSuggestions q={q} locale={locale} onChoose={setText} />}
      <FlashList
        key={q}
        masonry
        numColumns={2}
        data={gifs.rows}
        keyExtractor={idOf}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        onEndReached={gifs.isFetching ? undefined : gifs.fetchNextPage}
        onEndReachedThreshold={0.3}
        ListEmptyComponent={
          gifs.isDone ? <EmptyComponent message={t('common-no-result')} /> : undefined
        }
        renderItem={({ item, index }) => (
          <Touchable aria-label={`GIF ${index + 1}`} onPress={() => pick(item)}>
            <Image
              source={item.tile.url}
              recyclingKey={item.tile.url}
              style={[styles.tile, { height: item.tile.height }]}
            />
          </Touchable>
        )}
      />
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  search: { margin: SPACING_S, marginBottom: 6 },
  field: { height: 40, paddingTop: 0, paddingBottom: 0, paddingRight: 44 },
  fieldEnd: {
    position: 'absolute',
    top: -2,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  failure: { margin: SPACING_S, color: COLOR_RED_DEFAULT },
  tile: { margin: 4, borderRadius: 8, backgroundColor: COLOR_GREY_MEDIUM },
});
