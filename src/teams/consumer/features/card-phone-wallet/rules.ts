import type { ProvisioningData } from '@platform/wallet-provisioning';
import type { ProvisioningAnswer, ProvisioningRequest } from './requests';

/** The card data that the phone's wallet asked for. A rejection's message is meant for the wallet. */
export async function fetchProvisioningData(
  {
    cardUuid,
    fingerprint,
    walletType,
    deviceId,
    walletId,
    certificates,
    nonceBase64,
    nonceSignatureBase64,
  }: ProvisioningRequest,
  provision: (request: ProvisioningRequest) => Promise<ProvisioningAnswer>,
): Promise<ProvisioningData> {
  if (!cardUuid) throw new Error('No card UUID available');
  const card = { cardUuid, fingerprint, walletType };

  if (walletType === 'GOOGLE_PAY') {
    if (!deviceId || !walletId) throw new Error('Missing required Android provisioning parameters');
    const { googlePayOpaquePaymentCardBase64: opaquePaymentCard } = await provision({ ...card, deviceId, walletId });
    if (!opaquePaymentCard) throw new Error('Invalid response from server: missing googlePayOpaquePaymentCardBase64');
    return { opaquePaymentCard };
  }

  if (!certificates || !nonceBase64 || !nonceSignatureBase64)
    throw new Error('Missing required iOS provisioning parameters');
  const { activationData, encryptedPassData, ephemeralPublicKey } = await provision({
    ...card,
    certificates,
    nonceBase64,
    nonceSignatureBase64,
  });
  if (!activationData || !encryptedPassData || !ephemeralPublicKey)
    throw new Error('Invalid response from server: missing required fields');
  return { activationData, encryptedPassData, ephemeralPublicKey };
}
