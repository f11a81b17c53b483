/** @jest-environment node */
import { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { ExecutePaymentArguments } from './execute-payment';

// What the phone has stored outlives the app.
const mockDisk = new Map<string, unknown>();
jest.mock('react-native-mmkv', () => ({
  createMMKV: ({ id }: { id: string }) => {
    if (!mockDisk.has(id)) {
      mockDisk.set(id, require('react-native-mmkv/lib/createMMKV/createMockMMKV').createMockMMKV({ id }));
    }
    return mockDisk.get(id);
  },
}));

/** `scripts/bench/rent.mjs` asks for more. */
const PAYMENTS = Number(process.env.RENT_PAYMENTS ?? 40);
const SEED = Number(process.env.RENT_SEED ?? Date.now() % 100_000);

/** The same fates and presses for the same seed. */
function randomFrom(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

/** The app's own modules, as one start of the app loads them. */
function loadApp() {
  const load = <Module>(name: string) => require(name) as Module;
  const { coreFetcher } = load<typeof import('@app/teams/platform/features/network/fetcher')>(
    '@app/teams/platform/features/network/fetcher',
  );
  load<typeof import('@app/teams/platform/features/network/setup-http-interceptors')>(
    '@app/teams/platform/features/network/setup-http-interceptors',
  ).setupHttpInterceptors();
  const nothing = () => {};
  const store = load<typeof import('@core/features/store/create-store')>(
    '@core/features/store/create-store',
  ).createAppStore({
    fetcher: coreFetcher,
    handleError: nothing,
    trackEvent: nothing,
    captureEvent: nothing,
    devLog: nothing,
    identifyUser: nothing,
  });
  load<typeof import('@core/features/store/current-store')>('@core/features/store/current-store').setStore(store);
  const config = load<typeof import('@core/services/config/network-config')>('@core/services/config/network-config');
  config.SERVICE_CONFIG['/payment/rent'] = { timeout: 400, reason: 'Nobody waits long in a test' };
  return {
    store,
    ...load<typeof import('./execute-payment')>('./execute-payment'),
    ...load<typeof import('./errors')>('./errors'),
    ...load<typeof import('@core/features/auth-mobile/actions')>('@core/features/auth-mobile/actions'),
    ...load<typeof import('@core/features/residence/requests')>('@core/features/residence/requests'),
    ...load<typeof import('@core/features/pay-rent/requests')>('@core/features/pay-rent/requests'),
    ...load<typeof import('@core/features/pay-rent/selectors')>('@core/features/pay-rent/selectors'),
    ...load<typeof import('@core/services-query/payment-history')>('@core/services-query/payment-history'),
    ...load<typeof import('@core/services-query/wallet')>('@core/services-query/wallet'),
    ...load<typeof import('@app/teams/platform/features/session/token-manager')>(
      '@app/teams/platform/features/session/token-manager',
    ),
    ...load<typeof import('@app/teams/platform/features/session/session-manager')>(
      '@app/teams/platform/features/session/session-manager',
    ),
  };
}

interface MadePayment {
  id: string;
  amountCents: number;
  feeCents: number;
  status: string;
  bankAccountId?: number;
  funding: { methodCents: number };
}

interface World {
  charges: { amountCents: number }[];
  credits: { amountCents: number }[];
  payments: MadePayment[];
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

let service: ServiceForTests;
let app: ReturnType<typeof loadApp>;

async function signIn() {
  const ada = { loginId: 'ada@zelk.test', password: 'alder-court-48' };
  app.tokenManager.storeTokens(await app.store.dispatch(app.verifyAuthPwdPublic(ada)).unwrap());
  app.sessionManager.invalidate();
  await app.store.dispatch(app.getCurrentUnitAndDetails()).unwrap();
  await app.store.dispatch(app.tenantLedgerGet()).unwrap();
  await app.store.dispatch(app.walletApi.endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
}

/** The ledger that the service keeps for Ada, without the two months of before. */
async function readWorld() {
  const [ledger] = Object.values((await service.world('rent')) as Record<string, World>);
  const accounts = Object.values(
    (await service.world('accounts')) as Record<string, { funds: Record<string, number> }>,
  );
  if (!ledger || !accounts[0]) throw new Error('The service holds no rent');
  return { ledger, made: ledger.payments.slice(0, -2), funds: accounts[0].funds };
}

/** Everything under way arrives. */
async function settleAll() {
  for (const isAtOnce of [true, false]) {
    await fetch(`${service.origin}/-/partner/bank/settlement`, {
      method: 'PUT',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ isAtOnce }),
    });
  }
}

const CHECKING = { paymentMethodType: 'BANK_ACCOUNT', accountId: 3101 } as const;
const METHODS = [
  CHECKING,
  { paymentMethodType: 'THIRD_PARTY_CARD', creditCardId: 2102 },
  { paymentMethodType: 'ZELK_MASTERCARD_V2', creditCardId: 2101, accountId: 3101 },
  // Has too little money before long.
  { paymentMethodType: 'BANK_ACCOUNT', accountId: 3102 },
  // Was never verified.
  { paymentMethodType: 'BANK_ACCOUNT', accountId: 3103 },
] as const;

const paymentOf = (amount: number, method: (typeof METHODS)[number] = CHECKING): ExecutePaymentArguments => ({
  amount,
  payWithPoints: false,
  usedPoints: 0,
  zelkCashEnabled: false,
  seonFingerprint: String(Math.random()),
  ...method,
});

type Told =
  | { kind: 'paid'; id: string; amount: number; isEarlier: boolean }
  | { kind: 'refused' | 'duplicate' | 'unknown' | 'nothing' };

/** What one press tells the member. */
async function press(payment: ExecutePaymentArguments): Promise<Told> {
  try {
    const { payment: made, amount, isEarlier } = await app.executeV2Payment(payment);
    return { kind: 'paid', id: made.id, amount, isEarlier };
  } catch (error) {
    if (error instanceof app.PaymentUnderWayError) return { kind: 'nothing' };
    if (error instanceof app.PendingPaymentExistsError) return { kind: 'duplicate' };
    return { kind: app.isV2PaymentMayBeProcessingError(error) ? 'unknown' : 'refused' };
  }
}

beforeAll(async () => {
  service = await ServiceForTests.start();
  app = loadApp();
}, 60_000);
afterAll(() => service.stop());

beforeEach(async () => {
  await service.reset();
  await signIn();
});

test('a lost answer is never called a failure, and the next press finds the payment that was made', async () => {
  await service.push({ method: 'POST', path: '/payment/rent', fault: { kind: 'lose-answer' } });
  expect(await press(paymentOf(2140))).toEqual({ kind: 'unknown' });
  // The member has changed the amount meanwhile; the first payment is settled before anything else is sent.
  const next = await press(paymentOf(100));
  expect(next).toMatchObject({ kind: 'paid', amount: 2140, isEarlier: true });
  const { made } = await readWorld();
  expect(made.map(({ amountCents }) => amountCents)).toEqual([214000]);
});

test('an app that was closed during the payment does not pay again', async () => {
  await service.push({ method: 'POST', path: '/payment/rent', fault: { kind: 'lose-answer' } });
  expect(await press(paymentOf(2140))).toEqual({ kind: 'unknown' });

  jest.resetModules();
  app = loadApp();
  await signIn();
  expect(app.selectAdjustedBalanceDue(app.store.getState())).toBe(0);
  expect(await press(paymentOf(2140))).toMatchObject({ kind: 'paid', isEarlier: true });
  expect((await readWorld()).made).toHaveLength(1);
});

test('a lost payment that the history shows is over: what the member pays next is paid as well', async () => {
  const readHistory = async () => {
    const { getPaymentHistory } = app.paymentHistoryApi.endpoints;
    const reading = app.store.dispatch(getPaymentHistory.initiate({}, { forceRefetch: true }));
    const { data } = await reading;
    reading.unsubscribe();
    return data?.payments ?? [];
  };
  const loseOne = async () => {
    await service.push({ method: 'POST', path: '/payment/rent', fault: { kind: 'lose-answer' } });
    expect(await press(paymentOf(300))).toEqual({ kind: 'unknown' });
    return (await readHistory())[0]?.id ?? '';
  };
  await loseOne();
  expect(await press(paymentOf(100))).toMatchObject({ kind: 'paid', amount: 100, isEarlier: false });
  await settleAll();

  // Canceled since: the old answer would call it paid.
  const lost = await loseOne();
  await app.store.dispatch(app.paymentHistoryApi.endpoints.cancelRentPayment.initiate({ id: lost }));
  await readHistory();
  expect(await press(paymentOf(300))).toMatchObject({ kind: 'paid', isEarlier: false });
  const { made } = await readWorld();
  expect(made.map(({ amountCents, status }) => [amountCents, status])).toEqual([
    [30000, 'PENDING'],
    [30000, 'CANCELED'],
    [10000, 'POSTED'],
    [30000, 'POSTED'],
  ]);
});

test('a payment is made whatever becomes of the reads after it', async () => {
  for (const path of ['/payment/tenant-ledger', '/payment/history/v2', '/loyalty/credits/rent']) {
    await service.push({ path, times: 'always', fault: { kind: 'refuse', status: 500, code: 'DOWN' } });
  }
  expect(await press(paymentOf(50))).toMatchObject({ kind: 'paid', amount: 50, isEarlier: false });
  await service.clearFaults();
});

test('a payment like a pending one is made once the member says yes, and the yes counts once', async () => {
  expect(await press(paymentOf(70))).toMatchObject({ kind: 'paid' });
  expect(await press(paymentOf(70))).toEqual({ kind: 'duplicate' });
  expect(await press({ ...paymentOf(70), forcePaymentInitiation: true })).toMatchObject({ kind: 'paid' });
  expect(await press(paymentOf(70))).toEqual({ kind: 'duplicate' });
  const sent = (await service.log()).filter(({ path }) => path === '/payment/rent');
  expect(sent.map(({ body }) => (body as { forcePaymentInitiation?: true }).forcePaymentInitiation)).toEqual([
    undefined,
    undefined,
    true,
    undefined,
  ]);
});

test(`${PAYMENTS} payments over a bad line (seed ${SEED}): none twice, none told wrongly, the ledger adds up`, async () => {
  const FATES = [
    ...Array.from({ length: 6 }, () => undefined),
    { kind: 'delay', ms: 30 },
    { kind: 'refuse', status: 503, code: 'UNAVAILABLE' },
    { kind: 'refuse', status: 429, code: 'TOO_MANY' },
    { kind: 'drop' },
    { kind: 'lose-answer' },
    { kind: 'lose-answer', status: 504 },
    { kind: 'silence' },
  ];
  const AMOUNTS = [1, 5, 7.5, 12.34, 20, 33.33];
  const random = randomFrom(SEED);
  const pick = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)] as Item;
  const before = (await readWorld()).funds;
  const paid = new Map<string, number>();
  const tally: Record<string, number> = {};

  /** One press, or two at once; the second must come to nothing. */
  async function pressOnce(payment: ExecutePaymentArguments): Promise<Told> {
    const fault = pick(FATES);
    if (fault) await service.push({ method: 'POST', path: '/payment/rent', fault });
    const isTwice = random() < 0.3;
    const answers = await Promise.all([press(payment), ...(isTwice ? [press(payment)] : [])]);
    const told = answers.filter(({ kind }) => kind !== 'nothing');
    expect(told).toHaveLength(1);
    const [answer] = told as [Told];
    tally[answer.kind] = (tally[answer.kind] ?? 0) + 1;
    if (answer.kind === 'paid') {
      // The same payment told twice would be one that the member believes to have made twice.
      expect(paid.has(answer.id)).toBe(false);
      paid.set(answer.id, answer.amount);
    }
    return answer;
  }

  for (let count = 0; count < PAYMENTS; count += 1) {
    let payment = paymentOf(pick(AMOUNTS), pick(METHODS));
    for (;;) {
      const told = await pressOnce(payment);
      if (told.kind === 'duplicate' && random() < 0.6) {
        payment = { ...payment, forcePaymentInitiation: true };
        continue;
      }
      if (told.kind !== 'unknown') break;
      // Most press again; some want to pay another amount instead.
      if (random() < 0.2) payment = paymentOf(payment.amount + 1, pick(METHODS));
    }
    if (random() < 0.1) await settleAll();
  }
  await service.clearFaults();
  await settleAll();

  const { ledger, made, funds } = await readWorld();
  expect(new Map(made.map(({ id, amountCents }) => [id, amountCents / 100]))).toEqual(paid);
  expect(made.every(({ status }) => status === 'POSTED')).toBe(true);
  for (const id of ['3101', '3102']) {
    const taken = made
      .filter(({ bankAccountId }) => String(bankAccountId) === id)
      .map(({ feeCents, funding }) => feeCents + funding.methodCents);
    expect(funds[id]).toBe((before[id] ?? 0) - sum(taken));
  }

  await app.store.dispatch(app.tenantLedgerGet()).unwrap();
  const cents = (entries: { amountCents: number }[]) => sum(entries.map(({ amountCents }) => amountCents));
  const balance = cents(ledger.charges) - cents(ledger.credits) - cents(ledger.payments);
  expect(Math.round(app.selectLedger(app.store.getState()).balanceDue * 100)).toBe(balance);
  const history = await app.store.dispatch(
    app.paymentHistoryApi.endpoints.getPaymentHistory.initiate({}, { forceRefetch: true }),
  );
  expect(history.data?.payments).toHaveLength(made.length + 2);
  if (process.env.RENT_PAYMENTS) {
    console.log(`${PAYMENTS} intended, ${made.length} made once each; presses told ${JSON.stringify(tally)}`);
  }
}, 600_000);
