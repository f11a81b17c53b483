import { crashReporting } from '@platform/crash-reporting';
import type { CrashLevel } from '@platform/crash-reporting/types';

type Attributes = Record<string, string | number | boolean | undefined>;

export interface Span {
  setAttribute(key: string, value: Attributes[string]): void;
}

let isInstrumented = false;

/** Spans are recorded from this call on. Errors and messages are always reported. */
export function setupConciergeInstrumentation(): void {
  isInstrumented = true;
}

/** Runs `work` and leaves its duration and attributes in the trail that crash reports carry. */
export function startSpan<Result>(
  { op, name, attributes }: { op: string; name: string; attributes?: Attributes },
  work: (span: Span) => Result,
): Result {
  const data = { ...attributes };
  const startedAt = Date.now();
  try {
    return work({ setAttribute: (key, value) => void Object.assign(data, { [key]: value }) });
  } finally {
    const duration_ms = Date.now() - startedAt;
    if (isInstrumented) crashReporting.addBreadcrumb({ category: op, message: name, data: { ...data, duration_ms } });
  }
}

export const captureException = (error: unknown, context?: { tags?: Record<string, string> }) =>
  crashReporting.captureException(error, context);

export const captureMessage = (
  message: string,
  { extra, ...scope }: { level?: CrashLevel; tags?: Record<string, string>; extra?: Record<string, unknown> } = {},
) => crashReporting.captureMessage(message, { ...scope, extras: extra });
