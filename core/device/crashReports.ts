import * as Sentry from '@sentry/react-native';

/** Failures whose message holds one of these are known and not reported. */
export const FILTER_SENTRY_ERRORS = [
  'User cancelled image selection',
  'canceled',
  'Notifications are not allowed for this application',
  "isn't a valid rgb or rgba color",
  "Unrecognized token '<'",
  'AMQJS00',
  'Missing translation key',
  'TRUNE_READ_ROLLBACK',
  'Actions must be plain objects',
  'database or disk is full',
  'NSCocoaErrorDomain Code=640',
  'HTTP Client Error with status code: 5',
  'La connexion réseau a été perdue',
  'Internet connection appears to be offline',
  'Could not connect to the server',
  'Network error',
  'La requête a expiré',
  'user_not_authenticated',
  'error-no-permission',
  'chunk-download-error',
  'Object captured as exception',
  'SERVICE_NOT_AVAILABLE',
  'TOO_MANY_REGISTRATIONS',
  'MISSING_INSTANCEID_SERVICE',
];

type Report = Pick<Sentry.Event, 'request' | 'contexts'>;

const withoutQuery = (url: string) => url.replace(/[?#].*$/, '');

/** Headers, bodies and addresses' queries carry tokens and passwords: a report goes without them. */
export function withoutSecrets<Event extends Report>(event: Event): Event {
  const { response: _response, ...contexts } = event.contexts ?? {};
  return {
    ...event,
    contexts,
    request: event.request?.url ? { url: withoutQuery(event.request.url) } : undefined,
  };
}

/** So does the trail of requests, which also goes to the phone's own side, past the reports above. */
function crumbWithoutSecrets(crumb: Sentry.Breadcrumb): Sentry.Breadcrumb {
  const { url, method, status_code } = crumb.data ?? {};
  if (typeof url !== 'string') return crumb;
  return { ...crumb, data: { method, url: withoutQuery(url), status_code } };
}

export type RoutingInstrumentation = { registerNavigationContainer: (container: unknown) => void };

/** Starts crash reporting; the navigation container registers with what it returns. */
export function startCrashReports(address: string, release: string): RoutingInstrumentation {
  const navigation = Sentry.reactNavigationIntegration();
  Sentry.init({
    dsn: address,
    enabled: address !== '',
    debug: false,
    release,
    integrations: [navigation, Sentry.reactNativeTracingIntegration()],
    enableCaptureFailedRequests: true,
    ignoreErrors: FILTER_SENTRY_ERRORS,
    sendDefaultPii: false,
    beforeBreadcrumb: crumbWithoutSecrets,
    // An iPhone would note each request once more, with its query.
    enableNetworkBreadcrumbs: false,
    beforeSend: withoutSecrets,
    beforeSendTransaction: withoutSecrets,
  });
  return navigation;
}

export const reportRenderFailures = Sentry.wrap;

export function setCrashReportUser(login: string | null) {
  Sentry.setTag('login', login);
  Sentry.setUser(login ? { username: login } : null);
  // The addresses of earlier requests hold logins too.
  if (!login) Sentry.getIsolationScope().clearBreadcrumbs();
}

/** Reports an unexpected state. The label names the place for the reader of the code only. */
export function recordError(_label: string, error: unknown, custom: Record<string, unknown> = {}) {
  const failure = error instanceof Error ? error : new Error(String(error));
  const hasFields = Object.keys(custom).length > 0;
  Sentry.captureException(failure, hasFields ? { contexts: { custom } } : undefined);
}
