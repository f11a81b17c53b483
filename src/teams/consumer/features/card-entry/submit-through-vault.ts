import { sessionManager } from '@app/teams/platform/features/session/session-manager';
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
