import type { HandleErrorInput } from '@core/features/store/thunk-extra';
import { SchemaError } from '@core/services/network/schema';
import { isRecord } from '@core/services/utilities/is-record';
import { crashReporting } from '@platform/crash-reporting';
import { isAbortError } from './error-checks';
import { formatErrorData } from './error-report';
import { isHttpFailure } from './http-failure';
import { getZelkError } from './readers';

/** A path may have been written with its query, whose values can be anybody's data. */
const setTags = ({ path, ...tags }: NonNullable<HandleErrorInput['tags']> = {}) =>
  Object.fromEntries(
    Object.entries({ ...tags, path: path?.split('?')[0] }).filter(
      (tag): tag is [string, string] => typeof tag[1] === 'string' && tag[1] !== '',
    ),
  );

/** An action's rejection is a plain record; crash reports group and name errors only. */
function asException(failure: unknown): unknown {
  if (failure instanceof Error || !isRecord(failure)) return failure;
  const exception = new Error(typeof failure.code === 'string' ? failure.code : 'Unknown failure');
  exception.cause = failure;
  return exception;
}

/** A step of a report that may fail alone. */
function attempt(what: 'context' | 'breadcrumb', step: () => void) {
  try {
    step();
  } catch (problem) {
    console.warn(`Error setting ${what} in Sentry`, problem);
  }
}

/**
 * The one place that failures of the app's own road are reported through. Callers go on; nothing is thrown. Most of
 * these reports are dropped on their way out, so each leaves a line in the next one that is sent.
 */
export function initHandleError() {
  return function handleError({ err, tags }: HandleErrorInput): void {
    if (isAbortError(err)) return;
    const report = isHttpFailure(err) ? formatErrorData(err) : undefined;
    attempt('breadcrumb', () => {
      const { code, status } = getZelkError(err);
      const message = [tags?.operationId ?? 'failure', status, code].filter(Boolean).join(' ');
      crashReporting.addBreadcrumb({ category: 'failure', level: 'warning', message });
    });
    attempt('context', () =>
      crashReporting.captureException(asException(err), {
        tags: {
          ...setTags(tags),
          ...(report?.method ? { method: report.method } : {}),
          // Failed requests are filtered out before sending, but a broken contract is a bug that must be seen.
          ...(err instanceof SchemaError ? { sentryTrack: 'true' } : {}),
        },
        contexts: report ? { request_failure: { ...report } } : undefined,
      }),
    );
  };
}

export const handleError = initHandleError();
