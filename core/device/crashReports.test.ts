import * as Sentry from '@sentry/react-native';
import { setCrashReportUser, withoutSecrets } from './crashReports';

// What both share, without the phone.
jest.mock('@sentry/react-native', () => jest.requireActual('@sentry/core'));

test('a report takes along no header, body or query', () => {
  const report = withoutSecrets({
    request: {
      url: 'https://platform.example/api/me?auth_token=SECRET',
      headers: { Authorization: 'Bearer SECRET', 'X-Application': 'SECRET' },
      data: '{"password":"SECRET"}',
      cookies: { session: 'SECRET' },
    },
    contexts: { response: { headers: { 'Set-Cookie': 'SECRET' } }, custom: { key: 'FCM' } },
    breadcrumbs: [
      {
        category: 'xhr',
        data: { method: 'GET', url: '/oauth?code=SECRET', status_code: 200, body: 'SECRET' },
      },
      { category: 'navigation', data: { from: 'Home', to: 'Thread' } },
    ],
  });
  expect(JSON.stringify(report)).not.toContain('SECRET');
  expect(report.contexts?.custom).toEqual({ key: 'FCM' });
  expect(report.request?.url).toBe('https://platform.example/api/me');
  expect(report.breadcrumbs?.[1]?.data).toEqual({ from: 'Home', to: 'Thread' });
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
