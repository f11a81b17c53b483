import { DAY_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { post, refund } from '../books/transactions.ts';
import { paymentsIn, type RentPayment } from './ledger.ts';
import { allRentAccounts } from './world.ts';

/** How long money is on its way. A test sets `isAtOnce`, or moves the clock. */
export const settlement = piece('settlement', () => ({ isAtOnce: false }));

export const settlesAfter = (world: World, isBank: boolean) => {
  if (settlement(world).isAtOnce) return 0;
  return isBank ? 2 * DAY_MS : DAY_MS;
};

/** A payment leaves PENDING once and for all, so it moves the balance and earns its points a single time. */
function markPosted(world: World, memberId: string, payment: RentPayment) {
  payment.status = 'POSTED';
  if (new Date(payment.settlesAt) > world.now()) payment.settlesAt = world.now().toISOString();
  if (payment.entryId) post(world, memberId, payment.entryId);
}

export function settle(world: World, now: Date) {
  const { isAtOnce } = settlement(world);
  for (const { memberId, account } of allRentAccounts(world)) {
    for (const payment of paymentsIn(account, 'PENDING')) {
      if (isAtOnce || new Date(payment.settlesAt) <= now) markPosted(world, memberId, payment);
    }
  }
}

const watched = new WeakSet<World>();

/** Payments arrive by themselves, whatever the app asks for next. */
export function watchPending(world: World, now: () => Date) {
  if (watched.has(world)) return;
  watched.add(world);
  const timer = setInterval(() => {
    settle(world, now());
    if (allRentAccounts(world).some(({ account }) => paymentsIn(account, 'PENDING').length > 0)) return;
    clearInterval(timer);
    watched.delete(world);
  }, 100);
  timer.unref();
}

/** Gives back everything that the payment took. */
export function cancel(world: World, memberId: string, payment: RentPayment) {
  if (payment.entryId) refund(world, memberId, payment.entryId);
  payment.status = 'CANCELED';
  payment.canceledAt = world.now().toISOString();
}
