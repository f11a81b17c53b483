import * as Sentry from '@sentry/react-native';
import type { CrashEvent, CrashReporting, ReportScope } from './types';

const navigation = Sentry.reactNavigationIntegration();

const context = (scope: ReportScope = {}) => ({
  level: scope.level,
  tags: scope.tags,
  extra: scope.extras,
  contexts: scope.contexts,
});

export const crashReporting: CrashReporting = {
  start({ dsn, environment, release, beforeSend, cleanStep }) {
    Sentry.init({
      dsn,
      environment,
      release,
      enabled: Boolean(dsn),
      enableLogs: true,
      // Else everything that is written to the console is sent as it stands.
      enableAutoConsoleLogs: false,
      // The system would note each request once more, with its query.
      enableNetworkBreadcrumbs: false,
      beforeBreadcrumb: (step) => cleanStep({ ...step }) as typeof step,
      integrations: [navigation],
      beforeSend: (event, hint) => beforeSend(event as CrashEvent, hint) as typeof event | null,
    });
  },
  captureException: (failure, scope) => void Sentry.captureException(failure, context(scope)),
  captureMessage: (message, scope) => void Sentry.captureMessage(message, context(scope)),
  addBreadcrumb: (breadcrumb) => Sentry.addBreadcrumb(breadcrumb),
  setUser: (id) => Sentry.setUser(id ? { id } : null),
  registerNavigationContainer: (container) => navigation.registerNavigationContainer(container),
  log: (level, message, attributes) => Sentry.logger[level](message, attributes),
  wrapRoot: (root) => Sentry.wrap(root as never) as never,
  profiled: (screen, name) => Sentry.withProfiler(screen, { name }),
  createDisplayMarkers: (useFocusEffect) => ({
    TimeToInitialDisplay: Sentry.createTimeToInitialDisplay({ useFocusEffect }),
    TimeToFullDisplay: Sentry.createTimeToFullDisplay({ useFocusEffect }),
  }),
};
