import { type FlexEvent, ModalEventType } from '@platform/flex';
import { recordFlex } from '../events';

/** The kit may report its last event just after the close. */
const CLOSE_DELAY_MS = 100;

export interface FlexResult {
  flexAutopayEnabled: boolean;
  flexPaymentCompleted: boolean;
}

/** Follows one checkout. `onFinished` isn't called for a modal that closes without an event. */
export function createFlexListeners(onFinished: (result: FlexResult) => void) {
  let lastEventType: string | undefined;
  let flexAutopayEnabled = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function finish() {
    recordFlex('experience_closed', { lastEventType });
    if (!lastEventType) return;
    const flexPaymentCompleted = lastEventType === ModalEventType.PAYMENT_COMPLETED;
    if (flexPaymentCompleted) recordFlex('checkout_payment_success');
    onFinished({ flexAutopayEnabled, flexPaymentCompleted });
  }

  return {
    onEvent({ type, data }: FlexEvent) {
      recordFlex('sdk_event_received', { type });
      if (type === ModalEventType.ONBOARDING_COMPLETED) flexAutopayEnabled = data?.autopayEnabled === true;
      else if (type !== ModalEventType.PAYMENT_COMPLETED) return;
      lastEventType = type;
    },
    onClose() {
      clearTimeout(timer);
      timer = setTimeout(finish, CLOSE_DELAY_MS);
    },
  };
}
