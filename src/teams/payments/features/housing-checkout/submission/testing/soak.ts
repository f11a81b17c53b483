import type { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { toCents } from '@core/services/format/money';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import type { ExecutePaymentArguments } from '../execute-payment';
import type { HeadlessApp, Hooks, PressResult } from './headless-app';

/** What a device has stored, by storage id. It outlives a reload, and two windows of one browser share it. */
export type Disk = Map<string, unknown>;

export const CHECKING = { id: 3101, name: 'Checking', achAccount: '4321' } as WalletAccount;
const card = (id: number, cardNumberLastFour: string, fields: object) =>
  ({ id, brand: 'Card', cardNumberLastFour, ...fields }) as WalletAccount;
export const DEBIT_CARD = card(2102, '9910', { issuer: 'thirdparty', thirdPartyCardType: 'DEBIT_CARD' });
export const ZELK_CARD = card(2101, '0087', { issuer: 'cardless', isZelkCard: true });
const LOW_ON_FUNDS = { id: 3102, name: 'Household', achAccount: '0000' } as WalletAccount;

const METHODS = [CHECKING, DEBIT_CARD, ZELK_CARD, LOW_ON_FUNDS];
/** Picked often, so that separate payments have identical content. */
const COMMON_AMOUNTS = [20, 78];
const FAULTS = [
  { kind: 'refuse', status: 503, code: 'UNAVAILABLE' },
  { kind: 'refuse', status: 429, code: 'TOO_MANY' },
  { kind: 'drop' },
  { kind: 'lose-answer' },
  { kind: 'lose-answer', status: 504 },
];
/** A 2xx is a success without a record of the payment, too. */
const SHORT_ANSWERS = [null, {}, '', { status: 'Whatever' }];
const CLOCK_JUMPS_MS = [HOUR_MS / 10, 25 * HOUR_MS, 72 * HOUR_MS, 31 * DAY_MS];
/** The world is reset this often, so that its history stays short. */
const ROUND_SIZE = 50;

interface BookedPayment {
  id: string;
  requestId: string;
  amountCents: number;
  feeCents: number;
  status: string;
  bankAccountId?: number;
  method: { cardId?: number };
  funding: { methodCents: number };
}

interface Ledger {
  charges: { amountCents: number }[];
  credits: { amountCents: number }[];
  payments: BookedPayment[];
}

const sum = (entries: { amountCents: number }[]) => entries.reduce((total, { amountCents }) => total + amountCents, 0);
const chargedCents = ({ funding, feeCents }: BookedPayment) => funding.methodCents + feeCents;

/** The service's books for the one member who pays. */
export async function readBooks(service: ServiceForTests) {
  const [ledger] = Object.values((await service.world('rent')) as Record<string, Ledger>);
  if (!ledger) throw new Error('The service holds no rent');
  const standing = ledger.payments.filter(({ status }) => status !== 'CANCELED');
  return {
    made: ledger.payments.filter(({ id }) => !id.startsWith('payment-')),
    dueCents: sum(ledger.charges) - sum(ledger.credits) - sum(standing),
  };
}

const isAsPressed = (booked: BookedPayment, { amount, review, selectedPaymentMethod }: ExecutePaymentArguments) =>
  booked.amountCents === toCents(amount) &&
  (booked.bankAccountId ?? booked.method.cardId) === selectedPaymentMethod.id &&
  chargedCents(booked) === toCents(review.netPaymentAmount + review.feeAmount);

function seededRandom(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

interface Client {
  app: HeadlessApp;
  disk: Disk;
  /** A review screen that was left open. */
  staleReview?: ExecutePaymentArguments;
}

interface SoakOptions {
  service: ServiceForTests;
  startApp: (disk: Disk, hooks: Hooks) => HeadlessApp;
  submissions: number;
  seed: number;
}

/**
 * Pays rent over a bad connection from two clients, with changed orders, reloads and clock jumps between tries. After
 * every press it compares the button, what the member was told and the service's books.
 */
export async function runSoak({ service, startApp, submissions, seed }: SoakOptions) {
  const random = seededRandom(seed);
  const chance = (share: number) => random() < share;
  const pick = <Item>(items: Item[]) => items[Math.floor(random() * items.length)] as Item;
  const pickAmount = () => (chance(0.2) ? pick(COMMON_AMOUNTS) : Math.round(100 + random() * 9900) / 100);
  const violations = { madeTwice: 0, differs: 0, reportedWrongly: 0 };
  const events: Record<string, number> = {};
  const count = (event: string) => {
    events[event] = (events[event] ?? 0) + 1;
  };

  let clients: Client[] = [];
  let books: Awaited<ReturnType<typeof readBooks>>;
  let clockOffset = 0;
  /** What happened during the current press. */
  let press = { keys: [] as string[], wentThrough: [] as string[], onHeld: (_release: () => Promise<unknown>) => {} };
  const isBooked = (key: string) => books.made.some(({ requestId }) => requestId === key);

  /** Without the history, only the idempotency key keeps a retry from paying twice. */
  let isHistoryDown = false;
  /** Keys of the lost payments that the member has since been told went through. */
  const confirmedKeys = new Set<string>();

  const hooks: Hooks = {
    isHistoryDown: () => isHistoryDown,
    async onPayment({ body }, send) {
      press.keys.push((body as { requestId: string }).requestId);
      if (chance(0.04)) {
        // The window is reloaded while the request is under way, so nobody gets the response.
        press.onHeld(() => send().catch(() => {}));
        return new Promise(() => {});
      }
      if (chance(0.35)) await service.push({ method: 'POST', path: '/payment/rent', fault: pick(FAULTS) });
      const response = await send();
      return chance(0.08) ? { data: pick(SHORT_ANSWERS) } : response;
    },
    onPrompt(prompt) {
      count(`prompt ${prompt.kind}`);
      if (prompt.kind === 'earlier-accepted') press.wentThrough.push(prompt.earlier.idempotencyKey);
      return chance(0.7);
    },
  };

  async function reload(client: Client) {
    count('reload');
    client.app = startApp(client.disk, hooks);
    await client.app.signIn();
  }

  async function jumpClock() {
    count('clock jump');
    clockOffset += pick(CLOCK_JUMPS_MS);
    await service.setClock(new Date(Date.now()));
    for (const client of clients) {
      await client.app.signIn();
      if (chance(0.5)) await checkRentTab(client);
    }
    // The next month's rent may have been posted.
    books = await readBooks(service);
  }

  async function startRound() {
    clockOffset = 0;
    await service.reset();
    const disk: Disk = new Map();
    const disks = [disk, chance(0.5) ? disk : new Map()];
    clients = disks.map((own) => ({ disk: own, app: startApp(own, hooks) }));
    for (const client of clients) {
      await client.app.signIn();
      client.staleReview = await client.app.review(pickAmount(), pick(METHODS));
    }
    books = await readBooks(service);
  }

  /** Presses pay, sometimes twice at once. */
  async function pressPay(client: Client, payment: ExecutePaymentArguments): Promise<PressResult> {
    const held = new Promise<() => Promise<unknown>>((onHeld) => {
      press = { keys: [], wentThrough: [], onHeld };
    });
    const first = client.app.press(payment);
    const second = chance(0.3) ? client.app.press(payment) : undefined;
    const result = await Promise.race([first, held]);
    if (second && (await second).kind !== 'not-sent') violations.madeTwice += 1;
    if (typeof result !== 'function') return result;
    await reload(client);
    await checkRentTab(client);
    await result();
    return { kind: 'unknown' };
  }

  /** The tab must agree with the books, and must not give up on a request that is still under way. */
  async function checkRentTab({ app }: Client) {
    for (const { attempt, verdict } of await app.openRentTab()) {
      count(`tab ${verdict}`);
      if (verdict === 'accepted') confirmedKeys.add(attempt.idempotencyKey);
      const isUnderWay = press.keys.includes(attempt.idempotencyKey) && Date.now() - attempt.lastSentAt < MINUTE_MS;
      const isRight = isBooked(attempt.idempotencyKey) ? verdict === 'accepted' : verdict === 'refused' && !isUnderWay;
      if (!isRight) violations.reportedWrongly += 1;
    }
  }

  /** One press, checked against the books. Returns the payments that it made too. */
  async function pressAndCheck(client: Client, payment: ExecutePaymentArguments) {
    const before = books;
    const result = await pressPay(client, payment);
    books = await readBooks(service);
    const added = books.made.slice(0, books.made.length - before.made.length);
    count(`press ${result.kind}`);

    // Paying on a balance that another payment has changed since the review is how rent gets paid twice.
    const wasStale = toCents(payment.review.balanceDue) !== before.dueCents;
    if (added.length > (wasStale ? 0 : 1)) violations.madeTwice += 1;
    violations.differs += added.filter((booked) => !isAsPressed(booked, payment)).length;
    violations.reportedWrongly += press.wentThrough.filter((key) => !isBooked(key)).length;
    for (const key of press.wentThrough) confirmedKeys.add(key);
    if (result.kind === 'paid') {
      const { paymentId, netPaymentAmount, feeAmount = 0 } = result.receipt;
      const booked = books.made.find(({ id, requestId }) =>
        paymentId ? id === paymentId : press.keys.includes(requestId),
      );
      const isRecent = booked && (added.includes(booked) || recentlyUnknown(booked));
      if (!isRecent || chargedCents(booked) !== toCents(netPaymentAmount + feeAmount)) violations.reportedWrongly += 1;
    } else if (result.kind !== 'unknown' && (added.length > 0 || press.keys.some(isBooked))) {
      violations.reportedWrongly += 1;
    }
    if (result.kind === 'unknown') for (const key of press.keys) unknownSince.set(key, Date.now());
    return { result, added };
  }

  /** An older payment may stand for a press only if its outcome was lost within the last day. */
  const unknownSince = new Map<string, number>();
  const recentlyUnknown = ({ requestId }: BookedPayment) => Date.now() - (unknownSince.get(requestId) ?? 0) < DAY_MS;

  /** One payment that the member wants, pressed until they know what became of it or give up. */
  async function payOnce() {
    const client = pick(clients);
    const useStale = chance(0.15) && client.staleReview;
    let payment = useStale || (await client.app.review(pickAmount(), pick(METHODS)));
    if (useStale) client.staleReview = await client.app.review(pickAmount(), pick(METHODS));
    if (chance(0.05)) await pick(clients).app.buyRentCredit();

    isHistoryDown = chance(0.3);
    if (isHistoryDown) count('history outage');

    let madeForOrder: BookedPayment[] = [];
    for (let tries = 0; tries < 8; tries += 1) {
      const { result, added } = await pressAndCheck(client, payment);
      madeForOrder.push(...added);
      if (added.length > 0 && madeForOrder.length > 1) violations.madeTwice += 1;
      if (result.kind === 'paid' || result.kind === 'refused' || chance(0.1)) return;
      if (result.kind === 'duplicate') {
        payment = { ...payment, forcePaymentInitiation: true };
        continue;
      }
      if (chance(0.08)) await reload(client);
      if (chance(0.08)) {
        await jumpClock();
        // An attempt expires after a day. A later press is a new payment, provided its review shows the current balance.
        madeForOrder = madeForOrder.filter(recentlyUnknown);
      }
      if (chance(0.15)) await checkRentTab(client);
      const isChanged = result.kind === 'unknown' && chance(0.3);
      if (isChanged) count('changed order');
      // A press on the new review is a new decision, unless it repeats a payment whose outcome is still unknown.
      if (isChanged || result.kind === 'not-sent') {
        madeForOrder = madeForOrder.filter(
          (booked) => !isChanged && !confirmedKeys.has(booked.requestId) && recentlyUnknown(booked),
        );
        payment = isChanged
          ? await client.app.review(pickAmount(), pick(METHODS))
          : await client.app.review(payment.amount, payment.selectedPaymentMethod);
      }
    }
  }

  const realNow = Date.now;
  Date.now = () => realNow() + clockOffset;
  try {
    for (let done = 0; done < submissions; done += 1) {
      if (done % ROUND_SIZE === 0) await startRound();
      await payOnce();
    }
  } finally {
    Date.now = realNow;
  }
  return { violations, events };
}
