import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { DAY_MS, isThisMonth } from '../../kit/clock.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import type { Category, Entry } from '../books/types.ts';
import { gymAccountOf } from '../gym/membership.ts';
import { sendMessage } from '../identity/messages.ts';
import { addPharmacyCredit } from '../pharmacy/credit.ts';
import { lyftAccountOf } from '../ride-accounts/lyft-account.ts';
import { members } from '../start/members.ts';

const PROMO_CODE_LIFETIME_MS = 30 * DAY_MS;
const ONCE_A_MONTH = 'Once per calendar month. Redemptions are final.';

interface Benefit {
  /** Also the Zelk Cash use case that a redemption counts toward. */
  backendItemId: string;
  partnerId: string;
  partnerName: string;
  cents: number;
  category: Category;
  icon: string;
  subtitle: string;
  description: string;
  /** Why the partner couldn't give it to this member. */
  findObstacle?: (world: World, memberId: string) => string | undefined;
  /** Hands the credit over to the feature that spends it. */
  deliver?: (world: World, memberId: string, cents: number) => void;
}

const BENEFITS: Benefit[] = [
  {
    backendItemId: 'GRUB_HUB',
    partnerId: 'grubhub',
    partnerName: 'GrubHub',
    cents: 10_00,
    category: 'DINING',
    icon: 'moped-regular',
    subtitle: 'Delivery or pickup',
    description: 'Get a promo code to enter at checkout on your next GrubHub order. We’ll email it to you, too.',
  },
  {
    backendItemId: 'WALGREENS',
    partnerId: 'walgreens',
    partnerName: 'Walgreens',
    cents: 10_00,
    category: 'PHARMACY',
    icon: 'pill-regular',
    subtitle: 'In store or online',
    description: 'Pay at Walgreens with a card in your wallet, and we’ll put the credit back on that card.',
    deliver: addPharmacyCredit,
  },
  {
    backendItemId: 'LYFT',
    partnerId: 'lyft',
    partnerName: 'Lyft',
    cents: 5_00,
    category: 'RIDESHARE',
    icon: 'car-regular',
    subtitle: 'Toward your next ride',
    description: 'We’ll add it to the Lyft account that uses your phone number.',
    findObstacle: (world, memberId) =>
      lyftAccountOf(world, memberId).link === 'NONE'
        ? 'You need a Lyft account that uses your phone number.'
        : undefined,
    deliver(world, memberId, cents) {
      lyftAccountOf(world, memberId).cashCents += cents;
    },
  },
  {
    backendItemId: 'EQUINOX',
    partnerId: 'equinox',
    partnerName: 'Equinox',
    cents: 50_00,
    category: 'FITNESS',
    icon: 'barbell-regular',
    subtitle: 'Training, spa and more',
    description: 'Use it at your club for personal training, spa services and the shop.',
    findObstacle: (world, memberId) =>
      gymAccountOf(world, memberId).linkStatus === 'NO_USER' ? 'You need an Equinox membership.' : undefined,
  },
];

export interface Redemption {
  id: string;
  status: 'COMPLETED';
  backendItemId: string;
  redeemedAt: string;
  idempotencyKey: string;
  promoCode?: { code: string; expiresAt: string };
}

const allRedemptions = piece('zelk-cash-redemptions', (): Record<string, Redemption[]> => ({}));

/** Newest first. */
function redemptionsOf(world: World, memberId: string): Redemption[] {
  const all = allRedemptions(world);
  all[memberId] ??= [];
  return all[memberId];
}

/** Whether an entry of the books bought a benefit. What the credit buys later is the purchase. */
export const isRedemption = (world: World, memberId: string, entry: Pick<Entry, 'id'>) =>
  redemptionsOf(world, memberId).some(({ id }) => id === entry.id);

const dollars = (cents: number) => `$${(cents / 100).toFixed(cents % 100 ? 2 : 0)}`;
const titleOf = ({ cents, partnerName }: Benefit) => `${dollars(cents)} ${partnerName} credit`;

function isRedeemedThisMonth(world: World, memberId: string, benefit: Benefit): boolean {
  return redemptionsOf(world, memberId).some(
    ({ backendItemId, redeemedAt }) => backendItemId === benefit.backendItemId && isThisMonth(world.now(), redeemedAt),
  );
}

