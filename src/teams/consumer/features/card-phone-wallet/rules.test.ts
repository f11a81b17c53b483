import type { ProvisioningRequest } from './requests';
import { fetchProvisioningData } from './rules';

const apple: ProvisioningRequest = {
  cardUuid: 'card',
  walletType: 'APPLE_PAY',
  certificates: ['c'],
  nonceBase64: 'n',
  nonceSignatureBase64: 's',
};
const google: ProvisioningRequest = { cardUuid: 'card', walletType: 'GOOGLE_PAY', deviceId: 'd', walletId: 'w' };

test.each([
  ['No card UUID available', { ...apple, cardUuid: '' }, 0],
  ['Missing required iOS provisioning parameters', { ...apple, nonceSignatureBase64: undefined }, 0],
  ['Missing required Android provisioning parameters', { ...google, walletId: undefined }, 0],
  ['Invalid response from server: missing required fields', apple, 1],
  ['Invalid response from server: missing googlePayOpaquePaymentCardBase64', google, 1],
])('the wallet is told "%s"', async (message, request, requestCount) => {
  const provision = jest.fn(async () => ({ activationData: 'a', encryptedPassData: 'e' }));
  await expect(fetchProvisioningData(request, provision)).rejects.toThrow(message);
  expect(provision).toHaveBeenCalledTimes(requestCount);
});
