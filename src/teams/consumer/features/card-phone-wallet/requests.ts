import { cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { ProvisioningPayload } from '@platform/wallet-provisioning';

export type VerificationChannel = 'SMS' | 'EMAIL';

export interface ProvisioningRequest extends ProvisioningPayload {
  cardUuid: string;
  fingerprint?: string;
  walletType: 'GOOGLE_PAY' | 'APPLE_PAY';
}

export interface ProvisioningAnswer {
  googlePayOpaquePaymentCardBase64?: string;
  activationData?: string;
  encryptedPassData?: string;
  ephemeralPublicKey?: string;
}

export const provisioningApi = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    sendProvisioningCode: build.mutation<{ maskedDestination?: string } | null, VerificationChannel>({
      query: (channel) => cardRequest('post', '/zelk-card/provisioning/code', { channel }),
    }),
    verifyProvisioningCode: build.mutation<void, string>({
      query: (otpCode) => cardRequest('post', '/zelk-card/provisioning/verification', { otpCode }),
    }),
    requestStepUpToken: build.mutation<void, string | undefined>({
      query: (fingerprint) => cardRequest('post', '/zelk-card/provisioning/step-up', { fingerprint }),
    }),
    provisionCardToMobileWallet: build.mutation<ProvisioningAnswer, ProvisioningRequest>({
      query: (request) => cardRequest('post', '/zelk-card/provisioning', request),
    }),
  }),
});
