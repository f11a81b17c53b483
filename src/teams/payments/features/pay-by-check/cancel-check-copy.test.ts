import { type CancelSituation, getCancelCheckCopy } from './cancel-check-copy';

const MAILED = { isRecipientNotice: false, isMailed: true, hasShippingFee: false, isDigitalCheckRefund: false };

test.each<[Partial<CancelSituation>, RegExp, 'cancelCheck' | 'showRecipientNotice']>([
  [{ isMailed: false, hasShippingFee: true }, /full refund/, 'cancelCheck'],
  [{}, /^You can cancel.*48 hours\.$/, 'showRecipientNotice'],
  [{ hasShippingFee: true }, /^You can cancel.*not refundable/, 'showRecipientNotice'],
  [{ isDigitalCheckRefund: true }, /digital check.*cancelling\.$/, 'showRecipientNotice'],
  [{ isDigitalCheckRefund: true, hasShippingFee: true }, /digital check.*not refundable/, 'showRecipientNotice'],
  [{ isRecipientNotice: true }, /bounced check fee/, 'cancelCheck'],
])('%j says %s and confirms with %s', (situation, body, action) => {
  const actions = { cancelCheck: () => {}, showRecipientNotice: () => {} };
  const copy = getCancelCheckCopy({ ...MAILED, ...situation }, actions);
  expect(copy.cancelBodyText).toMatch(body);
  expect(copy.confirmCancelCtaFn).toBe(actions[action]);
});
