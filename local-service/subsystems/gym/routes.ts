import type { BenefitSelection } from '@core/features/gym/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { answer, decline, refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import { partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { award, buy } from '../books/transactions.ts';
import { draw } from '../pictures/draw.ts';
import { requireClub } from './clubs.ts';
import { firstDuesOf } from './dues.ts';
import {
  claimCredit,
  type GymAccount,
  gymAccountOf,
  link,
  memberDetailsOf,
  requireNoMembership,
  todayAt,
  unlink,
} from './membership.ts';
import { plansOf, priceOf } from './plans.ts';

const BONUS_POINTS = 10_000;
const LATEST_START_DAYS = 60;

const date = z.string().regex(/^\d{4}-\d{2}-\d{2}$/);
const filled = z.string().trim().min(1);

const signup = z.strictObject({
  facilityId: filled,
  planId: filled,
  startDate: date,
  complimentaryBenefitSelection: z.enum(['1000Points', 'Spa', 'PT'] satisfies BenefitSelection[]),
  paymentMethod: z.strictObject({
    paymentType: z.enum(['CREDIT_CARD', 'BANK_ACCOUNT']),
    paymentMethodId: z.string().regex(/^\d+$/),
    uuid: z.string(),
    paymentMethodBrand: z.string(),
  }),
  phoneNumber: z.string(),
  dateOfBirth: z.union([date, z.literal('')]),
  address: z.strictObject({
    street: filled,
    lineTwo: filled.optional(),
    city: filled,
    state: z.string().regex(/^[A-Z]{2}$/),
    zip: filled,
    country: z.literal('US'),
  }),
  totalDueToday: z.number().nonnegative(),
});

type Asked = Pick<Exchange, 'world' | 'memberId'>;

function startDateAt(world: Exchange['world'], club: ReturnType<typeof requireClub>, wanted: string | null): string {
  const today = todayAt(world, club);
  const latest = new Date(Date.parse(today) + LATEST_START_DAYS * DAY_MS).toISOString().slice(0, 10);
  const startDate = wanted ?? today;
  if (!date.safeParse(startDate).success || startDate < today || startDate > latest) {
    const message = 'Choose a start date within the next 60 days.';
    throw decline('INVALID_START_DATE', message);
  }
  return startDate;
}

function plans({ world, params, query }: Exchange) {
  const club = requireClub(params.facilityId);
  return plansOf(club, startDateAt(world, club, query.get('startDate')));
}

/** Joins, charges what is due today and links the new membership. */
function createMember({ world, memberId, body }: Exchange<z.infer<typeof signup>>) {
  const account = gymAccountOf(world, memberId);
  requireNoMembership(account);
  const club = requireClub(body.facilityId);
  const startDate = startDateAt(world, club, body.startDate);
  const price = priceOf(club, body.planId, startDate);
  if (!price) throw refuse({ status: 404, code: 'PLAN_NOT_FOUND' });
  if (toCents(body.totalDueToday) !== price.totalCents) {
    const message = 'The price has changed. Check what’s due today before you join.';
    throw decline('PRICE_CHANGED', message, 409);
  }

  const { paymentType, paymentMethodId } = body.paymentMethod;
  const accountId = Number(paymentMethodId);
  const paysWith = paymentType === 'CREDIT_CARD' ? 'card' : 'bank';
  buy(world, memberId, {
    description: `${club.name} membership`,
    category: 'FITNESS',
    merchantId: club.id,
    totalCents: price.totalCents,
    tenders: { [paysWith]: { id: accountId, cents: price.totalCents } },
  });
  if (body.complimentaryBenefitSelection === '1000Points') {
    award(world, memberId, 'Equinox sign-up bonus', { points: BONUS_POINTS });
  }
  Object.assign(account, {
    linkStatus: 'USER_LINKED',
    membershipStatus: 'ACTIVE',
    clubId: club.id,
    planId: body.planId,
    startDate,
    hasClaimedCredit: false,
    checkIns: 0,
    hasSpaSession: body.complimentaryBenefitSelection === 'Spa',
    dues: firstDuesOf(startDate, paysWith, accountId),
  } satisfies GymAccount);
}

const EQUINOX = { name: 'Equinox', hue: 30 };

const partnerSite = (path: string, title: string, text: string): Route => ({
  host: 'partner',
  method: 'GET',
  path: `/equinox${path}`,
  handle: () => partnerPage(EQUINOX, title, `<p>${text}</p>`),
});

const credits = 'Credits from Zelk show up here within a few minutes.';

const pages: Route[] = [
  partnerSite('', 'Equinox', 'Book classes, personal training and club visits here or in the Equinox app.'),
  partnerSite(
    '/membership',
    'Your membership',
    'Freeze or unfreeze your membership, or change your plan. After your first year, you can also cancel it.',
  ),
  partnerSite(
    '/terms',
    'Member terms & conditions',
    'Memberships run for 12 months and then renew each month. After the first year, you can cancel with 45 days’ notice.',
  ),
  partnerSite('/tours', 'Book a tour', 'Choose a club and a time, and a membership advisor will show you around.'),
  partnerSite(
    '/raffle',
    'Raffle rules',
    'One entry for each check-in. No purchase necessary. US members 18 and older.',
  ),
  {
    host: 'web',
    method: 'GET',
    path: '/partners/equinox/credits',
    handle: () => partnerPage(EQUINOX, 'Your credits', `<p>${credits}</p>`),
  },
];

/** What stands in for a club or a brand without a picture of its own. */
const pictures = ['equinox-club', 'zephyr-brand', 'zephyr-club'].map(
  (name): Route => ({
    host: 'static',
    method: 'GET',
    path: `/gym/${name}.jpg`,
    handle: () =>
      answer({
        status: 200,
        body: draw('fitness/strength', name, { width: 600, height: 400 }),
        headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
      }),
  }),
);

export const gymRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/equinox/member',
    handle: ({ world, memberId }: Asked) => memberDetailsOf(world, memberId),
  },
  { host: 'api', method: 'POST', path: '/equinox/member', body: signup, handle: createMember },
  {
    host: 'api',
    method: 'POST',
    path: '/equinox/member/link',
    handle: ({ world, memberId }: Asked) => link(world, memberId),
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/equinox/member/link',
    handle: ({ world, memberId }: Asked) => unlink(world, memberId),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/equinox/member/credit-redemptions',
    handle: ({ world, memberId }: Asked) => claimCredit(world, memberId),
  },
  { host: 'api', method: 'GET', path: '/equinox/facilities/:facilityId/plans', handle: plans },
  {
    // The partner's side: a person or a test freezes, cancels or forgets a membership.
    host: 'partner',
    method: 'PUT',
    path: '/equinox/accounts/:memberId',
    testOnly: true,
    body: z.strictObject({ linkStatus: z.string().optional(), membershipStatus: z.string().optional() }),
    handle: ({ world, params, body }: Exchange<Partial<GymAccount>>) =>
      Object.assign(gymAccountOf(world, params.memberId ?? ''), body),
  },
  ...pages,
  ...pictures,
];
