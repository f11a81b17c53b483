/*
 * Renders the fee sheet behind a button, on a store with canned answers, and checks what it says
 * about paying without a fee. Each case sets the accepted methods and the bank fee, then states
 * whether the Credit tab offers the card and how the question is answered, with undefined where
 * the question must not appear.
 */
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { Button } from '@kit/controls/buttons/Button';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { act, fireEvent, screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { TransactionFeesSheet } from './parts/TransactionFeesSheet';
import { feeSheetCopy } from './texts';

/**
 * The sheet is opened through a ref, so the test needs a component that holds its controller.
 */
function FeesButton() {
  const { ref, open, close } = useZelkSheet();
  return (
    <>
      <Button content="See fees" onPress={open} />
      <TransactionFeesSheet ref={ref} copy={feeSheetCopy} onClose={close} />
    </>
  );
}

test.each<[accepted: AcceptedPaymentMethod[], bankFee: number, hasZelkCard: boolean, answer: string | undefined]>([
  [['ACH', 'ZELK_PROTECT_OFF'], 0, true, 'Pay from a bank account, or use a Zelk Card and we’ll cover the fee.'],
  [[], 1.95, true, 'Use a Zelk Card, and we’ll cover the fee.'],
  [['ZELK_PROTECT_ON'], 0, true, 'Use a Zelk Card, and we’ll cover the fee.'],
  [['ACH'], 0, false, 'Pay from a bank account.'],
  [['ACH'], 1.95, false, undefined],
])('a property that takes %j and charges $%d for a bank account', async (accepted, bankFee, hasZelkCard, answer) => {
  const rule = { paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT', feeValue: bankFee };
  const answers = {
    '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
    '/payment/rent/fee-schedule': { feeSchedule: [rule], walletFeeSchedule: [] },
  };
  const store = createPaymentStore({ home: { inNetwork: true }, answers });
  // The accepted methods go straight into the store as a fulfilled ledger action, so no ledger
  // request has to be answered.
  store.dispatch(tenantLedgerGet.fulfilled({ acceptablePaymentMethods: accepted }, '1', undefined));
  showPayment(store, FeesButton);
  // The async `act` lets promises and state updates settle before the next step. `void` drops the
  // boolean that `fireEvent` returns.
  const press = (element: HTMLElement) => act(async () => void fireEvent.click(element));
  await press(screen.getByRole('button', { name: 'See fees' }));
  // `findByText` waits, since the tabs replace the skeleton once the schedule has arrived.
  await press(await screen.findByText('Credit'));
  expect(screen.queryByText('No fee on rent when you have the card') !== null).toBe(hasZelkCard);
  const question = screen.queryByRole('button', { name: 'How do I pay without a fee?' });
  if (question) await press(question);
  // A missing question gives null, which fits the case without an answer and fails the others,
  // because `expect.anything()` does not match null.
  expect(question && screen.getByText(answer ?? '')).toEqual(answer ? expect.anything() : null);
});
