import { askPartner } from '@platform/partner-sheet';
import { postToPartner, postToPartnerWithRetry } from '@platform/partner-sheet/post-to-partner';
import { assertStandInsEnabled } from '@platform/stand-in';

export const ModalEventType = {
  ONBOARDING_COMPLETED: 'MODAL_ONBOARDING_COMPLETED',
  PAYMENT_COMPLETED: 'MODAL_PAYMENT_COMPLETED',
} as const;

export interface FlexEvent {
  type: string;
  data?: { autopayEnabled?: unknown };
}

interface Listeners {
  onEvent(event: FlexEvent): void;
  onClose(): void;
}

export interface FlexKit {
  /** The kit calls `getToken` whenever it needs a fresh token. */
  loadToken(getToken: () => Promise<string>): Promise<void>;
  /** Settles when the modal has closed. */
  openCheckout(): Promise<void>;
  logImpression(impression: { residentId: string; propertyId: string; placement: string; element: string }): void;
  /** The listeners hear of every checkout until others take their place. */
  registerCheckout(listeners: Listeners): void;
}

const FLEX = { partner: 'Flex', icon: 'pie-chart-50-regular' };

let token = '';
let plan: { isMember: boolean; details: Record<string, string> };
let listeners: Listeners | undefined;

async function checkOut() {
  if (!plan.isMember) {
    const choice = await askPartner({
      ...FLEX,
      title: 'Split your rent with Flex',
      message: 'We pay your rent in full, and you pay us back in two payments.',
      choices: { manual: 'Sign up', autopay: 'Sign up with autopay' },
    });
    if (!choice) return;
    await postToPartner('/flex/members', { token });
    listeners?.onEvent({ type: ModalEventType.ONBOARDING_COMPLETED, data: { autopayEnabled: choice === 'autopay' } });
  }
  const choice = await askPartner({
    ...FLEX,
    title: 'Confirm your payments',
    details: plan.details,
    choices: { pay: 'Pay with Flex' },
  });
  if (!choice) return;
  await postToPartnerWithRetry('/flex/payments', { token });
  listeners?.onEvent({ type: ModalEventType.PAYMENT_COMPLETED });
}

/** Stands in for Flex's SDK. */
export const flexKit: FlexKit = {
  async loadToken(getToken) {
    assertStandInsEnabled('Flex');
    token = await getToken();
    // Here, so that the modal opens at once: until it does, the member can leave.
    plan = await postToPartner('/flex/plan', { token });
  },
  async openCheckout() {
    try {
      await checkOut();
    } catch {
      await askPartner({
        ...FLEX,
        title: 'Something went wrong',
        message: 'We couldn’t confirm your plan. Check your payment history before you try again.',
        choices: { close: 'Close' },
        cancelLabel: null,
      });
    }
    listeners?.onClose();
  },
  logImpression() {},
  registerCheckout(own) {
    listeners = own;
  },
};
