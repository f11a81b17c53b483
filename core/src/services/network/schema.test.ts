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
  const response = Object.freeze({ balance: 0, status: 'NEW', extra: { a: 1 }, note: {}, charges: null, totals: null });
  expect(ledger(response)).toStrictEqual({ balance: 0, status: 'NEW', extra: { a: 1 }, charges: [] });
});

test.each([
  [null, 'Expected an object at response, got null'],
  [[], 'Expected an object at response, got array'],
  [{}, 'Expected a number at response.balance, got undefined'],
  [{ ...valid, balance: '$2,140.00' }, 'Expected a number at response.balance, got string'],
  [{ ...valid, charges: {} }, 'Expected an array at response.charges, got object'],
  [{ ...valid, charges: [{ amount: 1, due: 'soon' }] }, 'Expected a date at response.charges[].due, got string'],
  [{ ...valid, totals: { 'ada@example.com': null } }, 'Expected a number at response.totals.*, got null'],
])('%j is rejected without quoting its data', (response, message) => {
  expect(() => ledger(response)).toThrow(new Error(message));
});

test('an id may come as a number, and a number as text', () => {
  expect(s.object({ id: s.string, amount: s.number })({ id: 7, amount: '2140.50' })).toEqual({
    id: '7',
    amount: 2140.5,
  });
});

test('a time zone that the device doesn’t know is left out', () => {
  const place = s.object({ zone: s.dispensable(s.timeZone) });
  const zones = ['America/New_York', 'America/Nowhere', null].map((zone) => place({ zone }).zone);
  expect(zones).toEqual(['America/New_York', undefined, undefined]);
});

test('a value that the service has added passes, and is reported', () => {
  const order = s.object({ status: s.openEnum('PLACED', 'SENT') });
  const report = jest.fn();
  expect(s.readResponse(order, { status: 'SENT' }, report)).toEqual({ status: 'SENT' });
  expect(report).not.toHaveBeenCalled();
  expect(s.readResponse(order, { status: 'ON_HOLD' }, report)).toEqual({ status: 'ON_HOLD' });
  expect(report).toHaveBeenCalledWith(new Error('Expected PLACED or SENT at response.status, got string'));
});

test('a bad entry costs only itself where entries stand alone, and is reported once', () => {
  const wallet = s.object({ cards: s.list(s.object({ id: s.string })), total: s.number });
  const cards = [{ id: 'a' }, { name: 'no id' }, null, { id: 'b' }];
  const report = jest.fn();
  expect(s.readResponse(wallet, { cards, total: 2 }, report)).toEqual({ cards: [{ id: 'a' }, { id: 'b' }], total: 2 });
  expect(report).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledWith(new Error('Expected a string at response.cards[].id, got undefined'));

  expect(() => s.readResponse(wallet, { cards }, report)).toThrow('response.total');
  expect(report).toHaveBeenCalledTimes(1);
});

test('a page knows how many entries were sent, also when one of them can’t be read', () => {
  const page = s.counted('clubs', s.object<{ clubs: object[] }>({ clubs: s.list(s.object({ id: s.string })) }));
  const report = jest.fn();
  expect(s.readResponse(page, { clubs: [{ id: 'a' }, {}] }, report)).toEqual({ clubs: [{ id: 'a' }], sentCount: 2 });
  expect(s.readResponse(page, { clubs: [] }, report)).toEqual({ clubs: [], sentCount: 0 });
  expect(() => s.readResponse(page, { clubs: [{}], total: 1 }, report)).toThrow('response.clubs[].id');
});

test('a response of which no entry can be read is not an empty one', () => {
  const bookings = s.list(s.object({ id: s.string }));
  const wrapped = s.object({ bookings, past: s.withDefault(bookings, []) });
  const report = jest.fn();
  expect(() => s.readResponse(bookings, [{}], report)).toThrow('response[].id');
  expect(() => s.readResponse(wrapped, { bookings: [{}] }, report)).toThrow('response.bookings[].id');
  expect(s.readResponse(bookings, [], report)).toEqual([]);
  expect(s.readResponse(wrapped, { bookings: [{}], past: [{ id: 1 }] }, report).past).toEqual([{ id: '1' }]);
});

test('a record does without a part that can’t be read', () => {
  const booking = s.object({ id: s.string, flights: s.dispensable(s.array(s.object({ from: s.string }))) });
  const report = jest.fn();
  expect(s.readResponse(booking, { id: 'a', flights: [{ from: 'JFK' }, null] }, report)).toEqual({ id: 'a' });
  expect(report).toHaveBeenCalledWith(new Error('Expected an object at response.flights[], got null'));
});

test('something that was carried out needs no record of it, and keeps what can be read', () => {
  const payment = s.receipt<{ id: string; status: string; amount: number }>({ status: s.string, amount: s.number });
  expect(['', undefined, null, [], {}].map((answer) => payment(answer))).toEqual([{}, {}, {}, {}, {}]);
  expect(payment({ id: 'p', status: 'FAILED', amount: 'ask us' })).toEqual({ id: 'p', status: 'FAILED' });
});
