/*
 * Builds the list of strings by which reports are grouped. createFingerprint asks getErrorType for
 * the class and hands HTTP and native failures to their own builders; for the others it needs a
 * stack line in the app's own code. Only parts that stay equal between occurrences go in, such as
 * normalised paths, status classes and file names. An undefined result leaves the event's
 * fingerprint as it was.
 */
import { failureBody, findCausingHttpFailure, type HttpFailure } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';
import type { CrashEvent } from '@platform/crash-reporting/types';
import { getErrorType, SCRIPT_CLASS, TOOLKIT_CLASS } from './failure-class';
import { normalizePath } from './path-normalisation';

interface Frame {
  file?: string;
  fn?: string;
}

const FOREIGN = /node_modules|\[native code\]|<anonymous>|InternalBytecode/;

/** The first line of a stack that lies in the app's own code. */
function firstOwnFrame(stack: unknown): Frame {
  if (typeof stack !== 'string') return {};
  for (const line of stack.split('\n')) {
    // Line and column are matched but not captured, so moved code keeps its group: "at load
    // (src/api.ts:12:5)" gives file "api.ts" and function "load".
    const place = line.match(/([\w.$-]+\.(?:[jt]sx?|bundle|kt|java|swift|m|mm))(?::\d+)?(?::\d+)?\)?\s*$/);
    if (!place || FOREIGN.test(line)) continue;
    // Two stack styles are read, "at load (" and "load@"; a line with neither gives a file without
    // a function.
    const fn = line.match(/^\s*at\s+(?:async\s+)?([\w.$<>]+)\s+\(/)?.[1] ?? line.match(/^\s*([\w.$<>]+)@/)?.[1];
    // Bundles carry a hash that changes with each build.
    return { file: place[1]?.replace(/-[0-9a-f]{16,}/, ''), fn };
  }
  return {};
}

const place = ({ file, fn }: Frame) => [...(file ? [`file-${file}`] : []), ...(fn ? [`fn-${fn}`] : [])];

const tagOf = (event: CrashEvent, name: string) => {
  const tag = event.tags?.[name];
  return typeof tag === 'string' && tag !== '' ? tag : undefined;
};

/**
 * Accepts numbers and numeric text: "404" gives "4xx", 503 gives "5xx", 101 stays "101", and 0 or
 * a missing status gives "unknown".
 */
function statusClass(status: unknown): string {
  const number = typeof status === 'string' ? Number.parseInt(status, 10) : status;
  if (typeof number !== 'number' || Number.isNaN(number) || number === 0) return 'unknown';
  if (number >= 500) return '5xx';
  return number >= 200 ? `${Math.floor(number / 100)}xx` : String(number);
}

function serviceCode(failure: HttpFailure): string | undefined {
  const body = failureBody(failure);
  // The code nested under error goes before the one at the top of the body; an empty one falls
  // through.
  const code = (isRecord(body?.error) && body.error.code) || body?.code;
  return code ? String(code) : undefined;
}

export function apiFingerprint(failure: HttpFailure, event: CrashEvent): string[] {
  const method = (failure.config?.method || tagOf(event, 'method') || 'UNKNOWN').toUpperCase();
  // The failure's own address goes before the path tag: "/v1/orders/123?x=1" becomes
  // "/v1/orders/:id".
  const path = normalizePath(failure.config?.url || tagOf(event, 'path') || '');
  const code = serviceCode(failure);
  const svc = tagOf(event, 'svc');
  return [
    'type-api',
    `method-${method}`,
    `path-${path || 'unknown'}`,
    `status-class-${statusClass(failure.response?.status)}`,
    ...(code ? [`code-${code}`] : []),
    ...(svc ? [`svc-${svc}`] : []),
  ];
}

const isTextOrNumber = (value: unknown) => typeof value === 'string' || typeof value === 'number';

function nativeFingerprint(failure: Record<string, unknown>, platform: 'ios' | 'android'): string[] {
  const { domain, code, message, stack } = failure;
  if (platform === 'ios') {
    return [
      'type-native-ios',
      ...(typeof domain === 'string' ? [`domain-${domain}`] : []),
      ...(isTextOrNumber(code) ? [`code-${code}`] : []),
      ...place(firstOwnFrame(stack)),
    ];
  }
  // Takes the class name out of the message: "java.io.IOException: closed" gives
  // "java.io.IOException".
  const exception = String(message).match(/[\w.]{1,80}(?:Exception|Error)/)?.[0];
  return [
    'type-native-android',
    ...(exception ? [`exception-${exception}`] : []),
    ...place(firstOwnFrame(stack ?? message)),
  ];
}

/** Groups reports by the stable parts of a failure; nothing leaves the kit's own grouping. */
export function createFingerprint(event: CrashEvent, failure: unknown): string[] | undefined {
  if (typeof failure !== 'object' || failure === null) return undefined;
  const details = failure as Record<string, unknown>;
  const kind = getErrorType(failure);
  if (kind === 'api') return apiFingerprint(failure as HttpFailure, event);
  // Built like a bare HTTP failure, so wrapping an error doesn't split its group.
  if (kind === 'api-wrapped') return apiFingerprint(findCausingHttpFailure(failure) ?? {}, event);
  if (kind === 'native-ios') return nativeFingerprint(details, 'ios');
  if (kind === 'native-android') return nativeFingerprint(details, 'android');

  const own = place(firstOwnFrame(details.stack));
  if (own.length === 0) return undefined;
  if (kind === TOOLKIT_CLASS || kind === SCRIPT_CLASS) {
    // Toolkit and script errors share one type here, so the same error stays together whichever of
    // the two classes it got.
    return [`type-${SCRIPT_CLASS}`, `name-${details.name || 'Error'}`, ...own];
  }
  const team = tagOf(event, 'team');
  return kind === 'object-throw' ? ['type-object-throw', ...own, ...(team ? [`team-${team}`] : [])] : undefined;
}
