/*
 * Moves a member's points to the accounts they have linked at loyalty partners, and sells an
 * upgrade of a partner's bonus. One calculation serves both the preview route and the real
 * transfer, so the two agree while the bonus and its usage stay the same. A transfer passes the
 * checks on the amount and the account, then charges the points, credits the partner balance and
 * records itself. Those records are shared state: the bonus usage is summed from them, and the
 * lookup routes read them. An upgrade is stored for each partner as the start of one bonus period.
 */
import type { TransferData, UpgradeOffer } from '@core/features/transfer-partners/types';
import { toPlainName } from '@core/services/text/words';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { findMember } from '../identity/people.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { type Caller, type LinkedAccount, partnerAccountsOf, requireMembership } from './accounts.ts';
import { bonusPeriodOf, type Partner, partnerOf, tierBonusOf } from './partners.ts';
import { recordStatusMatch, requireOption } from './status-match.ts';

/**
 * The step, and the usual minimum, for partners that set no increment of their own.
 */
export const INCREMENT = 1000;
/**
 * In cents, so $25.00. The charge uses it as it is, while the offer shows 2500 / 100 = 25.
 */
const UPGRADE_CENTS = 25_00;
/** How many points a member can transfer with a month's bonus. */
const BONUS_LIMIT = 50_000;

/** The member's own bonus: with the upgrade that they bought, and what they have used of it. */
export function bonusOf(caller: Caller, partner: Partner) {
  // This can be a period that hasn't begun, which is why the callers look at isActive before they
  // grant anything.
  const period = bonusPeriodOf(partner, caller.world.now());
  if (!period) return undefined;
  const { currentTierId, currentTierName: zelkTier } = loyaltyUserOf(caller.world, caller.memberId);
  const { upgrades, transfers } = partnerAccountsOf(caller);
  // The upgrade is kept as the start of the period it was bought for. A later period has another
  // start, so the upgrade ends without any cleanup.
  const isUpgraded = upgrades[partner.lpid] === period.start;
  // An upgrade gives the bonus of the next tier up, whether or not the member has bought it yet.
  const upgradedPercent = tierBonusOf(currentTierId + 1);
  const percent = isUpgraded ? upgradedPercent : tierBonusOf(currentTierId);
  // Transfers to other partners, from other periods or from before a bonus began don't count, as
  // their bonusStart or lpId differs.
  const used = transfers
    .filter(({ lpId, bonusStart }) => lpId === partner.lpid && bonusStart === period.start)
    .reduce((total, transfer) => total + transfer.amount, 0);
  // One transfer may be larger than what is left, so the sum can pass the limit. With 60,000
  // points sent, usage is 50,000 and pointsLeft is 0, not -10,000.
  const usage = Math.min(used, BONUS_LIMIT);
  return { ...period, isUpgraded, upgradedPercent, percent, zelkTier, usage, pointsLeft: BONUS_LIMIT - usage };
}

/**
 * Works out what arrives at the partner without changing anything. sendPoints credits exactly the
 * transferredAmount returned here.
 */
function preview(caller: Caller, partner: Partner, amount: number): TransferData {
  const { ratio = 1, increment = INCREMENT } = partner;
  // Only the covered points earn the bonus, the others move at the plain ratio. With 60,000
  // points, 50,000 covered, a multiplier of 1.25 and a ratio of 1, that is 60,000 + 50,000 * 0.25
  // = 72,500. The tiny addition keeps a floating-point error just below a whole number from
  // costing a point when rounding down.
  const receive = (multiplier: number, covered = amount) =>
    Math.floor((amount + covered * (multiplier - 1)) * ratio + 1e-6);
  const terms = { transferredAmount: receive(1), transferRatio: ratio, pointTransferIncrement: increment };
  const bonus = bonusOf(caller, partner);
  if (!bonus) return terms;
  const { percent, zelkTier, start, usage, pointsLeft } = bonus;
  const multiplier = 1 + percent / 100;
  const withBonus = receive(multiplier, Math.min(amount, pointsLeft));
  // An active bonus is part of transferredAmount. For one that is still to come, transferredAmount
  // stays plain and the higher amount is only shown next to it, so a transfer made too early is
  // credited without the bonus.
  return bonus.isActive
    ? {
        ...terms,
        transferredAmount: withBonus,
        transferBonusDetails: {
          multiplier,
          zelkTier,
          cumulativeAmountLimit: BONUS_LIMIT,
          userCurrentBonusUsage: usage,
        },
      }
    : { ...terms, previewTransferBonus: { bonusStartTime: start, multiplier, transferAmount: withBonus } };
}

