import { type ComponentType, lazy, Suspense } from 'react';
import { I18nManager } from 'react-native';
import { Provider } from 'react-redux';
import type { NativeValues } from '../core/config/appConfig';
import { ConfigProvider } from '../core/config/ConfigProvider';
import { CustomComponentsProvider } from '../core/config/CustomComponentsProvider';
import { NativeConfig } from '../core/config/nativeConfig';
import { os } from '../core/device/application';
import { reportRenderFailures, startCrashReports } from '../core/device/crashReports';
import { getLocale } from '../core/i18n/locale';
import { TranslationProvider } from '../core/i18n/TranslationProvider';
import { Mobile } from '../core/navigation/Mobile';
import { store } from '../core/store/store';
import { useAppFonts } from '../core/ui/hooks/useAppFonts';
import { version } from '../package.json';
import { appConfig } from './appConfig';
import { customComponents } from './customComponents';
import { customTranslations } from './translations';

const routingInstrumentation = startCrashReports(NativeConfig.SENTRY_DSN, `nivora@${version}`);

// Spelt out for the bundler, which leaves the gallery out of a release.
const Gallery =
  process.env.EXPO_PUBLIC_TEST_BUILD === '1' && globalThis.location?.search.includes('gallery')
    ? lazy(() => import('./gallery/Gallery'))
    : undefined;

function AppRoot() {
  I18nManager.allowRTL(false);
  I18nManager.forceRTL(false);
  const isReadyToDraw = useAppFonts();
  const nativeValues: NativeValues = { locale: getLocale(), os };
  if (!isReadyToDraw) return null;
  return (
    <ConfigProvider config={appConfig} envConfig={NativeConfig} nativeValues={nativeValues}>
      <CustomComponentsProvider components={customComponents}>
        <TranslationProvider
          customTranslations={customTranslations}
          nativeLocale={nativeValues.locale}
        >
          <Provider store={store}>
            {Gallery ? (
              <Suspense>
                <Gallery />
              </Suspense>
            ) : (
              <Mobile routingInstrumentation={routingInstrumentation} />
            )}
          </Provider>
        </TranslationProvider>
      </CustomComponentsProvider>
    </ConfigProvider>
  );
}

export const App: ComponentType = reportRenderFailures(AppRoot);
