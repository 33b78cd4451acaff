import { createContext, type ReactNode, useContext } from 'react';
import {
  type AppConfig,
  type FeatureName,
  type NativeValues,
  type ResolvedConfig,
  resolveConfig,
} from './appConfig';
import type { NativeConfig } from './nativeConfig';

export type ConfigContextValue = {
  config: ResolvedConfig;
  isFeatureEnabled: (name: FeatureName) => boolean;
};

export const ConfigContext = createContext<ConfigContextValue | undefined>(undefined);

type Props = {
  config: AppConfig;
  envConfig: NativeConfig;
  nativeValues: NativeValues;
  children: ReactNode;
};

export function ConfigProvider({ config, envConfig, nativeValues, children }: Props) {
  const resolved = resolveConfig(config, envConfig, nativeValues);
  const isFeatureEnabled = (name: FeatureName) => {
    const isEnabled = resolved.feature[name];
    if (isEnabled === undefined) throw new Error('feature is undefined in config');
    return isEnabled;
  };
  return <ConfigContext value={{ config: resolved, isFeatureEnabled }}>{children}</ConfigContext>;
}

export function useConfigContext(): ConfigContextValue {
  const value = useContext(ConfigContext);
  if (!value) throw new Error('ConfigContext must be used within an ConfigContextProvider');
  return value;
}
