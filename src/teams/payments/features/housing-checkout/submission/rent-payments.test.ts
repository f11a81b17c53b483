/** @jest-environment node */
import { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { SubmissionPrompt } from '@core/services/submission/prompts';
import type { HeadlessApp, Hooks } from './testing/headless-app';
import { CHECKING, DEBIT_CARD, type Disk, readBooks, runSoak } from './testing/soak';

/**
 * The mock prefix is required: jest lifts the jest.mock call above this line and lets its factory
 * use outer variables only if their names begin that way.
 */
let mockDisk: Disk;
jest.mock('react-native-mmkv', () => {
  // Read once per module load, so an app that was started earlier keeps its own disk when mockDisk
  // is replaced.
  const disk = mockDisk;
  const { createMockMMKV } = require('react-native-mmkv/lib/createMMKV/createMockMMKV');
  // A store that is already on the disk is handed out again under the same id, which is how saved
  // data outlives a reload. Map.set returns the map, so the chain ends in the new store.
  return { createMMKV: ({ id }: { id: string }) => disk.get(id) ?? disk.set(id, createMockMMKV({ id })).get(id) };
});

/**
 * The disk must be in place before the require, because loading the app runs the storage mock.
 * Resetting the modules drops all that the former app held in memory.
 */
function startApp(disk: Disk, hooks: Hooks): HeadlessApp {
  mockDisk = disk;
  jest.resetModules();
  return require('./testing/headless-app').startHeadlessApp(hooks);
}

let service: ServiceForTests;
let app: HeadlessApp;
let disk: Disk;
let prompts: SubmissionPrompt[];
let hooks: Hooks;

/**
 * Passes the same disk and hooks again, so only memory is lost, as when a phone restarts the app.
 */
async function reload() {
  app = startApp(disk, hooks);
  await app.signIn();
}

const loseAnswer = () => service.push({ method: 'POST', path: '/payment/rent', fault: { kind: 'lose-answer' } });
const pay = async (amount: number, method = CHECKING) => app.press(await app.review(amount, method));
/**
 * In dollars and newest first: a payment of 100 made after one of 2140 reads as [100, 2140].
 */
const madeAmounts = async () => (await readBooks(service)).made.map(({ amountCents }) => amountCents / 100);

beforeAll(async () => {
  service = await ServiceForTests.start();
}, 60_000);
afterAll(() => service.stop());

// Prompts are recorded and answered with false, so a press that raises one ends unsent. The tests
// change this hooks object after the app has started, so it must stay the one that was passed in.
beforeEach(async () => {
  await service.reset();
  disk = new Map();
  prompts = [];
  hooks = {
    onPrompt(prompt) {
      prompts.push(prompt);
      return false;
    },
  };
  await reload();
}, 60_000);

test('after a lost response and a reload, the same payment is found instead of made again', async () => {
  await loseAnswer();
  expect(await pay(2140)).toEqual({ kind: 'unknown' });
  await reload();
  expect(await pay(2140)).toMatchObject({ kind: 'paid', receipt: { paymentAmount: 2140 } });
  expect(await madeAmounts()).toEqual([2140]);
});

test('while a lost payment can’t be looked up, its key keeps a retry from paying twice', async () => {
  hooks.isHistoryDown = () => true;
  await loseAnswer();
  await pay(700);
  expect(await pay(700)).toMatchObject({ kind: 'paid' });
  expect(await madeAmounts()).toEqual([700]);
});

// The first press of 100 raises the prompt and is declined. The second goes through without a new
// prompt, since the member has now heard of the $2,140 payment.
test('after a lost response, another amount is paid only once the member knows of the first', async () => {
  await loseAnswer();
  await pay(2140, DEBIT_CARD);
  expect(await pay(100)).toEqual({ kind: 'not-sent' });
  expect(prompts).toMatchObject([{ kind: 'earlier-accepted', earlier: { summary: '$2,143.00 with Card ••••9910' } }]);
  expect(await pay(100)).toMatchObject({ kind: 'paid' });
  expect(await madeAmounts()).toEqual([100, 2140]);
});

test('a lost payment that was canceled since is not reported as paid', async () => {
  await loseAnswer();
  await pay(300);
  await app.cancelPayment((await readBooks(service)).made[0]?.id ?? '');
  expect(await pay(300)).toEqual({ kind: 'not-sent' });
  expect(prompts.at(-1)).toMatchObject({ kind: 'earlier-canceled' });
  expect(await pay(300)).toMatchObject({ kind: 'paid' });
  expect((await readBooks(service)).made.map(({ status }) => status)).toEqual(['PENDING', 'CANCELED']);
});

// An answer with status 200 counts as paid unless it says that the payment failed. An unfamiliar
// status is no failure, and an amount that is no number doesn’t hide one.
test.each([
  ['', 'paid'],
  [{ id: 'p1', status: 'Under review' }, 'paid'],
  [{ status: 'Failed', amountCents: 'ask us' }, 'refused'],
])('a 200 with %j is %s', async (data, kind) => {
  hooks.onPayment = async () => ({ data });
  expect(await pay(50)).toMatchObject({ kind });
});

// The credit arrives between the last check and the booking. The receipt must then show 94.50,
// which is 5.50 less than the 100 that was pressed.
test('the receipt shows what was charged when the price changes after the last check', async () => {
  hooks.onPayment = async (_, send) => {
    await app.buyRentCredit();
    return send();
  };
  expect(await pay(100, DEBIT_CARD)).toMatchObject({ receipt: { netPaymentAmount: 94.5, feeAmount: 3 } });
});

// The ledger’s fault hits one request, so the second press can read the balance again. The history
// stays down throughout, and fetchBalanceDue goes on without it.
test('an outage of the ledger stops a payment, but one of the history does not', async () => {
  const payment = await app.review(50, CHECKING);
  const fault = { kind: 'refuse', status: 500, code: 'DOWN' };
  await service.push({ path: '/payment/tenant-ledger', fault });
  expect(await app.press(payment)).toEqual({ kind: 'not-sent' });
  expect(prompts).toMatchObject([{ kind: 'recheck-failed' }]);
  await service.push({ path: '/payment/history/v2', times: 'always', fault });
  expect(await app.press(payment)).toMatchObject({ kind: 'paid' });
});

test('a duplicate of a pending payment is made once the member confirms, and the confirmation counts once', async () => {
  expect(await pay(70)).toMatchObject({ kind: 'paid' });
  const again = await app.review(70, CHECKING);
  expect(await app.press(again)).toEqual({ kind: 'duplicate' });
  expect(await app.press({ ...again, forcePaymentInitiation: true })).toMatchObject({ kind: 'paid' });
  expect(await pay(70)).toEqual({ kind: 'duplicate' });
});

test('soak: no payment is made twice, differs from what was pressed or is reported wrongly', async () => {
  const { violations, events } = await runSoak({ service, startApp, submissions: 80, seed: 13 });
  expect(violations).toEqual({ madeTwice: 0, differs: 0, reportedWrongly: 0 });
  // Without these events the zeros above would prove little, as the run might never have met a
  // hard case.
  expect(Object.keys(events)).toEqual(
    expect.arrayContaining(['reload', 'clock jump', 'changed order', 'prompt changed', 'prompt earlier-open']),
  );
}, 300_000);
