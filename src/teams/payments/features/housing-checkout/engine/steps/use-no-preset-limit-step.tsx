import { selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { type ReactNode, useRef } from 'react';
import { useSelector } from 'react-redux';
import { CardLimitSheet } from '../../../../parts/CardLimitSheet';
import { type CheckoutStep, STOP } from '../run-checkout';
import { useAwaitableSheet } from '../use-awaitable-sheet';

/**
 * What the program's card can pay isn't fixed, so a large payment may be declined: the member says that they know. Once a
 * checkout is enough, however often the payment is sent: the service may first ask for a lease, or refuse a duplicate.
 */
export function useNoPresetLimitStep(isNeeded: boolean): { step: CheckoutStep; sheet: ReactNode } {
  const method = useSelector(selectPaymentMethod);
  const { sheetProps, ask, answer } = useAwaitableSheet<true>();

  const acknowledgedId = useRef<number>(undefined);

  async function step() {
    if (!isNeeded || !checkIsZelkCardV2(method)) return undefined;
    if (acknowledgedId.current !== method.id) {
      if (!(await ask())) return STOP;
      acknowledgedId.current = method.id;
    }
    return { userConsent: true as const };
  }

  const sheet = isNeeded && <CardLimitSheet {...sheetProps} onAgree={() => answer(true)} onGoBack={() => answer()} />;
  return { step, sheet };
}
