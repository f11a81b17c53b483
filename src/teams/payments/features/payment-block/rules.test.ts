import {
  findLatestPayment,
  findNoticedPayment,
  getPaymentNotificationConfig,
  noticeTimeOf,
  paymentKindOf,
  shouldShowPayment,
} from './rules';

test.each([
  [{ status: 'failed', amount: 25 }, 'There was an issue processing your payment.'],
  [{ status: 'Cancelled', bundledAmount: 0, amount: 25 }, 'Payment of $25.00 canceled'],
  [{ status: 'Canceled' }, 'Payment canceled'],
  [{ status: 'Processing', bundledAmount: 40, amount: 25 }, 'Payment of $40.00 processing'],
  [{ status: 'SUBMITTED' }, 'Payment processing'],
])('the notice for %j', (payment, message) => {
  expect(getPaymentNotificationConfig({ payment })?.message).toBe(message);
});

test.each([
  ['CHECK', /track your check/],
  ['VENMO', /24–48 hours/],
  ['RPPS', /3 business days/],
  ['AI', /24–48 hours/],
  ['VACCOUNT', /3–5 business days/],
] as const)('the notice of a payment by %s agrees with its receipt', (kind, description) => {
  expect(getPaymentNotificationConfig({ payment: {}, kind })?.description).toMatch(description);
});

test.each([
  ['Completed', '2026-03-10T12:00:00Z', false],
  ['Canceled', '2026-03-10T12:00:00Z', true],
  ['FAILED', '2026-03-03T12:00:01Z', true],
  ['FAILED', '2026-03-03T12:00:00Z', false],
])('a payment that is %s since %s has a notice: %s', (status, time, isShown) => {
  expect(shouldShowPayment(status, time, Date.parse('2026-03-10T12:00:00Z'))).toBe(isShown);
});

test('the days of a notice about a check that came back count from its return', () => {
  const sent = { name: 'Check mailed', isReached: true, isErrorState: false, timestamp: '2026-03-01T12:00:00Z' };
  const returned = { name: 'Check returned', isReached: true, isErrorState: true, timestamp: '2026-03-20T12:00:00Z' };
  const check = { id: '1', time: sent.timestamp };
  expect(noticeTimeOf({ ...check, paymentProgress: [sent, returned] })).toBe(returned.timestamp);
  expect(noticeTimeOf({ ...check, paymentProgress: [sent, { ...returned, isReached: false }] })).toBe(sent.timestamp);
});

test.each([
  ['OUT_OF_NETWORK_PORTAL', 'AI'],
  ['OUT_OF_NETWORK_PHYSICAL_CHECK', 'CHECK'],
  ['OUT_OF_NETWORK_RPPS', 'RPPS'],
  ['OUT_OF_NETWORK_CARDLESS', 'VACCOUNT'],
  ['IN_NETWORK_VENMO', undefined],
])('a payment of the flow %s belongs to the tab %s', (paymentFlowType, kind) => {
  expect(paymentKindOf({ id: '1', paymentFlowType, paymentMethod: 'VIRTUAL_ACCOUNT' })).toBe(kind);
});

test.each([
  ['Rosa Petrakis', '2'],
  ['J. Whitlock', '1'],
  ['Somebody New', '3'],
  [undefined, '1'],
])('the latest check to %s is number %s', (payee, id) => {
  const check = { paymentFlowType: 'OUT_OF_NETWORK_PHYSICAL_CHECK' };
  const payments = [
    { ...check, id: '1', recipientName: 'J. Whitlock' },
    { ...check, id: '2', recipientName: 'Rosa Petrakis' },
    { ...check, id: '3' },
  ];
  expect(findLatestPayment(payments, 'CHECK', payee)?.id).toBe(id);
});

test.each([
  ['came back after the next one was mailed', '2026-03-20T12:00:00Z', 'first'],
  ['came back before the next one was mailed', '2026-03-10T12:00:00Z', 'next'],
  ['is on its way', undefined, 'next'],
])('where a check %s, the notice is about the right one', (_, timestamp, id) => {
  const check = { paymentFlowType: 'OUT_OF_NETWORK_PHYSICAL_CHECK', status: 'Sent' };
  const returned = { name: 'Check returned', isReached: true, isErrorState: true, timestamp };
  const payments = [
    { ...check, id: 'next', time: '2026-03-15T12:00:00Z' },
    {
      ...check,
      id: 'first',
      time: '2026-03-01T12:00:00Z',
      ...(timestamp && { status: 'Failed', paymentProgress: [returned] }),
    },
  ];
  expect(findNoticedPayment(payments, 'CHECK')?.id).toBe(id);
});
