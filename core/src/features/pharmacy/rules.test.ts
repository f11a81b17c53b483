import { categorizeTransactions, hasAutoClaimConsent, validateClaimDate } from './rules';
import type { PharmacyTransaction } from './types';

const LA = 'America/Los_Angeles';
const TOKYO = 'Asia/Tokyo';

test.each([
  // 23:50 in Los Angeles on the plan's first day is the next day in UTC; the evening before is still too early.
  ['on the first day', { bought: '2026-03-02T07:50:00Z', start: '2026-03-01', zone: LA }, true],
  ['the evening before', { bought: '2026-03-01T07:50:00Z', start: '2026-03-01', zone: LA }, 'before_plan_start'],
  // 23:50 in Tokyo is the same day in UTC, ten minutes later the next one has begun.
  [
    'the evening before, in Tokyo',
    { bought: '2026-02-28T14:50:00Z', start: '2026-03-01', zone: TOKYO },
    'before_plan_start',
  ],
  ['on the first day, in Tokyo', { bought: '2026-02-28T15:10:00Z', start: '2026-03-01', zone: TOKYO }, true],
  ['with an unreadable start', { bought: '2020-01-01T12:00:00Z', start: 'soon' }, true],
  ['with an HSA, years later', { bought: '2020-01-01T12:00:00Z', subType: 'HSA' }, true],
  [
    'until March 15, 23:50',
    { bought: '2025-12-20T12:00:00Z', subType: 'FSA', now: '2026-03-16T06:50:00Z', zone: LA },
    true,
  ],
  [
    'from March 16',
    { bought: '2025-12-20T12:00:00Z', subType: 'fsa', now: '2026-03-15T15:10:00Z', zone: TOKYO },
    'fsa_outside_eligible_year',
  ],
  ['of this year', { bought: '2026-01-02T12:00:00Z', subType: 'fsa', now: '2026-12-30T12:00:00Z' }, true],
  [
    'of two years ago, in February',
    { bought: '2024-12-30T12:00:00Z', subType: 'fsa', now: '2026-02-10T12:00:00Z' },
    'fsa_outside_eligible_year',
  ],
  [
    'dated next year',
    { bought: '2027-01-02T12:00:00Z', subType: 'fsa', now: '2026-12-30T12:00:00Z' },
    'fsa_outside_eligible_year',
  ],
  [
    'too early and too late at once',
    { bought: '2024-05-01T12:00:00Z', start: '2025-01-01', subType: 'fsa', now: '2026-06-01T12:00:00Z' },
    'before_plan_start',
  ],
])('a purchase %s', (_, given, expected) => {
  const {
    bought,
    start,
    subType,
    now = '2026-06-01T12:00:00Z',
    zone = 'America/New_York',
  } = given as Record<string, string>;
  const check = validateClaimDate(
    { transactionTime: bought as string },
    { planStartDate: start, subType },
    { now: Date.parse(now), zone },
  );
  expect(check.valid || check.reason).toBe(expected);
});

test('a purchase is either eligible or reimbursed, or neither', () => {
  const purchase = (id: string, fields: Partial<PharmacyTransaction>) =>
    ({ id, transferableItems: [], hsaFsaTransferableAmountCents: 0, ...fields }) as unknown as PharmacyTransaction;
  const items = [{ id: 'item' }] as PharmacyTransaction['transferableItems'];
  const { eligible, reimbursed } = categorizeTransactions([
    purchase('claimed in part', { claimStatus: 'CLAIM_SUBMITTED', transferableItems: items }),
    purchase('amount alone', { hsaFsaTransferableAmountCents: 250 as PharmacyTransaction['transactionAmountCents'] }),
    purchase('nothing', {}),
    purchase('items alone', { transferableItems: items }),
  ]);
  expect([eligible, reimbursed].map((list) => list.map(({ id }) => id))).toEqual([
    ['amount alone', 'items alone'],
    ['claimed in part'],
  ]);
});

test('the newer consent wins over the older flag', () => {
  const older = { autoClaimSubmissionConsentProvided: true };
  const newer = { ...older, traditionalAutoClaimConsent: { consentProvided: false } };
  expect([older, newer, undefined].map((consent) => hasAutoClaimConsent(consent, 'traditional'))).toEqual([
    true,
    false,
    false,
  ]);
  expect(hasAutoClaimConsent(older, 'instant')).toBe(false);
});
