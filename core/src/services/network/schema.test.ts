import * as s from './schema';

interface Ledger {
  balance: number;
  status: 'OPEN' | 'PAID';
  note?: string;
  charges: { amount: number; due?: string }[];
  totals?: Record<string, number>;
}

const ledger = s.object<Ledger>({
  balance: s.number,
  status: s.string,
  note: s.orElse(s.string, undefined),
  charges: s.withDefault(s.array(s.object({ amount: s.number, due: s.optional(s.dateString) })), []),
  totals: s.optional(s.record(s.number)),
});
const valid = { balance: 0, status: 'OPEN' };

test('unknown fields and enum values pass, defaults are filled in, and the input is left alone', () => {
  const response = Object.freeze({ balance: 0, status: 'NEW', extra: { a: 1 }, note: 7, charges: null, totals: null });
  expect(ledger(response)).toStrictEqual({ balance: 0, status: 'NEW', extra: { a: 1 }, charges: [] });
});

test.each([
  [null, 'Expected an object at response, got null'],
  [[], 'Expected an object at response, got array'],
  [{}, 'Expected a number at response.balance, got undefined'],
  [{ ...valid, balance: '2140.00' }, 'Expected a number at response.balance, got string'],
  [{ ...valid, charges: {} }, 'Expected an array at response.charges, got object'],
  [{ ...valid, charges: [{ amount: 1, due: 'soon' }] }, 'Expected a date at response.charges[].due, got string'],
  [{ ...valid, totals: { 'ada@example.com': null } }, 'Expected a number at response.totals.*, got null'],
])('%j is rejected without quoting its data', (response, message) => {
  expect(() => ledger(response)).toThrow(new Error(message));
});
