import type { CrashEvent, CrashReporting, CrashReportingOptions, ReportScope } from './types';

type Kit = typeof import('./browser-kit.ahead');

/** The kit is half the size of the first screen, so it comes after it; what happens before waits here. */
let kit: Promise<Kit> | undefined;
let waiting: ((kit: Kit) => void)[] = [];
const MOST_WAITING = 50;

const context = (scope: ReportScope = {}) => ({
  level: scope.level,
  tags: scope.tags,
  extra: scope.extras,
  contexts: scope.contexts,
});

function withKit(use: (kit: Kit) => void) {
  if (kit) void kit.then(use).catch(() => undefined);
  else if (waiting.length < MOST_WAITING) waiting.push(use);
}

function whenIdle(run: () => void) {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: 3000 });
  else setTimeout(run, 1000);
}

/**
 * One would tell the service of every page that is opened. The other wraps every listener of the page, to note which one
 * failed; the browser reports the same failures with their traces.
 */
const LEFT_OUT = ['BrowserSession', 'BrowserApiErrors'];

async function load({ dsn, environment, release, beforeSend }: CrashReportingOptions) {
  const loaded = await import('./browser-kit.ahead');
  loaded.init({
    dsn,
    environment,
    release,
    enableLogs: true,
    integrations: (usual) => usual.filter(({ name }) => !LEFT_OUT.includes(name)),
    beforeSend: (event, hint) => beforeSend(event as CrashEvent, hint) as typeof event | null,
  });
  return loaded;
}

export const crashReporting: CrashReporting = {
  start(options) {
    if (!options.dsn) {
      waiting = [];
      return;
    }
    const early = (event: ErrorEvent | PromiseRejectionEvent) =>
      crashReporting.captureException('reason' in event ? event.reason : event.error);
    window.addEventListener('error', early);
    window.addEventListener('unhandledrejection', early);
    whenIdle(() => {
      kit = load(options);
      for (const use of waiting.splice(0)) withKit(use);
      // From here on the kit listens itself.
      const stop = () => {
        window.removeEventListener('error', early);
        window.removeEventListener('unhandledrejection', early);
      };
      kit.then(stop, stop);
    });
  },
  captureException: (failure, scope) => withKit((sentry) => void sentry.captureException(failure, context(scope))),
  captureMessage: (message, scope) => withKit((sentry) => void sentry.captureMessage(message, context(scope))),
  addBreadcrumb: (breadcrumb) => withKit((sentry) => sentry.addBreadcrumb(breadcrumb)),
  setUser: (id) => withKit((sentry) => sentry.setUser(id ? { id } : null)),
  // Browser reports name the screen through the before-send step.
  registerNavigationContainer: () => undefined,
  log: (level, message, attributes) => withKit((sentry) => sentry.logger[level](message, attributes)),
  wrapRoot: (root) => root,
  // The kit comes after the first screens; the browser's own tools measure them.
  profiled: (screen) => screen,
  createDisplayMarkers: () => ({ TimeToInitialDisplay: () => null, TimeToFullDisplay: () => null }),
};
