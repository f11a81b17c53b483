import { transformTransferDetails } from '@core/features/transfer-partners/rules';
import type { TransferData } from '@core/features/transfer-partners/types';
import { describeBonus, isBonusLater } from './bonus-notice';

const now = Date.parse('2026-12-30T05:00:00Z');
const limited = (userCurrentBonusUsage: number) => ({
  transferBonusDetails: { multiplier: 1.25, cumulativeAmountLimit: 5000, userCurrentBonusUsage },
});
const later = (bonusStartTime?: string) => ({
  previewTransferBonus: { multiplier: 1.5, transferAmount: 1500, bonusStartTime },
});
const WAIT = 'Wait, and you’ll get 1,500 miles instead of 1,000.';

test.each<[terms: Partial<TransferData>, message: string | undefined]>([
  [{ transferBonusDetails: { multiplier: 1.25 } }, 'Your **25% transfer bonus** is included.'],
  [limited(0), 'Your **25% transfer bonus** is included. You can use it for 5,000 points.'],
  [limited(4400), 'Your **25% transfer bonus** covers 600 of these points.'],
  [limited(5000), 'You’ve used up your **25% transfer bonus**.'],
  [{ transferBonusDetails: { fixedAddition: 500 } }, 'Your **bonus of 500 miles** is included.'],
  [later('2027-01-01T05:00:00Z'), `A **50% bonus** starts in 2d. ${WAIT}`],
  [later(), `A **50% bonus** starts soon. ${WAIT}`],
  [{ previewTransferBonus: {} }, undefined],
  [{}, undefined],
])('the terms %j', (terms, message) => {
  const details = transformTransferDetails({ transferredAmount: 1000, ...terms });
  expect(describeBonus(details, { amount: 1000, currency: 'miles', now })?.message).toBe(message);
  expect(isBonusLater(details)).toBe(message?.endsWith(WAIT) ?? false);
});

test.each<[terms: Partial<TransferData>, message: string]>([
  [limited(4400), 'Your **25% transfer bonus** is included. You can use it for 600 points.'],
  [later(), 'A **50% bonus** starts soon. Wait, and you’ll get more.'],
])('the terms %j, while the member’s own amount isn’t priced', (terms, message) => {
  const details = transformTransferDetails({ transferredAmount: 1000, ...terms });
  expect(describeBonus(details, { currency: 'miles', now })?.message).toBe(message);
});
