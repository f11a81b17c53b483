import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { decodeTokenPayload } from '@core/features/auth/token-payload';
import { passkeys } from '@platform/passkeys';
import { getRelyingPartyId } from './identity-server';
import { readPasskeys } from './requests';
import { toUserHandle } from './rules';

/** The device's credential managers stop offering a passkey that the server doesn't know. */
export async function signalUnknownCredentialBestEffort(credentialId: string, context: string): Promise<void> {
  if (!credentialId) return;
  try {
    await passkeys.signalUnknownCredential({ rpId: getRelyingPartyId(), credentialId });
    console.log(`[Passkey] Signaled unknown credential to OS credential managers (${context})`);
  } catch (failure) {
    console.log('[Passkey] Failed to signal unknown credential (non-fatal)', failure);
  }
}

/** The name under which devices keep the signed-in member's passkeys. */
export async function readUserHandle(): Promise<string | undefined> {
  const { accessToken } = await tokenManager.getTokens();
  return accessToken && toUserHandle(decodeTokenPayload(accessToken));
}

/**
 * The device's credential managers drop what the server's list lacks. So they hear of a list only when it is whole:
 * an answer that can't be read, or one passkey without its id, would cost the member passkeys that are still good.
 */
export async function reconcileAcceptedPasskeys(): Promise<void> {
  try {
    const userId = await readUserHandle();
    if (!userId) return;
    const ids = (await readPasskeys())?.map(({ webauthnCredentialId }) => webauthnCredentialId);
    if (!ids || ids.includes('')) return;
    await passkeys.signalAllAcceptedCredentials({
      rpId: getRelyingPartyId(),
      userId,
      allAcceptedCredentialIds: ids,
    });
    console.log('[Passkey] Reconciled accepted credentials with OS credential managers', ids.length);
  } catch (failure) {
    console.log('[Passkey] Failed to reconcile accepted credentials (non-fatal)', failure);
  }
}
