import type { ComponentType } from 'react';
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
import { version } from '../package.json';
import { appConfig } from './appConfig';
import { customComponents } from './customComponents';
import { customTranslations } from './translations';

const routingInstrumentation = startCrashReports(NativeConfig.SENTRY_DSN, `nivora@${version}`);

function AppRoot() {
  I18nManager.allowRTL(false);
  I18nManager.forceRTL(false);
  const nativeValues: NativeValues = { locale: getLocale(), os };
  return (
    <ConfigProvider config={appConfig} envConfig={NativeConfig} nativeValues={nativeValues}>
      <CustomComponentsProvider components={customComponents}>
        <TranslationProvider
          customTranslations={customTranslations}
          nativeLocale={nativeValues.locale}
        >
          <Provider store={store}>
            <Mobile routingInstrumentation={routingInstrumentation} />
          </Provider>
        </TranslationProvider>
      </CustomComponentsProvider>
    </ConfigProvider>
  );
}

export const App: ComponentType = reportRenderFailures(AppRoot);
