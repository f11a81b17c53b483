import { selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { Button } from '@kit/controls/buttons/Button';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { type ReactNode, useRef } from 'react';
import { useSelector } from 'react-redux';
import { type CheckoutStep, STOP } from '../run-checkout';
import { useAwaitableSheet } from '../use-awaitable-sheet';

/**
 * The program's card has no fixed limit, so a large payment may still be declined: the member says that they know. Once a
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

  const sheet = isNeeded && (
    <TitledSheet
      {...sheetProps}
      title="Your card has no preset limit"
      description="Your credit limit adjusts based on your card use and payment history. A large payment may still be declined."
      actions={
        <>
          <Button content="I understand" size="large" behavior="fill" onPress={() => answer(true)} />
          <Button content="Go back" size="large" behavior="fill" treatment="ghost" onPress={() => answer()} />
        </>
      }
    />
  );
  return { step, sheet };
}
