/*
 * Answers the app's requests about inviting friends: who joined, what they brought, which code to
 * share and whether there is a card offer. The list of friends joins two sources, the bonus
 * entries in the member's books and the members who signed up with their code, by the entry id
 * kept for each friend in the bonuses record. These handlers only read that record; rewardInviters
 * fills it. The content fields at the end supply the texts and the banner shown around the list.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { type ContentField, matching } from '../../kit/content.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { booksOf } from '../books/balances.ts';
import { loyaltyUserOf, REFERRAL_BONUS } from '../loyalty/record.ts';
import { ADA_ID, type Member } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { bonuses, findInviter, friendsOf } from './friends.ts';

/**
 * Names for bonus entries that no member accounts for. They are used in turn, so the fourth entry
 * gets the first name again.
 */
const FRIENDS = ['Priya S.', 'Marcus T.', 'Elena V.'];

/**
 * Shows the last name as an initial, as in "Sam L." for Sam Lee. The zero points stand for a
 * friend without a bonus; completed ones overwrite them.
 */
const shownFriend = ({ id, firstName, lastName, accountCreatedOn }: Member) => ({
  id,
  name: `${firstName} ${lastName.charAt(0)}.`,
  joinedAt: accountCreatedOn,
  pointsEarned: 0,
});

/** One friend for each referral bonus in the books, and those who haven't made a payment yet: for Ada, there is one. */
function referrals({ world, memberId }: Exchange) {
  const { entries, openedAt } = booksOf(world, memberId);
  const friends = friendsOf(world, memberId);
  const completed = entries
    .filter(({ description }) => description === REFERRAL_BONUS)
    .map(({ id, at, received }, index) => {
      // The record maps a friend to the id of the entry that paid the bonus, so the search goes
      // from the entry back to the friend.
      const friend = friends.find((joined) => bonuses(world)[joined.id] === id);
      return {
        ...(friend ? shownFriend(friend) : { id, name: FRIENDS[index % FRIENDS.length], joinedAt: at }),
        pointsEarned: received.points,
      };
    });
  const joinedAt = new Date(Date.parse(openedAt) - 8 * DAY_MS).toISOString();
  const theo = memberId === ADA_ID ? [{ id: 'referral-theo', name: 'Theo B.', joinedAt, pointsEarned: 0 }] : [];
  // A friend who has paid stays here until rewardInviters has recorded the bonus. Both reversed
  // lists are fresh copies, so the books keep their order.
  const pending = friends.filter(({ id }) => !bonuses(world)[id]).map(shownFriend);
  return [...pending.reverse(), ...theo, ...completed.reverse()];
}

function lookUpCode({ world, params }: Exchange) {
  const member = findInviter(world, params.code);
  if (!member) throw refuse({ status: 404, code: 'REFERRAL_CODE_NOT_FOUND' });
  // The route needs no sign-in, so it gives away only the first name.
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
    // The number of points in this text is written by hand and has to agree with the bonus that
    // rewardInviters awards.
    resolve: () => ({
      title: 'Earn 2,500 points per friend',
      description: 'You get the points when they join with your link and make their first payment.',
      ctaText: 'Invite friends',
    }),
  },
  { name: 'fullWidthBanner', resolve: ({ args }) => matching(banners, args)[0] ?? null },
];
