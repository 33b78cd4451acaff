import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { canOpenUrl, openUrl } from '../../device/addresses/urlOpener';
import { WebPage } from '../../device/views/WebPage';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { copyToClipboard } from '../copyToClipboard';
import { DropDownHolder } from '../dialogs/DropDownHolder';
import { EmptyComponent } from '../EmptyComponent';
import { HeaderRight } from '../headers/HeaderRight';
import { useMount } from '../hooks/useMount';
import { ProgressBar } from '../ProgressBar';
import { openRoute } from '../routes/openRoute';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { ruleAddress } from './webAddress';

export type ExternalLinkRouteParams = {
  uri: string;
  title?: string;
  /** The sphere or organization that colours the header. */
  externalId?: string;
  orgId?: number | string;
};

/** An outside web page inside the app. */
export function ExternalLink({ route }: ScreenProps<ExternalLinkRouteParams>) {
  const { uri, title } = route.params;
  return <Page key={uri} uri={uri} title={title} />;
}

function Page({ uri, title }: { uri: string; title?: string }) {
  const { t } = useTranslationContext();
  const { width } = useWindowDimensions();
  const navigation = useNavigation();
  const { close } = useClosing();
  const [firstRule] = useState(() => ruleAddress(uri));
  const [address, setAddress] = useState(firstRule.kind === 'fallback' ? firstRule.address : uri);
  const [visit, setVisit] = useState(0);
  const [progress, setProgress] = useState(0);
  const [isRefused, setIsRefused] = useState(firstRule.kind === 'refused');

  useLayoutEffect(() => {
    const openMenu = () =>
      openRoute(navigation, 'ActionMenuModal', {
        buttonsData: [
          {
            icon: 'link',
            name: t('common-copy-link'),
            onPress: () => copyToClipboard(address, t),
          },
        ],
      });
    navigation.setOptions({
      title: title || address,
      headerRight: () => (
        <View style={styles.menu}>
          <HeaderRight icon="dot-horizontal" iconSize={22} onPress={openMenu} />
        </View>
      ),
    } as object);
  }, [navigation, address, title, t]);

  const openStore = async (store: string) => {
    const complain = (key: string) => DropDownHolder.showCustomDropDown(`${t(key)}${store}`);
    try {
      if (await canOpenUrl(store)) {
        close(() => openUrl(store).catch(() => complain('unavailable-link')));
        return;
      }
      complain('invalid-link');
    } catch {
      complain('unavailable-link');
    }
    if (store === uri) setIsRefused(true);
  };

  useMount(() => {
    if (firstRule.kind === 'store') openStore(uri);
  });

  const onAddress = (next: string) => {
    const rule = ruleAddress(next);
    if (rule.kind === 'store') openStore(next);
    if (rule.kind === 'fallback') {
      setAddress(rule.address);
      setVisit(visit + 1);
      setProgress(0);
    }
    return rule.kind === 'page';
  };

  const onEnd = (pageTitle?: string) => {
    setProgress(1);
    if (pageTitle) navigation.setOptions({ title: pageTitle } as object);
  };

  if (isRefused) {
    return (
      <View style={styles.screen}>
        <EmptyComponent icon="link" message={`${t('invalid-link')}${uri}`} />
      </View>
    );
  }
  const isPage = firstRule.kind === 'page' || firstRule.kind === 'fallback';
  return (
    <View style={styles.screen}>
      {isPage && (
        <WebPage
          key={visit}
          uri={address}
          onAddress={onAddress}
          // Once shown, the page stays while the next one loads.
          onProgress={(reported) => setProgress((shown) => (shown === 1 ? shown : reported))}
          onEnd={onEnd}
          error={<EmptyComponent icon="link" message={t('error-message-default')} />}
        />
      )}
      {progress < 1 && (
        <View style={styles.loading}>
          <ProgressBar value={progress} width={width * 0.7} showLoadingText />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  menu: { flex: 1, paddingHorizontal: 10 },
});
