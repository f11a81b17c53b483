import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { type ContentField, matching } from '../../kit/content.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { booksOf } from '../books/balances.ts';
import { loyaltyUserOf, REFERRAL_BONUS } from '../loyalty/record.ts';
import { ADA_ID, members } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';

const FRIENDS = ['Priya S.', 'Marcus T.', 'Elena V.'];

/** One friend for each referral bonus in the books, and for Ada one who hasn't made a payment yet. */
function referrals({ world, memberId }: Exchange) {
  const { entries, openedAt } = booksOf(world, memberId);
  const completed = entries
    .filter(({ description }) => description === REFERRAL_BONUS)
    .map(({ id, at, received }, index) => ({
      id,
      name: FRIENDS[index % FRIENDS.length],
      joinedAt: at,
      pointsEarned: received.points,
    }));
  const joinedAt = new Date(Date.parse(openedAt) - 8 * DAY_MS).toISOString();
  const pending = memberId === ADA_ID ? [{ id: 'referral-theo', name: 'Theo B.', joinedAt, pointsEarned: 0 }] : [];
  return [...pending, ...completed.reverse()];
}

function lookUpCode({ world, params }: Exchange) {
  const member = members(world).find(({ id }) => loyaltyUserOf(world, id).referral.code === params.code);
  if (!member) throw refuse({ status: 404, code: 'REFERRAL_CODE_NOT_FOUND' });
  return { firstName: member.firstName };
}

const CARD_OFFER = {
  id: 'zelk-card',
  title: 'Earn 10,000 more points',
  description: 'When a friend you invited gets the Zelk Card',
};

export const referralRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/user/reward/referrals', handle: referrals },
  {
    host: 'api',
    method: 'PUT',
    path: '/loyalty/referral-code',
    body: z.strictObject({}),
    handle: ({ world, memberId }) => ({ code: loyaltyUserOf(world, memberId).referral.code }),
  },
  { host: 'api', method: 'GET', path: '/public/loyalty/referral-code/lookup/:code', auth: false, handle: lookUpCode },
  {
    host: 'api',
    method: 'GET',
    path: '/benefits/card-referrals/eligible',
    handle: ({ world, memberId }) => ({
      offers: accountsOf(world, memberId).wallet.creditCards.some(({ isZelkCard }) => isZelkCard) ? [CARD_OFFER] : [],
    }),
  },
  // No demo member's friend has applied for the card.
  { host: 'api', method: 'GET', path: '/benefits/card-referrals/summary', handle: () => ({ count: 0 }) },
];

const banners = [
  { variant: 'referrals', body: 'Referral bonuses are taking a few extra days to post.', showBanner: false },
];

export const referralContent: ContentField[] = [
  {
    name: 'referralContentV2',
    resolve: () => ({
      title: 'Earn 2,500 points per friend',
      description: 'You get the points when they join with your link and make their first payment.',
      ctaText: 'Invite friends',
    }),
  },
  { name: 'fullWidthBanner', resolve: ({ args }) => matching(banners, args)[0] ?? null },
];
