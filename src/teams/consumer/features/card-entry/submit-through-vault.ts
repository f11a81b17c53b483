import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { isRecord } from '@core/services/errors/http-failure';
import type { VaultAnswer, VaultCollector } from '@platform/card-vault/types';

interface VaultRequest {
  path: string;
  extraData?: object;
  /** With placeholders; every field under its own name when not given. */
  body?: object;
}

/** Posts to the service by way of the vault, as the signed-in member. */
export async function submitThroughVault(
  collector: VaultCollector,
  { path, extraData = {}, body }: VaultRequest,
): Promise<VaultAnswer> {
  const { accessToken } = await sessionManager.getValidAccessToken();
  collector.setCustomHeaders({ Authorization: `Bearer ${accessToken}` });
  return collector.submit(path, 'POST', extraData, body);
}

/** Why the service has refused, by its own code. */
export async function refusalCodeOf(response: VaultAnswer['response']): Promise<string | undefined> {
  const body: unknown = await response.json().catch(() => undefined);
  const error = isRecord(body) && isRecord(body.error) ? body.error : {};
  return typeof error.code === 'string' ? error.code : undefined;
}
