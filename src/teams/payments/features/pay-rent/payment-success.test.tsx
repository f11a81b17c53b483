import { renderScreen } from '@app/navigation/test-support';
import { loadAutopay } from '@core/features/autopay/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { paymentConfirmed } from '@core/features/payment/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { screen } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import PaymentSuccess from './screens/PaymentSuccess';

function openReceipt(store: ReturnType<typeof createAppStore>) {
  renderScreen(store, { PaymentSuccess });
}

test('the receipt doesn’t call paid rent due while nobody can read what is on its way', async () => {
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/payment/history')) throw { status: 500, code: 'DOWN' };
    return { data: { total: 2140 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  await store.dispatch(tenantLedgerGet());
  store.dispatch(paymentConfirmed({ netPaymentAmount: 2140 }));
  openReceipt(store);
  expect(await screen.findByText('Unavailable')).toBeTruthy();
});

test.each([
  ['the charge', 900, '$905.00'],
  ['what points and credit have paid', 0, '$2,140.00'],
])('the receipt is headed by %s', async (_, netPaymentAmount, shown) => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const feeAmount = netPaymentAmount && 5;
  store.dispatch(paymentConfirmed({ netPaymentAmount, feeAmount, paymentAmount: 2140 }));
  openReceipt(store);
  expect((await screen.findByTestId('payment-success')).textContent).toContain(
    `Payment submitted${shown}It’s on its way`,
  );
});

test.each([
  ['ACTIVE', true],
  ['INACTIVE', false],
])('a member who let Flex pay future rent is told whether an autopay that is %s pays it, too', async (status, isOn) => {
  const answers = { '/payment/autopay': { status } };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: true }, answers });
  await store.dispatch(loadAutopay());
  store.dispatch(paymentConfirmed({ paymentOption: 'flex', netPaymentAmount: 900, flexAutopayEnabled: true }));
  openReceipt(store);
  const { textContent } = await screen.findByTestId('payment-success');
  expect(textContent).toContain('Flex autopay is on for future rent.');
  expect(textContent?.includes('Your Zelk autopay is on, too')).toBe(isOn);
});
