import { askPartner } from '@platform/partner-sheet';
import { randomUuid } from '@platform/random';
import { assertStandInsEnabled } from '@platform/stand-in';
import { Platform } from 'react-native';

export interface ProvisioningParameters {
  cardholderName: string;
  primaryAccountSuffix: string;
  localizedDescription: string;
  authHeader: string;
  apiHost: string;
  cardUuid: string;
}

/** Android sends the first two fields, iOS the others. */
export interface ProvisioningPayload {
  deviceId?: string;
  walletId?: string;
  certificates?: string[];
  nonceBase64?: string;
  nonceSignatureBase64?: string;
}

export type ProvisioningData =
  { opaquePaymentCard: string } | { activationData: string; encryptedPassData: string; ephemeralPublicKey: string };

export type ProvisioningEvent =
  | 'requestProvisioningData'
  | 'addToWalletSuccess'
  | 'addToWalletCancelled'
  | 'hideAddToWallet'
  | 'addedToGooglePay'
  | 'hideAddToGooglePay'
  | 'cardAlreadyExists'
  | 'walletNotInitialized';

export interface ProvisioningModule {
  startCardProvisioning(parameters: ProvisioningParameters): void;
  /** One of these two answers each "requestProvisioningData" event. */
  completeProvisioningWithData(data: ProvisioningData): void;
  completeProvisioningWithError(message: string): void;
  addListener(event: ProvisioningEvent, listener: (payload: ProvisioningPayload) => void): { remove(): void };
}

const WALLET = { partner: 'Phone wallet', icon: 'wallet-regular' };

/** Stands in for a native module, which needs the wallet maker's approval to run. */
function makeStandIn(
  added: ProvisioningEvent,
  exists: ProvisioningEvent,
  makePayload: () => ProvisioningPayload,
): ProvisioningModule {
  const listeners = new Set<{ event: ProvisioningEvent; listener: (payload: ProvisioningPayload) => void }>();
  const emit = (name: ProvisioningEvent, payload = {}) => {
    for (const { event, listener } of [...listeners]) if (event === name) listener(payload);
  };

  async function ask({ localizedDescription, primaryAccountSuffix }: ProvisioningParameters) {
    const choice = await askPartner({
      ...WALLET,
      title: `Add ${localizedDescription} ••••${primaryAccountSuffix}?`,
      message: 'Pay with your phone in stores, in apps and online.',
      choices: { add: 'Add card' },
      simulate: { exists: 'Card is already in the wallet' },
    });
    if (choice === 'add') emit('requestProvisioningData', makePayload());
    else emit(choice === 'exists' ? exists : 'addToWalletCancelled');
  }

  return {
    startCardProvisioning(parameters) {
      assertStandInsEnabled('The phone’s wallet');
      void ask(parameters);
    },
    completeProvisioningWithData: () => emit(added),
    completeProvisioningWithError: (message) =>
      void askPartner({ ...WALLET, title: 'Card not added', message, choices: { ok: 'OK' }, cancelLabel: null }),
    addListener(event, listener) {
      const entry = { event, listener };
      listeners.add(entry);
      return { remove: () => void listeners.delete(entry) };
    },
  };
}

const ZelkActivityStarter = makeStandIn('addedToGooglePay', 'cardAlreadyExists', () => ({
  deviceId: randomUuid(),
  walletId: randomUuid(),
}));
const FISManager = makeStandIn('addToWalletSuccess', 'hideAddToWallet', () => ({
  certificates: [btoa(randomUuid())],
  nonceBase64: btoa(randomUuid()),
  nonceSignatureBase64: btoa(randomUuid()),
}));

/** A browser shows the iOS flow. */
export const provisioningModule = Platform.OS === 'android' ? ZelkActivityStarter : FISManager;
