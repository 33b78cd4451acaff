import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { WebPage } from '../device/views/WebPage';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { toFullAddress } from '../ui/links/openLink';
import { isWebPage } from '../ui/links/webAddress';
import { WhileFocused } from '../ui/media/WhileFocused';

const DEFAULT_HEIGHT = 200;
const TALLEST = 600;

/** A web page embedded in a text. Any other kind of address shows nothing. */
export function Frame({ source, height = '' }: { source: string; height?: string }) {
  const { t } = useTranslationContext();
  const [isLoading, setIsLoading] = useState(true);
  const address = toFullAddress(source);
  if (source === '' || !isWebPage(address)) return null;
  const asked = Number(height) > 0 ? Number(height) : DEFAULT_HEIGHT;
  return (
    <View style={{ height: Math.min(asked, TALLEST) }}>
      <WhileFocused>
        <WebPage
          uri={address}
          onAddress={isWebPage}
          onProgress={() => {}}
          onEnd={() => setIsLoading(false)}
          error={<EmptyComponent message={t('error-message-default')} />}
        />
      </WhileFocused>
      {isLoading && <ActivityIndicator color={COLOR_GREY_NIGHT} style={StyleSheet.absoluteFill} />}
    </View>
  );
}