/** A backstop for the app's own comparison: it refuses only what that one refuses too. */
export function isOwnAccount({ world, memberId }: Caller, { firstName }: LinkedAccount) {
  const initial = (name = '') => toPlainName(name).slice(0, 1);
  // Only the first letters are compared, after toPlainName. An empty initial on the partner's side
  // passes, because every string starts with the empty string.
  return initial(findMember(world, memberId)?.firstName).startsWith(initial(firstName));
}

export function requireOwnAccount(caller: Caller, lpid: string): LinkedAccount {
  const account = requireMembership(caller, lpid);
  if (!isOwnAccount(caller, account)) {
    throw decline('NAME_MISMATCH', 'The name on this account doesn’t match your Zelk account.');
  }
  // The transfer is recorded with this number as its accountNumber, so an account without one
  // can't receive points.
  if (!account.memberId) throw decline('NOT_A_MEMBER', 'This account isn’t part of the partner’s rewards program.');
  return account;
}

interface Sending {
  amount: number;
  description: string;
  /** Of the member's own request. */
  idempotencyKey?: string;
}

/** Takes the points from the member and credits their account at the partner, with any active bonus. */
export function sendPoints(caller: Caller, partner: Partner, { amount, description, idempotencyKey }: Sending) {
  // Comes before the charge, so that a declined account costs the member nothing.
  const account = requireOwnAccount(caller, partner.lpid);
  // Must be worked out before the transfer is recorded below, or the transfer would count against
  // its own bonus limit.
  const receivedAmount = preview(caller, partner, amount).transferredAmount;
  const entry = charge(caller.world, caller.memberId, {
    description,
    category: 'TRANSFER',
    tenders: { points: amount },
  });
  // Follows the charge, so if that throws, neither the partner balance nor the list of transfers
  // has changed.
  account.memberDetails.balance += receivedAmount;
  const bonus = bonusPeriodOf(partner, caller.world.now());
  const transfer = {
    transactionId: entry.id,
    status: 'COMPLETED',
    lpId: partner.lpid,
    amount,
    receivedAmount,
    accountNumber: account.memberId,
    idempotencyKey,
    // One before the bonus starts uses up nothing of it.
    bonusStart: bonus?.isActive ? bonus.start : undefined,
  };
  // From here on the transfer uses up bonus. What counts is the amount sent, not the amount
  // received.
  partnerAccountsOf(caller).transfers.push(transfer);
  return transfer;
}

/**
 * Unknown keys are refused, and token must be present and null. The amount is only known to be a
 * whole number here, its size is checked in the handler.
 */
const exchangeBody = z.strictObject({
  lpId: z.string(),
  partnerType: z.enum(['POINTS_DOT_COM', 'ZELK']),
  amount: z.int(),
  token: z.null(),
  extraDeviceInfo: z.strictObject({
    activateStatusMatch: z.boolean(),
    deviceTokens: z.array(z.string()),
    seonFingerprint: z.string().optional(),
  }),
  configID: z.int(),
  activateStatusMatch: z.boolean(),
});

function exchangePoints(exchange: Exchange<z.infer<typeof exchangeBody>>) {
  const { headers, body } = exchange;
  const { lpId, amount } = body;
  const partner = partnerOf(lpId);
  // The status match is checked before any points move.
  const match = body.activateStatusMatch ? requireOption(exchange, lpId, body.configID) : undefined;
  const { increment = INCREMENT } = partner;
  // A status match sets its own minimum, but the step stays the partner's. With a minimum of
  // 20,000 and a step of 1,000, 20,500 is declined and 21,000 passes.
  const minimum = match?.minimumTransfer ?? increment;
  if (amount < minimum || amount % increment !== 0) {
    const [least, step] = [minimum, increment].map((points) => points.toLocaleString('en-US'));
    throw decline('INVALID_AMOUNT', `Transfer at least ${least} points, in steps of ${step}.`);
  }

  const transfer = sendPoints(exchange, partner, {
    amount,
    description: `Transfer to ${partner.name}`,
    idempotencyKey: idempotencyKeyOf(headers, body),
  });
  // Comes last, so a transfer that was declined leaves no status match behind.
  if (match) recordStatusMatch(exchange, match);
  return transfer;
}

