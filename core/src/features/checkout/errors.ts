import { isRecord } from '@core/services/utilities/is-record';

const textOf = (value: unknown): string | undefined =>
  typeof value === 'string' && value.trim() !== '' ? value : undefined;

const fieldOf = (value: unknown, name: string): unknown => (isRecord(value) ? value[name] : undefined);

function messageOf(value: unknown): string | undefined {
  if (typeof value === 'string') return textOf(value);
  return (
    textOf(fieldOf(value, 'message')) ??
    textOf(fieldOf(value, 'error')) ??
    textOf(fieldOf(fieldOf(value, 'error'), 'message'))
  );
}

/** What the service says to the member about a refusal, else the fallback. */
export function getCheckoutErrorMessage(error: unknown, fallback: string): string {
  // The text of a server error, such as "GATEWAY_TIMEOUT", isn't written for members.
  const isServiceFault = (getCheckoutErrorStatus(error) ?? 0) >= 500;
  if (isServiceFault && fieldOf(error, 'humanReadableMessage') !== true) return fallback;
  return (
    messageOf(fieldOf(error, 'data')) ??
    messageOf(fieldOf(fieldOf(error, 'response'), 'data')) ??
    messageOf(fieldOf(error, 'error')) ??
    (error instanceof Error ? textOf(error.message) : undefined) ??
    fallback
  );
}

export const getCheckoutErrorCode = (error: unknown): string | undefined =>
  textOf(fieldOf(error, 'code')) ??
  textOf(fieldOf(fieldOf(fieldOf(error, 'data') ?? fieldOf(fieldOf(error, 'error'), 'data'), 'error'), 'code'));

export const getCheckoutErrorStatus = (error: unknown): number | undefined =>
  [fieldOf(error, 'status'), fieldOf(error, 'httpStatus'), fieldOf(fieldOf(error, 'response'), 'status')].find(
    (status): status is number => typeof status === 'number',
  );

/** No answer, or the service's own failure: nothing that the member did. */
export function isUnexpectedCheckoutError(error: unknown): boolean {
  const status = getCheckoutErrorStatus(error);
  return status === undefined || status >= 500;
}

/** The service has plainly said no, so the next confirmation is a new order. Any other failure may still have bought it. */
export function shouldRotateCheckoutIdempotencyKey(error: unknown): boolean {
  const status = getCheckoutErrorStatus(error);
  if (status === undefined || status < 400 || status >= 500) return false;
  return getCheckoutErrorCode(error) !== 'CONFIRM_IN_PROGRESS';
}

export interface SessionRefusal {
  code?: string;
  version?: number;
  data?: unknown;
  status: number;
}

/** The parts of a refused change that tell how the session stands now; nothing when no service answered. */
export function readSessionRefusal(error: unknown): SessionRefusal | undefined {
  const status = fieldOf(error, 'status');
  const body = fieldOf(error, 'data') ?? fieldOf(fieldOf(error, 'response'), 'data');
  if (typeof status !== 'number' || !isRecord(body)) return undefined;
  const { version, data } = body;
  return {
    status,
    code: textOf(fieldOf(body.error, 'code')),
    version: typeof version === 'number' ? version : undefined,
    data,
  };
}
