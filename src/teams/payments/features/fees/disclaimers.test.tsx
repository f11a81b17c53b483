/*
 * Checks the legal and fee texts of a checkout against the member's state, payment method and fee
 * schedule. Tests put data into a real store by dispatching actions, then read the three hooks
 * through a short render.
 */
import { paymentApi } from '@core/features/payment/requests';
import { methodChanged } from '@core/features/payment-checkout/actions';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useCardFeeDisclaimer, useColoradoDisclaimer, useLegalDisclaimer } from './disclaimers';

/**
 * Shared by all tests and not reset, so the method chosen in the first test is still there in
 * later ones. The empty extra argument offers no fetcher, so data has to be put in directly.
 */
const store = createAppStore({} as ThunkExtra);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
/**
 * Renders afresh on each call, so the result reflects the store at that moment; result.current can
 * still be read after unmounting.
 */
function read() {
  const texts = () => ({
    legal: useLegalDisclaimer(),
    colorado: useColoradoDisclaimer(),
    card: useCardFeeDisclaimer(),
  });
  const { result, unmount } = renderHook(texts, { wrapper });
  unmount();
  return result.current;
}

const live = (state: string) => {
  // The lower-case "northside" is deliberate input: the card text is expected to say "Northside
  // Living".
  const home = { state, propertyManagerName: 'northside Living' };
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
};

// The steps build on each other: no method gives an empty text, and a bank account brings in the
// agreement. A label of "Pay $5.00" is quoted as "Pay", and "Continue" as "Pay now".
test('what a member agrees to follows the method, the button and the state they live in', () => {
  live('NY');
  expect(read().legal('Pay $5.00')).toBe('');
  store.dispatch(
    methodChanged({ id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' } as WalletAccount),
  );
  expect(read().legal('Pay $5.00')).toMatch(/^By pressing "Pay" above/);
  expect(read().legal('Continue')).toMatch(/^By pressing "Pay now" above/);
  live('CO');
  expect(read().legal()).toMatch(/^To cover the cost of processing/);
});

test.each([
  ['PERCENTAGE', 3, 'surcharge of 3%', 'Northside Living imposes a transaction fee of'],
  ['PERCENTAGE', 0, undefined, undefined],
  ['FIXED_AMOUNT', 3, undefined, undefined],
] as const)('a credit card fee of %s %d', async (chargeType, feeValue, colorado, card) => {
  live('CO');
  const schedule = {
    feeSchedule: [{ paymentMethod: 'THIRD_PARTY_CREDIT_CARD', chargeType, feeValue }],
    walletFeeSchedule: [],
  };
  // Writes the schedule into the query cache without a request.
  await store.dispatch(paymentApi.util.upsertQueryData('getRentFeeSchedule', { chargeAmount: feeValue }, schedule));
  const texts = read();
  // A zero percentage and a fixed amount must both leave the two texts undefined, not merely
  // empty.
  if (!colorado || !card) expect([texts.colorado, texts.card]).toEqual([undefined, undefined]);
  else {
    expect(texts.colorado).toContain(colorado);
    expect(texts.card).toContain(card);
  }
});