function ineligibilityOf(world: World, memberId: string, benefit: Benefit): string | undefined {
  if (isRedeemedThisMonth(world, memberId, benefit))
    return 'You’ve redeemed this credit. It’s available again next month.';
  const obstacle = benefit.findObstacle?.(world, memberId);
  if (obstacle) return obstacle;
  const missingCents = benefit.cents - balancesOf(world, memberId).zelkCashCents;
  return missingCents > 0 ? `You need ${dollars(missingCents)} more in Zelk Cash to redeem this credit.` : undefined;
}

function listBenefits({ world, memberId }: Exchange) {
  return BENEFITS.map((benefit) => {
    const { cents, category, icon, subtitle, findObstacle, deliver, ...details } = benefit;
    const isRedeemed = isRedeemedThisMonth(world, memberId, benefit);
    const reason = ineligibilityOf(world, memberId, benefit);
    return {
      ...details,
      title: titleOf(benefit),
      subtitle: isRedeemed ? 'Redeemed this month' : subtitle,
      icon: { derizName: icon },
      costCents: cents,
      creditCents: cents,
      status: isRedeemed ? 'REDEEMED' : 'AVAILABLE',
      eligibility: { eligible: !reason, reason },
      terms: ONCE_A_MONTH,
    };
  });
}

const issuePromoCode = (now: Date) => ({
  code: `ZELK-${randomBytes(4).toString('hex').toUpperCase()}`,
  expiresAt: new Date(now.getTime() + PROMO_CODE_LIFETIME_MS).toISOString(),
});

function redeem({ world, memberId, headers, body }: Exchange, backendItemId: string | undefined): Redemption {
  const benefit = BENEFITS.find((it) => it.backendItemId === backendItemId);
  if (!benefit) throw refuse({ status: 404, code: 'BENEFIT_NOT_FOUND' });
  const message = ineligibilityOf(world, memberId, benefit);
  if (message) throw decline('BENEFIT_NOT_ELIGIBLE', message);

  const entry = charge(world, memberId, {
    description: titleOf(benefit),
    category: benefit.category,
    useCase: benefit.backendItemId,
    totalCents: benefit.cents,
    tenders: { zelkCashCents: benefit.cents },
  });
  const redemption: Redemption = {
    id: entry.id,
    status: 'COMPLETED',
    backendItemId: benefit.backendItemId,
    redeemedAt: entry.at,
    idempotencyKey: idempotencyKeyOf(headers, body),
    promoCode: backendItemId === 'GRUB_HUB' ? issuePromoCode(world.now()) : undefined,
  };
  redemptionsOf(world, memberId).unshift(redemption);
  benefit.deliver?.(world, memberId, benefit.cents);
  // The app shows a code until the month ends, and the code can outlast that.
  const to = members(world).find(({ id }) => id === memberId)?.email;
  if (to && redemption.promoCode) {
    const text = `Your ${titleOf(benefit)} is ready. Enter ${redemption.promoCode.code} at checkout within 30 days.`;
    sendMessage(world, { channel: 'EMAIL', to, text });
  }
  return redemption;
}

/** GrubHub and Walgreens are redeemed only through their own paths. */
const redeemOther = (exchange: Exchange) => {
  const { itemId } = exchange.params;
  return redeem(exchange, itemId === 'GRUB_HUB' || itemId === 'WALGREENS' ? undefined : itemId);
};

const findByKey = ({ world, memberId, query }: Exchange) =>
  redemptionsOf(world, memberId).filter(({ idempotencyKey }) => idempotencyKey === query.get('idempotencyKey'));

const listPromoCodes = ({ world, memberId }: Exchange) =>
  redemptionsOf(world, memberId).filter(({ promoCode }) => promoCode);

export const zelkCashBenefitRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/zelk-cash/benefits', handle: listBenefits },
  { host: 'api', method: 'POST', path: '/loyalty/zelk-cash/benefits/:itemId/redemptions', handle: redeemOther },
  { host: 'api', method: 'GET', path: '/loyalty/zelk-cash/redemptions', handle: findByKey },
  { host: 'api', method: 'GET', path: '/benefits/grubhub/promo-codes', handle: listPromoCodes },
  {
    host: 'api',
    method: 'POST',
    path: '/benefits/grubhub/promo-codes',
    body: z.strictObject({ paymentSource: z.literal('ZELK_CASH') }),
    handle: (exchange) => redeem(exchange, 'GRUB_HUB'),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/benefits/walgreens/redemptions',
    body: z.strictObject({ redemptionMethod: z.literal('walgreens') }),
    handle: (exchange) => redeem(exchange, 'WALGREENS'),
  },
];
