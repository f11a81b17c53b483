import { crashReporting } from '@platform/crash-reporting';
import type { CrashLevel } from '@platform/crash-reporting/types';
import { normalizeError } from './normalized-error';

interface ReportOptions {
  source?: string;
  level?: CrashLevel;
  tags?: Record<string, string>;
  extras?: Record<string, unknown>;
  componentStack?: string;
}

function kindTags(failure: unknown): Record<string, string> {
  try {
    const { kind, code } = normalizeError(failure);
    return code ? { error_kind: kind, error_code: code } : { error_kind: kind };
  } catch {
    return {};
  }
}

/** Sends one crash report of a failure that the app caught itself; never throws. */
export function reportError(failure: unknown, options: ReportOptions = {}): void {
  const { source, level, tags, extras, componentStack } = options;
  try {
    crashReporting.captureException(failure, {
      level,
      tags: { ...kindTags(failure), ...(source ? { source } : {}), ...tags },
      extras: componentStack ? { ...extras, componentStack } : extras,
    });
  } catch {
    // A report that can't be sent must not become a second failure.
  }
}
