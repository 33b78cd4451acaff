import { type AppConfig, Feature } from '../core/config/appConfig';
import { testSettings } from '../core/config/testSettings';

export const appConfig: AppConfig = {
  app: {
    supportMail: 'support@nivora.example',
    legalMentionsUrl: 'https://www.nivora.example/legal',
    xmppPushModuleName: 'KelvaroApp',
  },
  feature: {
    [Feature.PENDING_REQUESTS]: true,
    [Feature.DISCUSSIONS]: true,
    [Feature.SUMMARY_ARTICLES]: true,
    [Feature.FEDERATION]: true,
    [Feature.SPHERE_DIRECTORY_OPEN_FOR_MAIN_ORG]: true,
    ...testSettings.feature,
  },
  color: { primary: '#E7101D', primaryLight: '#f89da2', gradient: ['#E7101D', '#f89da2'] },
};
