import * as Sentry from '@sentry/react-native';
import { setCrashReportUser, startCrashReports, withoutSecrets } from './crashReports';

// What both share, without the phone.
jest.mock('@sentry/react-native', () => ({
  ...jest.requireActual('@sentry/core'),
  init: jest.fn(),
  reactNavigationIntegration: jest.fn(),
  reactNativeTracingIntegration: jest.fn(),
}));

test('a report takes along no header, body or query', () => {
  const report = withoutSecrets({
    request: {
      url: 'https://platform.example/api/me?auth_token=SECRET',
      headers: { Authorization: 'Bearer SECRET', 'X-Application': 'SECRET' },
      data: '{"password":"SECRET"}',
      cookies: { session: 'SECRET' },
    },
    contexts: { response: { headers: { 'Set-Cookie': 'SECRET' } }, custom: { key: 'FCM' } },
  });
  expect(JSON.stringify(report)).not.toContain('SECRET');
  expect(report.contexts?.custom).toEqual({ key: 'FCM' });
  expect(report.request?.url).toBe('https://platform.example/api/me');
});

test('the trail of requests, which the phone copies for its own reports, holds no query', () => {
  startCrashReports('https://key@crashes.example/1', 'nivora@1');
  const options = jest.mocked(Sentry.init).mock.lastCall?.[0];
  Sentry.getCurrentScope().setClient({ getOptions: () => options, emit: () => {} } as never);
  const request = { method: 'GET', url: '/picture?auth_token=SECRET', status_code: 200 };
  Sentry.addBreadcrumb({ category: 'xhr', data: { ...request, body: 'SECRET' } });
  Sentry.addBreadcrumb({ category: 'navigation', data: { from: 'Home', to: 'Thread' } });
  expect(Sentry.getIsolationScope().getScopeData().breadcrumbs).toMatchObject([
    { data: { method: 'GET', url: '/picture', status_code: 200 } },
    { data: { from: 'Home', to: 'Thread' } },
  ]);
  expect(JSON.stringify(Sentry.getIsolationScope().getScopeData())).not.toContain('SECRET');
  expect(options).toMatchObject({ enableNetworkBreadcrumbs: false });
});

test('after a sign-out a report names nobody', () => {
  const scope = Sentry.getIsolationScope();
  const named = () => JSON.stringify(scope.getScopeData()).match(/lea/g)?.length;
  setCrashReportUser('lea');
  scope.addBreadcrumb({ category: 'xhr', data: { url: '/persons/lea/profiles' } });
  expect(named()).toBe(3);
  setCrashReportUser(null);
  expect(named()).toBeUndefined();
});
