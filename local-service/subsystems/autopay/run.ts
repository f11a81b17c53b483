/*
 * Carries out the autopays whose scheduled day has come and settles the bonuses of earlier ones.
 * For each record it first checks the payments that await a bonus, then walks through the due
 * dates one by one, posting rent through each date before paying it. A run books the roommates'
 * shares, pays the member's share through rent or a mailed check, and then updates the record or
 * notes the failure. Dates are the scheduled ones throughout, so catching up late gives the same
 * dates as running on time.
 */
import type { AutopayFailure } from '@core/features/autopay/types';
import { formatHome } from '@core/features/residence/address';
import type { Cents } from '@core/services/format/money';
import { RefusalError } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { payByCheck } from '../bill-pay/check.ts';
import { defaultDescriptionOf } from '../bill-pay/homes.ts';
import { award } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { leaseDecisionOf } from '../leases/offers.ts';
import { dueOf } from '../rent/ledger.ts';
import { recordFailure, trackedOf } from '../rent/past-payments.ts';
import { paymentDescription, payRent, usablePoints } from '../rent/pay.ts';
import { settle } from '../rent/settle.ts';
import { postRentThrough, type RentAccount, rent } from '../rent/world.ts';
import { homeOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { members } from '../start/members.ts';
import {
  AUTOPAY_CAMPAIGN,
  type Autopay,
  autopays,
  dayInMonth,
  hasAutopayCampaign,
  roommatesOf,
  type Share,
  statusOf,
  sumOfPercents,
  todayOf,
} from './world.ts';

/**
 * A percentage wins over an amount. A share with neither comes to 0.
 */
const centsOf = ({ percent, amountCents = 0 }: Share, dueCents: number) =>
  percent === undefined ? amountCents : Math.round((dueCents * percent) / 100);

function email(world: World, memberId: string, text: string) {
  const to = members(world).find(({ id }) => id === memberId)?.email;
  if (to) sendMessage(world, { channel: 'EMAIL', to, text });
}

/** Books the roommates' shares and returns the member's, which takes the rounding of a complete split. */
function splitBalance(world: World, autopay: Autopay, account: RentAccount, date: string): number {
  // Percentages are taken of this opening balance. `dueOf` is read again below because each credit
  // lowers it, which keeps a share from exceeding what is left.
  const dueCents = dueOf(account);
  const roommates = roommatesOf(world, autopay.unitUuid);
  for (const roommate of roommates) {
    const amountCents = Math.min(centsOf(roommate, dueCents), dueOf(account));
    const description = `Autopay by ${roommate.firstName} ${roommate.lastName}`;
    if (amountCents > 0) account.credits.push({ id: `${date}-${roommate.firstName}`, description, amountCents, date });
  }
  const leftCents = dueOf(account);
  // With 101 cents due and two halves, each share rounds to 51. The roommate's 51 is booked, and
  // the member pays the remaining 50 instead of another 51.
  return sumOfPercents([autopay, ...roommates]) === 100 ? leftCents : Math.min(centsOf(autopay, dueCents), leftCents);
}

function noteFailure(
  world: World,
  autopay: Autopay,
  account: RentAccount,
  { date, reason, cents }: AutopayFailure & { cents: number },
) {
  const { memberId } = autopay;
  const { inNetwork, propertyName, landlord, lineOne, name } = homeOf(world, memberId) ?? {};
  const check = {
    paymentFlowType: 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK',
    description: landlord?.checkMemo || defaultDescriptionOf({ world, memberId }),
    recipientName: landlord?.name,
  };
  // The record holds only the latest failure, while `recordFailure` also gets the amount and the
  // payee, under an id made of autopay and date.
  autopay.lastFailure = { date, reason };
  recordFailure(world, memberId, {
    id: `${autopay.id}-${date}`,
    step: 'Autopay failed',
    reason,
    isAutoPay: true,
    amountCents: cents as Cents,
    ...(inNetwork ? { description: paymentDescription(account), recipientName: propertyName } : check),
  });
  // Whoever has moved opens the app at another home, where nothing of it shows.
  const failure = `Your autopay for ${formatHome(lineOne, name)} didn’t go through.`;
  email(world, memberId, `${failure} ${reason} Make a one-time payment in the app.`);
}

function run(world: World, autopay: Autopay, account: RentAccount, date: string) {
  const { memberId, accountId } = autopay;
  // Cleared before the amount is known, so a run that finds nothing due also ends without an old
  // failure.
  autopay.lastFailure = undefined;
  // Outside the network no balance is known: autopay mails a check for a fixed amount.
  const isByCheck = !homeOf(world, memberId)?.inNetwork;
  const cents = isByCheck ? (autopay.amountCents ?? 0) : splitBalance(world, autopay, account, date);
  // The roommates may have covered everything, or a payment may be on its way. `lastRun` stays as
  // it was, since nothing was paid.
  if (cents <= 0) return;
  try {
    const payment = (isByCheck ? payByCheck : payRent)(
      { world, memberId, now: world.now },
      {
        amount: cents / 100,
        requestId: `${autopay.id}-${date}`,
        desiredUnitUuid: autopay.unitUuid,
        ...(autopay.method === 'ACH' ? { accountId } : { creditCardId: accountId }),
        pointAmount: usablePoints(world, autopay, cents),
        useZelkCash: autopay.method === 'ZELK_CARD' && autopay.useZelkCash,
        // Payments on their way are already deducted from what is due.
        forcePaymentInitiation: true,
      },
    );
    payment.isAutoPay = true;
    // Set only once the payment has been accepted. After a refusal the month still counts as
    // unpaid, and saving a later day can pay it.
    autopay.lastRun = date;
    if (hasAutopayCampaign(world, memberId)) autopay.awaitingBonus.push(payment.id);
    // A check is described by its memo, which may be an address.
    const sent = isByCheck ? `check to ${payment.recipientName}` : `${payment.description} payment`;
    const { lineOne, name } = homeOf(world, memberId) ?? {};
    email(world, memberId, `Autopay sent your ${sent}. It’s in the payment history of ${formatHome(lineOne, name)}.`);
  } catch (error) {
    // Only a refusal is an ordinary failure to report. Other errors leave the run, with `nextRun`
    // already moved on.
    if (!(error instanceof RefusalError)) throw error;
    noteFailure(world, autopay, account, { date, cents, reason: error.message });
  }
}

function awardBonuses(world: World, autopay: Autopay, account: RentAccount) {
  if (autopay.awaitingBonus.length === 0) return;
  // Payments are settled first so that the statuses read below are up to date.
  settle(world, world.now());
  const { failedDebits } = trackedOf(world, autopay.memberId);
  autopay.awaitingBonus = autopay.awaitingBonus.filter((paymentId) => {
    // This comes before the status check, so a returned debit loses its bonus whatever its
    // payment's status says.
    if (failedDebits.some((debit) => debit.paymentId === paymentId && debit.state === 'RETURNED')) return false;
    const status = account.payments.find(({ id }) => id === paymentId)?.status;
    if (status === 'POSTED')
      award(world, autopay.memberId, AUTOPAY_CAMPAIGN.title, { points: AUTOPAY_CAMPAIGN.points });
    // Only pending payments stay on the list. A posted one leaves it as its bonus is awarded, so
    // the next call can't award it again.
    return status === 'PENDING';
  });
}

function runIfDue(world: World, autopay: Autopay) {
  const today = todayOf(world);
  // A ledger that nobody has opened yet will start out paid up.
  const account = rent(world)[autopay.memberId];
  // Stands outside the loop, so an autopay that has been turned off still gets the bonus for a
  // payment it made earlier.
  if (account) awardBonuses(world, autopay, account);
  // Both are YYYY-MM-DD, so comparing them as text follows the calendar.
  while (autopay.isOn && autopay.nextRun <= today) {
    const date = autopay.nextRun;
    // Moved on before the checks, so a skipped or failed day is used up and the loop ends. It
    // starts from the chosen day, not the last date: day 31 goes from 28 February to 31 March.
    autopay.nextRun = dayInMonth(date, 1, autopay.day);
    if (!account || statusOf(world, autopay) !== 'ACTIVE') continue;
    postRentThrough(account, date, leaseDecisionOf(world, autopay.memberId));
    run(world, autopay, account, date);
  }
}

/** Runs each autopay once for every scheduled day that has come. */
export function runDueAutopays(world: World) {
  for (const autopay of Object.values(autopays(world).byUnit)) {
    // The helpers look up a home by member alone, so each autopay runs with its own unit as the
    // home, even if the member has since switched.
    withHome(world, autopay.memberId, autopay.unitUuid, () => runIfDue(world, autopay));
  }
}
