import type { LeaseResidents } from '@core/features/awards/types';
import {
  buildSplitForm,
  describeAccount,
  describeDeposit,
  getReceipt,
  parseAmount,
  sourceKeyOf,
  updateRecipient,
} from './rules';
import type { EscrowPointAccount } from './types';

const bucket = (own: string): EscrowPointAccount => ({
  id: 'escrow_1',
  residenceName: 'Home',
  availablePoints: 100,
  usersResidentIds: [own],
  transactions: [],
});
const lease = (ids: string): LeaseResidents => ({
  residents: [...ids].map((id) => ({ id, name: id })),
  maskedResidentConnections: [{ residentId: 'A', maskedEmailByUserIdMap: { first: 'a•••', second: 'b•••' } }],
});

test.each([
  ['equal-split', 'B', 'ABC', 'B34 A33 C33', 0],
  ['equal-split', 'B', 'ABCD', 'B25 A25 C25 D25', 0],
  ['equal-split', 'X', 'ABC', 'A34 B33 C33', 0],
  ['manual-split', 'B', 'ABC', 'B0 A0 C0', 100],
] as const)('%s for %s among %s', (type, own, ids, shares, remaining) => {
  const form = buildSplitForm(type, bucket(own), lease(ids));
  expect(form.recipients.map(({ id, pointAmount }) => id + pointAmount).join(' ')).toBe(shares);
  expect(form.remainingClaimablePoints).toBe(remaining);
  expect(form.recipients.flatMap(({ zelkMemberId }) => zelkMemberId ?? [])).toEqual(['first']);
});

test.each([
  [{ member: 'a•••' }, 'a•••', false],
  [{ member: null }, 'Zelk account', false],
  [{}, 'Held until they join Zelk', true],
])('with the accounts %j a share goes to "%s"', (maskedEmailByUserIdMap, account, isHeld) => {
  const connected = { ...lease('A'), maskedResidentConnections: [{ residentId: 'A', maskedEmailByUserIdMap }] };
  const { recipients } = buildSplitForm('equal-split', bucket('A'), connected);
  expect(recipients.map(describeAccount)).toEqual([account]);
  expect(describeDeposit(recipients).includes('straight to each account')).toBe(!isHeld);
  const answer = { id: 'd1', shares: [{ residentId: 'A', name: 'Ada M.', pointAmount: 100 }] };
  expect(getReceipt(recipients, answer)).toMatchObject({ id: 'd1', shares: [{ name: 'Ada M.', isHeld }] });
  expect(getReceipt(recipients)).toMatchObject({ shares: [{ name: 'A', pointAmount: 100, isHeld }] });
});

test.each([
  ['1,250', 1250],
  ['12.9', 12],
  ['', 0],
  ['abc', 0],
  ['-50', 0],
])('reads "%s" as %d', (text, amount) => {
  expect(parseAmount(text)).toBe(amount);
});

test('a negative amount can’t hide that too much is given', () => {
  const empty = buildSplitForm('manual-split', bucket('A'), lease('AB'));
  const form = updateRecipient(updateRecipient(empty, 'A', { pointAmount: 150 }), 'B', {
    pointAmount: parseAmount('-50'),
  });
  expect(form.remainingClaimablePoints).toBe(-50);
});

test('a form doesn’t fit another bucket, another total or other residents', () => {
  const { sourceKey } = buildSplitForm('equal-split', bucket('A'), lease('AB'));
  expect(sourceKeyOf(bucket('A'), lease('AB'))).toBe(sourceKey);
  expect([
    sourceKeyOf({ ...bucket('A'), id: 'escrow_2' }, lease('AB')),
    sourceKeyOf({ ...bucket('A'), availablePoints: 50 }, lease('AB')),
    sourceKeyOf(bucket('A'), lease('ABC')),
  ]).not.toContain(sourceKey);
});
