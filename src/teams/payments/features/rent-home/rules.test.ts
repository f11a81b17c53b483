import { autopayAfterPayment, autopayNote, dueNote, rentDueDay } from './rules';

test.each([
  ['2027-01-01', 'Due in 6 days', 'soon'],
  ['2026-12-27', 'Due tomorrow', 'soon'],
  ['2026-12-26', 'Due today', 'soon'],
  ['2026-12-24', '2 days late', 'late'],
  ['2027-02-01', 'Due in 37 days', 'calm'],
])('a charge of %s: %s', (date, text, tone) => {
  const lateInTheEvening = Date.parse('2026-12-26T23:30:00-05:00');
  expect(dueNote([{ date: '2027-03-01' }, { date }, {}], lateInTheEvening)).toEqual({ text, tone });
});

test('rent is late once its day has ended in New York, also on a device further west', () => {
  const charges = [{ date: '2027-01-01' }];
  expect(dueNote(charges, Date.parse('2027-01-01T20:59:00-08:00'))?.text).toBe('Due today');
  expect(dueNote(charges, Date.parse('2027-01-01T21:30:00-08:00'))?.text).toBe('Due yesterday');
});

test.each([
  [{ payInFull: true, percentageOfBalance: 100 }, 'Autopay pays $1,515.00 on Jan 1'],
  [{ amount: 900 }, 'Autopay pays $900.00 of this on Jan 1'],
  [{ amount: 2000 }, 'Autopay pays $1,515.00 on Jan 1'],
  [{ percentageOfBalance: 40 }, 'Autopay pays 40% of your balance on Jan 1'],
  [{ payInFull: true, percentageOfBalance: 40 }, 'Autopay pays 40% of your balance on Jan 1'],
  [{}, undefined],
  [{ payInFull: true, status: 'INACTIVE' }, undefined],
  [{ percentageOfBalance: 60, status: 'PENDING' }, 'Autopay can’t pay until your household’s shares add up to 100%'],
])('with autopay of %j the rent card says: %s', (terms, text) => {
  const charges = [{ date: '2027-01-01' }];
  const run = { config: { status: 'ACTIVE', ...terms }, balance: 1515, charges, nextRun: '2027-01-01' };
  expect(autopayNote(run)?.text).toBe(text);
  expect(autopayNote({ ...run, balance: 0 })).toBeUndefined();
});

test('an autopay that comes after the due day and no longer covers the rent says so', () => {
  const run = { config: { status: 'ACTIVE', amount: 2140 }, charges: [{ date: '2027-04-01' }], nextRun: '2027-04-05' };
  expect(autopayNote({ ...run, balance: 2200 })?.text).toBe(
    'Your next autopay isn’t until Apr 5, and pays $2,140.00 of this',
  );
  expect(autopayNote({ ...run, balance: 2140 })?.text).toBe('Your next autopay isn’t until Apr 5');
});

test.each([
  ['2027-01-01', undefined, 'Your next autopay isn’t until Feb 1'],
  [
    '2027-01-01',
    '2027-01-01',
    'Your Jan 1 autopay didn’t go through. Your card is frozen. The next one isn’t until Feb 1.',
  ],
  ['2027-02-01', '2027-01-01', 'Autopay pays $2,140.00 on Feb 1'],
])('a balance due on %s after a run that failed on %s: %s', (date, failedOn, text) => {
  const lastFailure = failedOn ? { date: failedOn, reason: 'Your card is frozen.' } : undefined;
  const config = { status: 'ACTIVE', payInFull: true, lastFailure };
  expect(autopayNote({ config, balance: 2140, charges: [{ date }], nextRun: '2027-02-01' })?.text).toBe(text);
});

test('on the day of its run, autopay may still pay what is due', () => {
  const run = { config: { status: 'ACTIVE', payInFull: true }, balance: 2140, charges: [{ date: '2027-01-01' }] };
  expect(autopayNote({ ...run, nextRun: '2027-02-01', mayRunToday: true })?.text).toBe(
    'Autopay runs today if it was on before, or else on Feb 1',
  );
  expect(autopayAfterPayment({ ...run, balance: 856, nextRun: '2027-02-01', mayRunToday: true })).toBe(
    'Today if it was on before, or else on Feb 1, autopay will still take the $856.00 that this payment leaves.',
  );
});

test('autopay promises nothing while it can’t pay', () => {
  const run = {
    config: { status: 'ACTIVE', payInFull: true },
    balance: 2140,
    nextRun: '2027-01-01',
    obstacle: 'while payments are paused',
  };
  expect(autopayNote({ ...run, charges: [{ date: '2027-01-01' }] })?.text).toBe(
    'Autopay can’t pay while payments are paused',
  );
  expect(autopayAfterPayment(run)).toBeUndefined();
});

test.each([
  [
    { percentageOfBalance: 60 },
    856,
    'On Feb 1, autopay will still take $513.60 of the $856.00 that this payment leaves.',
  ],
  [{ payInFull: true }, 856, 'On Feb 1, autopay will still take the $856.00 that this payment leaves.'],
  [{ payInFull: true }, 0, undefined],
  [{ payInFull: true, status: 'PENDING' }, 856, undefined],
])('autopay of %j after a payment that leaves $%d: %s', (terms, balance, text) => {
  const config = { status: 'ACTIVE', ...terms };
  expect(autopayAfterPayment({ config, balance, nextRun: '2027-02-01' })).toBe(text);
});

test('rent is due on the day of the oldest charge for it', () => {
  expect(rentDueDay([{ date: '2027-02-05' }, {}, { date: 'January 1, 2027' }, { date: '2027-01-01T05:00:00Z' }])).toBe(
    1,
  );
  const lateFee = { date: '2027-01-06', description: 'Late fee' };
  expect(rentDueDay([lateFee])).toBeUndefined();
  const february = { date: '2027-02-01', description: 'Rent, February' };
  expect(rentDueDay([lateFee, february])).toBe(1);
  const ofTheMove = { date: '2027-01-15', description: 'Prorated rent', amount: 900 };
  const credit = { date: '2027-01-20', description: 'Rent credit', amount: -100 };
  expect(rentDueDay([ofTheMove, credit, february])).toBe(1);
});

test.each([
  [4280.2, '27 days late', 'Your next autopay isn’t until Feb 1'],
  [2140.11, '27 days late', 'Your next autopay isn’t until Feb 1'],
  [2140.1, 'Due in 4 days', 'Autopay pays $2,140.10 on Feb 1'],
])('with $%d left of January’s and February’s rent: %s', (balance, due, autopay) => {
  const charges = ['2027-02-01', '2027-01-01'].flatMap((date) => [
    { date, amount: 2050 },
    { date, amount: 90.1 },
  ]);
  const config = { status: 'ACTIVE', payInFull: true };
  expect(dueNote(charges, Date.parse('2027-01-28T12:00:00-05:00'), balance)?.text).toBe(due);
  expect(autopayNote({ config, balance, charges, nextRun: '2027-02-01' })?.text).toBe(autopay);
});
