import { isAbortError, isNotFound } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { isPlainRefusal } from '@core/services/submission/outcome';
import type { baseQuery } from './base-query';
import type { ApiRequestArgs } from './types';

type Answer = Awaited<ReturnType<typeof baseQuery>>;

/** Sends a request, as a `queryFn` gets it. */
export type Send = (request: ApiRequestArgs) => Answer | PromiseLike<Answer>;

type Made<Data> = { data: Data } | false | undefined;

/**
 * The response may have been lost. What a deletion doesn't find may be gone since an earlier one. Nobody is there to be
 * told when the member has signed out meanwhile.
 */
function canBeMade({ method }: ApiRequestArgs, error: ZelkErrorDetails) {
  const { status, code } = error;
  return !isAbortError(error) && (!isPlainRefusal(status, code) || (method === 'delete' && isNotFound(error)));
}

/**
 * Sends a change from the `queryFn` of a mutation. If it may have been made although it failed, `findMade` looks at what the
 * service holds: it resolves to what the response would have told, or to nothing if the change wasn't made.
 *
 * `duplicateCode` is the refusal of what exists already. A device may send a request again by itself when its connection
 * breaks, and then gets this answer to the second one. `findMade` must tell what is new since the press.
 */
export async function sendChange<Data>(
  send: Send,
  change: ApiRequestArgs,
  findMade: () => Promise<Made<Data>>,
  duplicateCode?: string,
) {
  const { data, error } = await send(change);
  // The library wants some data of every success.
  if (!error) return { data: (data ?? null) as Data };
  const isDuplicate = duplicateCode !== undefined && error.code === duplicateCode;
  const made = (isDuplicate || canBeMade(change, error)) && (await findMade());
  return made ? { data: (made.data ?? null) as Data } : { error };
}
