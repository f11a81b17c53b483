import type { StatusMatchDetails } from '@core/features/status-match/types';
import { getNextStep, getUserView } from './rules';

const option = { lpId: '5011', partnerTier: 'Silver', configID: 1 };
const linked = {
  account: 'linked',
  options: [option],
  option,
  appVersion: '3.10.0',
  now: Date.parse('2026-03-01T00:00:00Z'),
} as const;

test.each([
  [{ account: 'name-mismatch' }, 'fix-account'],
  [{ option: { ...option, minimumAppVersion: '3.9.0' } }, 'activate'],
  [{ option: { ...option, minimumAppVersion: '3.11.0' } }, 'update'],
  [{ option: { ...option, offerEndsAt: '2026-02-01' } }, 'expired'],
  // A day counts until its end.
  [{ now: Date.parse('2026-03-01T18:00:00Z'), option: { ...option, offerEndsAt: '2026-03-01' } }, 'activate'],
  [{ option: undefined, details: { ...option, status: 'EXPIRED' } }, 'expired'],
  [{ option: undefined, account: 'unlinked' }, 'unavailable'],
] as const)('with %j the next step is %s', (change, step) => {
  expect(getNextStep({ ...linked, options: [option], ...change })).toBe(step);
});

test.each([
  [undefined, 'pre_activation'],
  ['EXPIRED', 'pre_activation'],
  ['ACTIVE', 'success'],
  // To ask again could transfer the points twice.
  ['UNDER_REVIEW', 'requested'],
])('a match with the status %s shows as %s', (status, view) => {
  expect(getUserView(status ? ({ ...option, status } as StatusMatchDetails) : undefined)).toBe(view);
});
