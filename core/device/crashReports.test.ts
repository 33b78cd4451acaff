import { withoutSecrets } from './crashReports';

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
