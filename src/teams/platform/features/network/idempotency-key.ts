import { type RequestConfigLike, textOr } from '@core/services/errors/http-failure';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { isRecord } from '@core/services/utilities/is-record';

/** The key by which the service knows a request again, wherever it carries it. */
export function idempotencyKeyOf({ headers = {}, data }: Pick<RequestConfigLike, 'headers' | 'data'>) {
  const name = Object.keys(headers).find((header) => header.toLowerCase() === IDEMPOTENCY_KEY.toLowerCase());
  const inHeader = textOr(name && headers[name], undefined);
  if (inHeader) return inHeader;
  if (isRecord(data)) return textOr(data.idempotencyKey, undefined);
  return typeof data === 'string' ? /"idempotencyKey":\s*"([^"]+)"/.exec(data)?.[1] : undefined;
}
