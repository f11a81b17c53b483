/*
 * Sorts a thrown value into one failure class and writes its chain of causes as a short text. The
 * class becomes a tag and also selects the form of the fingerprint, so a change here regroups
 * reports.
 */
import { findCausingHttpFailure, isHttpFailure } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';

export const TOOLKIT_CLASS = 'react-native';
export const SCRIPT_CLASS = 'js-error';

export type FailureClass =
  | 'api'
  | 'api-wrapped'
  | 'native-ios'
  | 'native-android'
  | typeof TOOLKIT_CLASS
  | typeof SCRIPT_CLASS
  | 'object-throw'
  | 'unknown';

const TOOLKIT_SOURCES = ['node_modules/react-native/', 'react-native/Libraries', 'react-native-renderer'];

const contains = (value: unknown, ...parts: string[]) =>
  typeof value === 'string' && parts.some((part) => value.includes(part));

/**
 * The first match wins, so an HTTP failure stays "api" even when its stack runs through the
 * toolkit's sources.
 */
function classify(failure: unknown): FailureClass {
  if (isHttpFailure(failure)) return 'api';
  if (findCausingHttpFailure(failure)) return 'api-wrapped';
  if (typeof failure !== 'object' || failure === null) return 'unknown';
  const { domain, message, componentStack, stack } = failure as Record<string, unknown>;
  if (contains(domain, 'NS')) return 'native-ios';
  if (contains(message, 'java.', 'android.')) return 'native-android';
  if (componentStack || contains(stack, ...TOOLKIT_SOURCES)) return TOOLKIT_CLASS;
  return failure instanceof Error ? SCRIPT_CLASS : 'object-throw';
}

export function getErrorType(failure: unknown): FailureClass {
  try {
    return classify(failure);
  } catch {
    // Reading a property of a foreign object can throw; the report then still gets a class.
    return 'unknown';
  }
}

/** The names of the failure and of what caused it, innermost last: `TokenError < AxiosError:ERR_NETWORK`. */
export function errorChain(failure: unknown): string {
  const links: string[] = [];
  let current = failure;
  // Five links at most, which also ends a chain whose causes point back to each other.
  for (let depth = 0; depth < 5 && current !== undefined && current !== null; depth += 1) {
    const { name, code } = isRecord(current) ? current : {};
    const label = [name, code].filter((part) => typeof part === 'string' && part !== '').join(':');
    // Without a textual name or code the type stands in: a thrown string gives "string".
    links.push(label || typeof current);
    current = isRecord(current) ? current.cause : undefined;
  }
  return links.join(' < ');
}
