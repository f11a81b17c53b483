/*
 * Checks a request for autopay and stores it as the one record of the member's current home. The
 * terms become a share, which must pass the property's rules, or those for checks outside the
 * network, and then fit with the roommates' shares. The account is looked up last. All refusals
 * are thrown before the record is written, so a refused change leaves the earlier autopay as it
 * was.
 */
import { randomUUID } from 'node:crypto';
import type { AutopayRequest, CorvantaMethodType } from '@core/features/autopay/types';
import { toCents } from '@core/services/format/money';
import { decline, refuse } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { billPayHomeOf } from '../bill-pay/homes.ts';
import { ledgerOf } from '../bill-pay/payments.ts';
import { kindOfCard } from '../rent/fees.ts';
import { type RentAccount, rentOf } from '../rent/world.ts';
import { homeOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import {
  type Autopay,
  autopays,
  nextRunOf,
  parameterOf,
  roommatesOf,
  type Share,
  sumOfPercents,
  todayOf,
} from './world.ts';

/** What both services' requests have in common. */
export interface Terms extends Omit<AutopayRequest, 'paymentDayOfMonth'> {
  method: CorvantaMethodType;
  paymentDayOfMonth: number;
  points?: number;
}

/**
 * In cents, so the limit is 100,000 dollars; exactly that much is still accepted.
 */
const MAX_CENTS = 100_000_00;

function shareOf({ paymentDayOfMonth: day, payInFull, amount, percentageOfBalance }: Terms): Share {
  // `payInFull` overrides a percentage sent with it.
  const percent = payInFull ? 100 : percentageOfBalance;
  // The two tests are equal when both values are given or both are missing, so exactly one gets
  // through. Paying in full together with an amount is refused as well.
  if ((percent === undefined) === (amount === undefined)) throw refuse({ status: 400, code: 'BAD_REQUEST' });
  if (amount === undefined) return { day, percent };
  if (toCents(amount) > MAX_CENTS) throw refuse({ status: 422, code: 'PAYMENT_AMOUNT_EXCEEDS_MAXIMUM' });
  return { day, amountCents: toCents(amount) };
}

function checkPropertyRules(world: World, memberId: string, { day, percent }: Share) {
  const parameter = (name: string) => parameterOf(world, memberId, `AUTOPAY_${name}`);
  if (parameter('ALLOW_AUTOPAYMENTS') !== true)
    throw decline('AUTOPAY_NOT_ALLOWED', 'Your property doesn’t offer autopay.');
  const maySplit = parameter('PERCENTAGE_SPLIT_ALLOWED') || parameter('PERCENTAGE_SPLIT_ALLOWED_100');
  // A fixed amount is refused where full payment is required. A percentage below 100 needs one of
  // the two split settings, and 100 itself passes.
  if (percent === undefined ? parameter('PAY_IN_FULL') : percent < 100 && !maySplit) {
    throw decline('AUTOPAY_PAY_IN_FULL', 'Your property requires autopay to cover the full balance.');
  }
  // The due date binds only if the property requires it; otherwise the list of dates applies, and
  // with neither, any day will do.
  const required = parameter('REQUIRE_PAYMENT_ON_DUE_DATE') && parameter('PAYMENT_DUE_DATE');
  const days = required || parameter('PAYMENT_DUE_DATE_LIST');
  // The setting may be one number or a list in text: "1,3" becomes 1 and 3, and day 6 is refused.
  if (days && !String(days).split(',').map(Number).includes(day)) {
    throw decline('AUTOPAY_DAY_NOT_ALLOWED', 'Your property doesn’t accept autopay on this day.');
  }
}

function checkHousehold(roommates: Share[], { day, percent }: Share) {
  // A roommate with 40% leaves 60 open, so 61 is refused. The floor of 0 keeps the message from
  // offering a negative share.
  const open = Math.max(100 - sumOfPercents(roommates), 0);
  // Amounts and percentages can't be mixed on one lease. Without roommates this check and the one
  // on days pass.
  if (roommates.some((other) => (other.percent === undefined) !== (percent === undefined))) {
    throw decline('AUTOPAY_KIND_MISMATCH', 'Everyone on your lease has to split the rent the same way.', 409);
  }
  if (percent !== undefined && percent > open)
    throw decline('AUTOPAY_SHARE_EXCEEDED', `Maximum ${open}% available`, 409);
  if (roommates.some((other) => other.day !== day)) {
    throw decline('AUTOPAY_DAY_NOT_ALLOWED', 'Everyone on your lease has to use the same day.', 409);
  }
}

function findAccountId(world: World, memberId: string, rent: RentAccount, terms: Terms): number {
  const { bankAccounts, creditCards } = accountsOf(world, memberId).wallet;
  if (terms.method === 'ACH') {
    // A named account must match exactly, with no falling back to the default. The default is used
    // only when no id was sent.
    const bank = bankAccounts.find(({ id, defaultAccount }) =>
      terms.bankAccountId ? String(id) === terms.bankAccountId : defaultAccount,
    );
    if (!bank) throw refuse({ status: 422, code: 'DEFAULT_BANK_ACCOUNT_NOT_FOUND' });
    if (bank.verificationStatus !== 'VERIFIED') throw refuse({ status: 422, code: 'PLAID_NOT_LINKED' });
    return bank.id;
  }
  // A `CARD` has to be named by its id. For `ZELK_CARD` the id is optional: without one, the card
  // is compared with its own id and the first such card is taken.
  const card = creditCards.find(({ id, isZelkCard }) =>
    terms.method === 'CARD'
      ? String(id) === terms.thirdPartyCreditCardId
      : isZelkCard && String(id) === (terms.zelkCardId ?? String(id)),
  );
  if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
  if (!card.isZelkCard && !rent.accepts.some((kind) => kind === kindOfCard(card))) {
    throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'Your property does not accept this card.');
  }
  return card.id;
}

