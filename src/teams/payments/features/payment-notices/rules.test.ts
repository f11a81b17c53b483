import { NO_OUTAGE, readOutage } from './rules';

const RENTAL = { isMortgage: false, inNetwork: true };
const variant = (fields = {}, enabled = true) => ({
  enabled,
  payload: { value: { minAppVersion: '2.10.0', outagePayments: ['inn-rent'], ...fields } },
});

test.each([
  ['a mortgage', variant(), { isMortgage: true, inNetwork: true }],
  ['a home outside the network', variant(), { isMortgage: false, inNetwork: false }],
  ['the minimum version itself', variant({ minAppVersion: '2.9.0' }), RENTAL],
  ['no minimum version', variant({ minAppVersion: undefined }), RENTAL],
  ['no kinds of payment', variant({ outagePayments: [] }), RENTAL],
  ['a disabled variant', variant({}, false), RENTAL],
])('no outage for %s', (_, flag, home) => {
  expect(readOutage(flag, home, '2.9.0')).toBe(NO_OUTAGE);
});

test.each([
  [{ title: '' }, { title: 'App update available', hideAppstoreCta: false }],
  [
    { title: 'Back soon', hideAppstoreCta: 'true' },
    { title: 'Back soon', hideAppstoreCta: true },
  ],
  [{ hideAppstoreCta: true }, { hideAppstoreCta: false }],
])('an older app with %j', (fields, expected) => {
  expect(readOutage(variant(fields), RENTAL, '2.9.0')).toMatchObject({ isOutage: true, ...expected });
});
