/** Plays the restaurants' own loyalty platform. */
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { publishOrder } from './live.ts';
import { addDiscount, orderOfMember } from './orders.ts';
import { refuseClosed } from './pay.ts';

/**
 * A reward is spent whole: redeem adds up the dollars of the chosen rewards for both types. The
 * type only decides whether the rewards route also shows the dollars as a balance.
 */
interface Reward {
  walletCode: string;
  discountObjectNumber: string;
  rewardName: string;
  rewardType: 'FIXED_AMOUNT' | 'OPEN_AMOUNT';
  dollars: number;
}

/**
 * Keyed by merchant id. These are the starting rewards; linking an account copies them, so
 * redemptions leave this table as it is.
 */
const PROGRAMS: Record<string, Reward[]> = {
  'osteria-lina': [
    {
      walletCode: 'WELCOME-10',
      discountObjectNumber: '501',
      rewardName: '$10 off for regulars',
      rewardType: 'FIXED_AMOUNT',
      dollars: 10,
    },
    {
      walletCode: 'LINA-CREDIT',
      discountObjectNumber: '502',
      rewardName: 'Dining dollars',
      rewardType: 'OPEN_AMOUNT',
      dollars: 6.5,
    },
  ],
};

/** What each linked account still holds, by member and restaurant. */
const accounts = piece('dining.loyalty', () => new Map<string, Reward[]>());

/**
 * Check ids that have had a redemption. The member isn't part of the entry, so one redemption uses
 * up the check for the whole table.
 */
const redeemedOn = piece('dining.loyalty.redeemed', () => new Set<string>());

const merchantId = z.string().min(1);
const chosenReward = z.strictObject({
  walletCode: z.string(),
  discountObjectNumber: z.string(),
  quantityToRedeem: z.number().positive(),
  name: z.string(),
  rewardType: z.enum(['FIXED_AMOUNT', 'OPEN_AMOUNT']),
});
const redemption = z.strictObject({
  merchantId,
  orderId: z.string(),
  checkId: z.string(),
  loyaltyPlatform: z.literal('PAYTRONIX'),
  rewards: z.array(chosenReward).min(1),
});

function programOf(id = ''): Reward[] {
  const program = PROGRAMS[id];
  if (!program) throw refuse({ status: 404, code: 'MERCHANT_LOYALTY_PLATFORM_NOT_FOUND' });
  return program;
}

/**
 * Looks for the program first, so an unknown restaurant gives 404, while a known one whose account
 * the member hasn't linked gives 409.
 */
function accountOf({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>, id = ''): Reward[] {
  programOf(id);
  const account = accounts(world).get(`${memberId} ${id}`);
  if (!account) throw refuse({ status: 409, code: 'LOYALTY_ACCOUNT_NOT_LINKED' });
  return account;
}

function redeem(exchange: Exchange<z.infer<typeof redemption>>) {
  const { world, memberId, body } = exchange;
  const order = orderOfMember(world, memberId, body.orderId, body.checkId);
  refuseClosed(order);
  const account = accountOf(exchange, body.merchantId);
  // Rewards are matched by walletCode against what the account still holds. A code that is spent,
  // unknown or sent twice leaves fewer matches than requests: WELCOME-10 asked for twice finds one
  // reward, 1 < 2, and the whole redemption is refused.
  const chosen = account.filter(({ walletCode }) => body.rewards.some((reward) => reward.walletCode === walletCode));
  if (redeemedOn(world).has(order.checkId) || chosen.length < body.rewards.length) {
    throw refuse({ status: 409, code: 'PAYTRONIX_POST_AND_ACCRUE_ERROR' });
  }
  redeemedOn(world).add(order.checkId);
  // The filter compares object identity, which works because chosen was picked from this same
  // account array.
  accounts(world).set(
    `${memberId} ${body.merchantId}`,
    account.filter((reward) => !chosen.includes(reward)),
  );
  // Both osteria-lina rewards together give 10 + 6.5 = 16.5 dollars. addDiscount may take off
  // less, as it leaves something to pay. The discount has to be in place before publishOrder,
  // which sends the totals as they stand.
  addDiscount(order, toCents(chosen.reduce((sum, { dollars }) => sum + dollars, 0)));
  publishOrder(world, order);
}

export const loyaltyRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/merchant/:merchantId/loyalty/rewards',
    handle: (exchange) => ({
      rewards: accountOf(exchange, exchange.params.merchantId).map(({ dollars, ...reward }) => ({
        ...reward,
        // A fixed reward has no balance: its name says what it is worth.
        ...(reward.rewardType === 'OPEN_AMOUNT' && { balance: dollars }),
      })),
    }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/merchant/:merchantId/loyalty/account',
    body: z.strictObject({ email: z.string() }),
    handle({ world, memberId, params, body }: Exchange<{ email: string }>) {
      const id = params.merchantId ?? '';
      const program = programOf(id);
      const email = members(world).find((member) => member.id === memberId)?.email;
      // Only the typed address is trimmed and lowercased, so the member's stored one must already
      // be in lower case to match. An unknown member has no email and is refused too.
      if (body.email.trim().toLowerCase() !== email)
        throw refuse({ status: 404, code: 'PAYTRONIX_AUTHENTICATION_ERROR' });
      const key = `${memberId} ${id}`;
      // Linking again keeps the existing account, so spent rewards don't come back. The clone
      // gives each account its own reward objects.
      if (!accounts(world).has(key)) accounts(world).set(key, structuredClone(program));
    },
  },
  { host: 'api', method: 'POST', path: '/pos/loyalty/redemptions', body: redemption, handle: redeem },
];
