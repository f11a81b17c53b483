import {
  findUnsentInvitation,
  getAuthorizedUserDisclosureLinks,
  getStatusBadgeProps,
  getTotalMonthlySettledSpend,
  isEligibleUnder18AuthorizedUser,
  waitForAuthorizedUserId,
} from './rules';

test.each([
  ['03/01/2014', true],
  ['03/02/2014', false],
  ['03/02/2009', true],
  ['03/01/2009', false],
  ['01/01/2030', false],
  ['02/30/2012', false],
  [undefined, false],
])('on March 1, 2027, someone born %s can be added as a minor: %s', (dateOfBirth, isEligible) => {
  expect(isEligibleUnder18AuthorizedUser(dateOfBirth, new Date(2027, 2, 1, 0, 5))).toBe(isEligible);
});

test('only complete disclosures are numbered, and the fee comes last', () => {
  const links = getAuthorizedUserDisclosureLinks({
    benefits: [
      { disclosureTitle: 'A', disclosureLink: '/a' },
      { disclosureTitle: 'B' },
      { disclosureTitle: 'C', disclosureLink: '/c' },
    ],
    feeDisclosureTitle: 'Fee',
    feeDisclosureLink: '/fee',
  });
  expect(links.map(({ marker, label }) => marker + label)).toEqual(['1A', '2C', '†Fee']);
});

test.each([
  [[undefined], 0, false],
  [[{}], 0, true],
  [[{ amount: 0.1 }, undefined, { amount: 0.2 }], 0.3, true],
])('the spends %j add up to %d', (spends, amount, hasSpendData) => {
  const records = spends.map((currentMonthSettledSpend) => ({ currentMonthSettledSpend }));
  expect(getTotalMonthlySettledSpend(records)).toEqual({ amount, currencyCode: 'USD', hasSpendData });
});

test.each([
  ['', '1'],
  ['1993-04-12', '1'],
  ['1964-07-01', undefined],
])('for somebody born on 1993-04-12, the unsent invitation of a namesake born "%s" gives %s', (dateOfBirth, found) => {
  const sam = { firstName: 'Sam', lastName: 'O’Neil', role: 'PARTNER' } as const;
  const users = [{ ...sam, invitationId: '1', status: 'UNSENT', dateOfBirth }];
  expect(findUnsentInvitation(users, { ...sam, dateOfBirth: '1993-04-12' })?.invitationId).toBe(found);
});

test('an unknown status shows as it is', () => {
  expect(getStatusBadgeProps('EXPIRED')).toEqual({ content: 'EXPIRED', color: 'secondary' });
});

describe('waiting for the issuer’s user id', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    { arrivesAt: 3, leavesAt: 99, reads: 3, userId: 'user' },
    { arrivesAt: 99, leavesAt: 99, reads: 10, userId: undefined },
    { arrivesAt: 99, leavesAt: 2, reads: 2, userId: undefined },
  ])('%j', async ({ arrivesAt, leavesAt, reads, userId }) => {
    let count = 0;
    async function refetch() {
      if (++count === 1) throw new Error('Network Error');
      return { data: [{ invitationId: 'new', cardlessUserUuid: count >= arrivesAt ? 'user' : null }] };
    }
    const found = waitForAuthorizedUserId('new', refetch, () => count < leavesAt);
    await jest.advanceTimersByTimeAsync(5000);
    expect([await found, count]).toEqual([userId, reads]);
  });
});
