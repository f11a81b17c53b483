import { hasSessionEnded } from '@app/teams/platform/features/network/ended-session';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { TokenError } from '@app/teams/platform/features/session/token-error';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { isRecord } from '@core/services/utilities/is-record';
import type { VaultAnswer, VaultCollector } from '@platform/card-vault/types';

interface VaultRequest {
  path: string;
  headers?: Record<string, string>;
  extraData?: object;
  /** With placeholders; every field under its own name when not given. */
  body?: object;
}

/** Posts to the service by way of the vault, as the signed-in member. */
export async function submitThroughVault(
  collector: VaultCollector,
  { path, headers, extraData = {}, body }: VaultRequest,
): Promise<VaultAnswer> {
  const session = tokenManager.currentSession();
  const { accessToken } = await sessionManager.getValidAccessToken();
  collector.setCustomHeaders({ ...headers, Authorization: `Bearer ${accessToken}` });
  const answer = await collector.submit(path, 'POST', extraData, body);
  // The card of a member who has left is nothing to the next one.
  if (hasSessionEnded(session)) throw new TokenError('Session ended');
  return answer;
}

/** Why the service has refused, by its own code. */
export async function refusalCodeOf(response: VaultAnswer['response']): Promise<string | undefined> {
  const body: unknown = await response.json().catch(() => undefined);
  const error = isRecord(body) && isRecord(body.error) ? body.error : {};
  return typeof error.code === 'string' ? error.code : undefined;
}
