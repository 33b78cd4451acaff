/*
 * Lays out the top of the search screen: a back button, the search field and a settings button in
 * one row, with the connection banner below. The text belongs to the parent, which gets both
 * typing and clearing through the same callback.
 */
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { HEADER_HEIGHT } from '../../ui/headers/BaseContentHeader';
import { ConnectionBanner } from '../../ui/headers/ConnectionBanner';
import { HeaderLeft } from '../../ui/headers/HeaderLeft';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { SearchBar } from './SearchBar';

type Props = {
  searchQuery: string;
  onSearchChange: (text: string) => void;
  onSettingsPress: () => void;
};

export function UnifiedSearchHeader({ searchQuery, onSearchChange, onSettingsPress }: Props) {
  const { t } = useTranslationContext();
  // Clearing is reported as a change to an empty text, so the parent needs no second handler. The
  // bottom edge is left out of the safe area because the screen goes on below this header.
  return (
    <>
      <SafeAreaView edges={['top', 'left', 'right']}>
        <View style={styles.row}>
          <View style={styles.side}>
            <HeaderLeft icon="chevron-left" />
          </View>
          <SearchBar
            value={searchQuery}
            onChangeText={onSearchChange}
            onClear={() => onSearchChange('')}
            placeholder={t('common-search')}
          />
          <View style={styles.side}>
            <HeaderRight
              icon="settings"
              accessibilityLabel={t('common-search-params')}
              onPress={onSettingsPress}
            />
          </View>
        </View>
      </SafeAreaView>
      <ConnectionBanner />
    </>
  );
}

/**
 * Both sides have a fixed width and the search bar takes what remains: on a row 360 wide, 360 - 2
 * * 48 = 264.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: HEADER_HEIGHT },
  side: { width: 48 },
});
