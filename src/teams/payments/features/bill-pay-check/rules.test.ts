import { findShippingFee } from '@core/features/bill-pay/check-details';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { findLastCheck, savePayee } from './rules';

const EXISTS = 'PROPERTY_MANAGER_ALREADY_EXISTS';
const UNABLE = { kind: 'failed', message: 'Unable to update property manager. Please try again.' };

test.each([
  { codes: [], force: false, sent: [false], result: { kind: 'saved' } },
  { codes: [EXISTS], force: false, sent: [false, true], result: { kind: 'saved' } },
  { codes: [EXISTS, EXISTS], force: false, sent: [false, true], result: UNABLE },
  { codes: [EXISTS], force: true, sent: [true], result: UNABLE },
  { codes: ['INVALID_PM_ADDRESS'], force: false, sent: [false], result: { kind: 'failed', message: 'Service says' } },
  { codes: ['EXPLAINED'], force: false, sent: [false], result: { kind: 'failed', message: 'Service says' } },
  { codes: ['CARD_CONFIRMATION_REQUIRED'], force: false, sent: [false], result: { kind: 'confirm-card' } },
  {
    codes: ['OTHER'],
    force: false,
    sent: [false],
    result: { kind: 'failed', message: 'Something went wrong. Please try again.' },
  },
])('saving a payee that is refused with $codes (forced: $force)', async ({ codes, force, sent, result }) => {
  const send = jest.fn(async (_force: boolean) => {});
  for (const code of codes) {
    const humanReadableMessage = code === 'EXPLAINED';
    send.mockRejectedValueOnce({ code, message: 'Service says', humanReadableMessage });
  }
  expect(await savePayee(send, force)).toEqual(result);
  expect(send.mock.calls.flat()).toEqual(sent);
});

test.each([
  ['FEDEX_TWO_DAY', 19.95],
  ['FEDEX_OVERNIGHT', undefined],
  ['USPS_FIRST_CLASS', 0],
])('a schedule with a fee for FedEx 2-day alone says of %s: %p', (mailType, fee) => {
  expect(findShippingFee([{ mailType: 'FEDEX_TWO_DAY', fee: 19.95 }], mailType)).toBe(fee);
});

test.each([
  [{ status: 'Sent' }, 'latest'],
  [{ status: 'Failed' }, 'earlier'],
  [
    { status: 'Sent', paymentProgress: [{ name: 'Check canceled', isReached: true, isCheckCanceled: true }] },
    'earlier',
  ],
])('with the latest check %j, the last one is the %s', (latest, id) => {
  const check = { paymentFlowType: 'OUT_OF_NETWORK_PHYSICAL_CHECK', recipientName: 'J. Whitlock' };
  const payments = [
    { ...check, id: 'latest', ...latest },
    { ...check, id: 'earlier', status: 'Completed' },
  ] as PaymentHistoryItem[];
  expect(findLastCheck(payments, 'J. Whitlock')?.id).toBe(id);
});
