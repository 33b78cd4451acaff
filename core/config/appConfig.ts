import type { NativeConfig } from './nativeConfig';

export const Feature = {
  NETWORK_CREATION: 'networkCreation',
  INVITATIONS_DISABLED: 'invitationsDisabled',
  INVITATIONS_REDIRECTION: 'invitationsRedirection',
  SUMMARY_MODE_ROW: 'summaryModeRow',
  PENDING_REQUESTS: 'pendingRequests',
  HELP: 'help',
  DISCUSSIONS: 'discussions',
  SUMMARY_ACTIVES_SPHERES: 'summaryActivesSpheres',
  SUMMARY_ISOLATED_SPHERES: 'summaryIsolatedSpheres',
  SUMMARY_ARTICLES: 'summaryArticles',
  FEDERATION: 'federation',
  SPHERE_DIRECTORY_OPEN_FOR_MAIN_ORG: 'sphereDirectoryOpenForMainOrg',
} as const;

export type FeatureName = (typeof Feature)[keyof typeof Feature];
export type FeatureFlags = Record<FeatureName, boolean>;

export type AppSettings = {
  supportMail: string;
  legalMentionsUrl: string;
  xmppPushModuleName: string;
};

export type BrandColors = {
  primary: string;
  primaryLight: string;
  gradient: readonly [string, string, ...string[]];
};

/** What a customer's build fixes. */
export type AppConfig = {
  app: AppSettings;
  feature?: Partial<FeatureFlags>;
  color?: Partial<BrandColors>;
};

export type NativeValues = {
  locale: 'fr' | 'en' | 'de';
  os: 'android' | 'ios';
};

/** What screens read: the build's configuration with every gap filled. */
export type ResolvedConfig = {
  app: AppSettings;
  feature: FeatureFlags;
  color: BrandColors;
  env: NativeConfig;
  native: NativeValues;
};

export const MAIN_COLOR = '#00b2ad';
export const MAIN_COLOR_LIGHT = '#00c6c1';
export const MAIN_GRADIENT = ['#86d867', '#63c69e', '#0bb1ac', '#048f99'] as const;

const EVERY_FLAG_OFF = Object.fromEntries(
  Object.values(Feature).map((name) => [name, false]),
) as FeatureFlags;

export function resolveConfig(
  config: AppConfig,
  env: NativeConfig,
  native: NativeValues,
): ResolvedConfig {
  return {
    ...config,
    feature: { ...EVERY_FLAG_OFF, ...config.feature },
    color: {
      primary: MAIN_COLOR,
      primaryLight: MAIN_COLOR_LIGHT,
      gradient: MAIN_GRADIENT,
      ...config.color,
    },
    env,
    native,
  };
}
