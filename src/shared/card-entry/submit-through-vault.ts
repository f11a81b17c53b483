import { hasSessionEnded } from '@app/teams/platform/features/network/ended-session';
import { fetcher } from '@app/teams/platform/features/network/fetcher';
import { TokenError } from '@app/teams/platform/features/session/token-error';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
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

/**
 * Posts what was typed into the vault's fields, as the signed-in member. Only the sending is the vault's: identity checks,
 * token renewal and errors are those of every other request.
 */
export async function submitThroughVault<Answer>(
  collector: VaultCollector,
  { path, headers, body, extraData, stepUpContext }: VaultRequest,
): Promise<Answer> {
  const session = tokenManager.currentSession();
  const { data } = await fetcher.post<Answer>(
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
  return data;
}