/** Sets up the autopay of the member's current home, or replaces it. */
export function saveAutopay(world: World, memberId: string, terms: Terms): Autopay {
  const home = homeOf(world, memberId);
  const isByCheck = home?.uuid && !home.inNetwork && billPayHomeOf(world, memberId, home.uuid).kinds.includes('CHECK');
  // A home paid by check has its ledger with bill pay, the others with rent.
  const rent = isByCheck ? ledgerOf({ world, memberId, now: world.now }) : rentOf(world, memberId, world.now());
  if (!home?.uuid || !(home.inNetwork || isByCheck) || !rent) throw refuse({ status: 422, code: 'VACCOUNT_NOT_FOUND' });
  const share = shareOf(terms);
  if (!isByCheck) checkPropertyRules(world, memberId, share);
  else if (!share.amountCents || terms.method !== 'ZELK_CARD') {
    throw decline('AUTOPAY_NOT_ALLOWED', 'Autopay by check needs a fixed amount and a Zelk Card.');
  }
  checkHousehold(roommatesOf(world, home.uuid), share);

  const { byUnit } = autopays(world);
  // Looked up by unit, including a record that is turned off. It passes on its id, last run and
  // awaited bonuses: with a run on 1 January, choosing day 4 on 2 January gives 4 February.
  const previous = byUnit[home.uuid];
  const autopay: Autopay = {
    ...share,
    id: previous?.id ?? randomUUID(),
    memberId,
    unitUuid: home.uuid,
    isOn: true,
    method: terms.method,
    accountId: findAccountId(world, memberId, rent, terms),
    useZelkCash: terms.useZelkCash === true,
    points: terms.points ?? 0,
    nextRun: nextRunOf(share.day, todayOf(world), previous?.lastRun),
    lastRun: previous?.lastRun,
    lastFailure: previous?.isOn ? previous.lastFailure : undefined,
    awaitingBonus: previous?.awaitingBonus ?? [],
  };
  // A new object takes the old one's place, so a reference from before the save no longer follows
  // the autopay. The returned one is the stored record itself, and later runs update it.
  byUnit[home.uuid] = autopay;
  return autopay;
}
