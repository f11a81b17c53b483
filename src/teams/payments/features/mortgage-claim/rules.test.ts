import type { PendingOonUnit } from '@core/features/unit-connection/types';
import {
  formatClaimTooEarlyDate,
  formatOonAddress,
  getClaimTooEarlyDateFromError,
  getClaimTooEarlyDateFromSignupClaim,
  isNextEligibleDateReached,
  keepOwnDuplicates,
  parseOonUnitsMessage,
} from './rules';

describe('a claim that is too early', () => {
  afterEach(() => jest.useRealTimers());

  test.each([
    ['2026-03-04', true, 'March 4, 2026'],
    ['2026-03-05', true, 'March 5, 2026'],
    ['2026-03-06', false, 'March 6, 2026'],
    ['2026-02-30', false, null],
    ['soon', false, null],
    [null, false, null],
  ])('late on March 5, %p is reached: %p', (date, isReached, formatted) => {
    jest.useFakeTimers({ now: new Date(2026, 2, 5, 23, 50) });
    expect(isNextEligibleDateReached(date)).toBe(isReached);
    expect(formatClaimTooEarlyDate(date)).toBe(formatted);
  });

  test.each([
    ['CLAIM_TOO_EARLY', '2026-03-05', '2026-03-05'],
    ['CLAIM_TOO_EARLY', '', null],
    ['LOAN_NOT_FOUND', '2026-03-05', null],
  ])('%s with the date %p yields %p', (code, nextEligibleDate, date) => {
    const error = {
      code,
      message: 'Not yet',
      response: { data: { error: { code, customProperties: { nextEligibleDate } } } },
    };
    const claimError = { code, nextEligibleDate };
    expect(getClaimTooEarlyDateFromError(error)).toBe(date);
    expect(getClaimTooEarlyDateFromSignupClaim({ status: 'CLAIM_FAILED', claimError })).toBe(date);
    expect(getClaimTooEarlyDateFromSignupClaim({ status: 'CLAIMED', claimError })).toBeNull();
  });
});

describe('duplicate connections', () => {
  const address = { line1: '71 Elm Street', line2: '', city: 'Brooklyn', state: 'NY', zipCode: '11201' };
  const unit = (unitUuid: string): PendingOonUnit => ({ unitUuid, outcome: 'NEEDS_USER_CONFIRMATION', address });

  test.each(['{', 'null', '[]', '{"type":"other","units":[]}', '{"type":"mortgage-oon-units","units":{}}'])(
    '%s is not the message',
    (text) => expect(parseOonUnitsMessage(text)).toBeNull(),
  );

  test('malformed units are dropped and their neighbors stay', () => {
    const units = [
      null,
      { ...unit('a'), unitUuid: 7 },
      unit('b'),
      { ...unit('c'), outcome: 'KEEP' },
      { ...unit('d'), address: { ...address, zipCode: undefined } },
    ];
    expect(parseOonUnitsMessage(JSON.stringify({ type: 'mortgage-oon-units', units }))).toEqual([unit('b')]);
  });

  test('only the member’s own out-of-network home at the named address can be removed', () => {
    const homes = [
      { uuid: 'own', address: address.line1 },
      { uuid: 'loan', address: address.line1, isMortgage: true },
      { uuid: 'rental', address: address.line1, inNetworkUnit: true },
      { uuid: 'elsewhere', address: '9 Oak Street' },
    ];
    const reported = ['own', 'loan', 'rental', 'elsewhere', '../unknown'].map(unit);
    expect(keepOwnDuplicates(reported, homes)).toEqual([unit('own')]);
  });

  test('an empty second line leaves no comma behind', () => {
    expect(formatOonAddress(address)).toBe('71 Elm Street, Brooklyn, NY 11201');
  });
});
