import { getZelkError } from '@core/services/errors/readers';

/** The service has looked at the answer and doesn't take it. After any other failure the same answer may do. */
export function isRefusal(failure: unknown): boolean {
  const { status = 0 } = getZelkError(failure);
  return status >= 400 && status < 500;
}
