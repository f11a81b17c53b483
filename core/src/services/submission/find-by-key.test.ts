import { findByKey, getOnlyRecord } from './find-by-key';
import type { OpenAttempt } from './types';

const attempt = { idempotencyKey: 'mine', openedAt: Date.parse('2027-03-10T12:00:00Z') } as OpenAttempt;
const find = (...records: { key?: string; madeAt?: string }[]) =>
  findByKey(records, attempt, ({ key, madeAt }) => ({ key, madeAt }));

test('an attempt is missing only if no record could be its own', () => {
  const mine = { key: 'mine', madeAt: '2027-03-10T12:00:01Z' };
  expect(find({ madeAt: '2027-03-10T12:00:02Z' }, mine)).toBe(mine);
  expect(find({ key: 'other' }, { madeAt: '2027-03-09T12:00:00Z' })).toBeUndefined();
  expect(() => find({ madeAt: '2027-03-10T12:00:01Z' })).toThrow('which request');
  expect(() => find({})).toThrow('which request');
});

test('another record isn’t taken for the lost one when the service passes over the key', () => {
  expect(getOnlyRecord([])).toBeUndefined();
  expect(getOnlyRecord(['mine'])).toBe('mine');
  expect(() => getOnlyRecord(['earlier', 'mine'])).toThrow('one request');
});
