import { hasSessionEnded } from '@app/teams/platform/features/network/ended-session';
import { fetcher } from '@app/teams/platform/features/network/fetcher';
import { TokenError } from '@app/teams/platform/features/session/token-error';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { handleError } from '@core/services/errors/handle-error';
import { readResponse, type Schema } from '@core/services/network/schema';
import type { VaultCollector } from '@platform/card-vault/types';

interface VaultRequest {
  path: string;
  headers?: Record<string, string>;
  /** Holds "{{cvv}}" where the vault puts the value of the field `cvv`. Without a body, every field is sent by its name. */
  body?: object;
  extraData?: object;
  /** Names the operation, for the screen that may ask the member to prove it. */
  stepUpContext?: string;
}

function check(schema: Schema<unknown>, data: unknown, path: string) {
  const report = (err: unknown) => handleError({ err, tags: { path } });
  try {
    return readResponse(schema, data, report);
  } catch (err) {
    report(err);
    throw err;
  }
}

/**
 * Posts what was typed into the vault's fields, as the signed-in member. Only the sending is the vault's: identity checks,
 * token renewal, errors and the check of the response are those of every other request.
 */
export function submitThroughVault<Answer>(
  collector: VaultCollector,
  request: VaultRequest & { schema: Schema<Answer> },
): Promise<Answer>;
export function submitThroughVault(collector: VaultCollector, request: VaultRequest): Promise<unknown>;
export async function submitThroughVault(
  collector: VaultCollector,
  { path, headers, body, extraData, stepUpContext, schema }: VaultRequest & { schema?: Schema<unknown> },
): Promise<unknown> {
  const session = tokenManager.currentSession();
  const { data } = await fetcher.post<unknown>(
    path,
    { ...body, ...extraData },
    {
      auth: true,
      extraHeaders: headers,
      stepUpContext,
      async transport(request) {
        collector.setCustomHeaders({ ...headers, Authorization: request.authorization });
        // After an identity check the body holds the member's proof as well.
        const sent = request.body as object;
        const [extra, structure] = body ? [{}, sent] : [sent, undefined];
        const { status, response } = await collector.submit(request.path, 'POST', extra, structure);
        return { status, data: await response.json().catch(() => undefined) };
      },
    },
  );
  // The card of a member who has left is nothing to the next one.
  if (hasSessionEnded(session)) throw new TokenError('Session ended');
  return schema ? check(schema, data, path) : data;
}
