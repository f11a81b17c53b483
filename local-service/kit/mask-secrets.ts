import { decodeUriPart } from '@core/services/utilities/decode-uri';

const MASK = '[masked]';

/** Names of body fields, query parameters and path parameters whose values stay out of the request log. */
const SECRET_NAME =
  /password|secret|token$|verifier$|^(otp|ssn|fullSsn|last4Digits|last4DigitsOfSSN|socialSecurityNumber|achAccount)$|^(otp|activation|authorization|verification)?code$/i;

/** A copy of the body; a handler that changes its body doesn't change the log. */
export function maskBody(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.map((entry) => maskBody(entry, name));
  if (typeof value === 'object' && value !== null) {
    return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, maskBody(entry, key)]));
  }
  const canBeSecret = typeof value === 'string' || typeof value === 'number';
  return canBeSecret && SECRET_NAME.test(name) ? MASK : value;
}

export const maskQuery = (query: URLSearchParams) =>
  new URLSearchParams([...query].map(([name, value]) => [name, SECRET_NAME.test(name) ? MASK : value])).toString();

export function maskPath(path: string, params: Record<string, string>): string {
  const secrets = Object.entries(params).flatMap(([name, value]) => (SECRET_NAME.test(name) ? [value] : []));
  return path
    .split('/')
    .map((segment) => (secrets.includes(decodeUriPart(segment)) ? MASK : segment))
    .join('/');
}