function upgradeOfferOf(caller: Caller, partner: Partner): UpgradeOffer | null {
  const bonus = bonusOf(caller, partner);
  // A higher bonus that no transfer would get isn't for sale.
  if (!bonus || (bonus.pointsLeft === 0 && !bonus.isUpgraded)) return null;
  // A member can see the offer before the bonus begins, or after buying it, but
  // isEligibleForUpgrade is then false.
  return {
    upgradeData: {
      zelkCashCost: UPGRADE_CENTS / 100,
      currentZelkCash: balancesOf(caller.world, caller.memberId).zelkCashCents / 100,
      percentageBonus: bonus.upgradedPercent,
    },
    isEligibleForUpgrade: bonus.isActive && !bonus.isUpgraded,
    isUpgraded: bonus.isUpgraded,
    startDate: bonus.start,
    offerEndTime: bonus.end,
  };
}

const upgradeBody = z.strictObject({ zelkCashCost: z.number(), percentageBonus: z.number() });

function upgrade(exchange: Exchange<z.infer<typeof upgradeBody>>) {
  const { world, memberId, params, body } = exchange;
  const partner = partnerOf(params.lpId);
  const offer = upgradeOfferOf(exchange, partner);
  // The app sends back the price and percentage that it showed. If the member's tier has changed
  // since, the percentage differs and nothing is charged. A null offer gives undefined here, which
  // never equals a number from the body.
  const isAsShown =
    offer?.upgradeData.zelkCashCost === body.zelkCashCost && offer.upgradeData.percentageBonus === body.percentageBonus;
  if (!isAsShown || !offer.isEligibleForUpgrade) throw decline('UPGRADE_UNAVAILABLE', 'This upgrade isn’t available.');
  charge(world, memberId, {
    description: `${partner.shortName} transfer bonus upgrade`,
    category: 'REWARDS',
    totalCents: UPGRADE_CENTS,
    tenders: { zelkCashCents: UPGRADE_CENTS },
  });
  // This is the value that bonusOf compares with the period's start. It is set after the charge,
  // so a failed payment leaves the bonus as it was.
  partnerAccountsOf(exchange).upgrades[partner.lpid] = offer.startDate ?? '';
  // Worked out again, so that the answer already shows the upgrade as bought.
  return upgradeOfferOf(exchange, partner);
}

function answerPreview(exchange: Exchange) {
  // A missing amount becomes Number(null), which is 0, and text becomes NaN. The next check
  // refuses both. The partner's increment isn't enforced for a preview.
  const amount = Number(exchange.query.get('amount'));
  if (!Number.isSafeInteger(amount) || amount <= 0) throw refuse({ status: 400, code: 'INVALID_REQUEST' });
  return preview(exchange, partnerOf(exchange.params.lpId), amount);
}

/**
 * Looks only through the caller's own list, so another member's transfer id is answered with 404
 * as well.
 */
function findTransfer(exchange: Exchange) {
  const transfer = partnerAccountsOf(exchange).transfers.find((it) => it.transactionId === exchange.params.id);
  if (!transfer) throw refuse({ status: 404, code: 'TRANSFER_NOT_FOUND' });
  return transfer;
}

const PARTNER = '/point-transfer/loyalty-partner/:lpId';

export const transferRoutes: Route[] = [
  { host: 'api', method: 'GET', path: `${PARTNER}/preview`, handle: answerPreview },
  { host: 'api', method: 'POST', path: '/loyalty/wallet/exchange', body: exchangeBody, handle: exchangePoints },
  { host: 'api', method: 'GET', path: '/point-transfer/transfers/:id', handle: findTransfer },
  {
    host: 'api',
    method: 'GET',
    path: '/point-transfer/transfers',
    // Lets a client that lost the answer find out whether its transfer went through. Without a key
    // in the query, get returns null, which equals no stored key, so the list is empty.
    handle: (exchange) =>
      partnerAccountsOf(exchange).transfers.filter((it) => it.idempotencyKey === exchange.query.get('idempotencyKey')),
  },
  {
    host: 'api',
    method: 'GET',
    path: `${PARTNER}/upgrade`,
    handle: (exchange) => ({ offer: upgradeOfferOf(exchange, partnerOf(exchange.params.lpId)) }),
  },
  { host: 'api', method: 'POST', path: `${PARTNER}/upgrade`, body: upgradeBody, handle: upgrade },
];
