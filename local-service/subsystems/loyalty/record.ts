import type { LoyaltyUser, RewardsActivityEntry } from '@core/features/loyalty/types';
import { slugifyString } from '@core/services/text/words';
import { easternDayOf, easternMonthStart, isThisMonth } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { toActivityEntry } from '../books/activity.ts';
import { balancesOf, booksOf, earnedPointsOf } from '../books/balances.ts';
import type { Entry } from '../books/types.ts';
import { findMember, standings } from '../identity/people.ts';
import { INVITATION_LINK } from '../identity/sign-up.ts';
import { memberRecord } from '../member/member.ts';
import { activationsOf } from '../member-day/activations.ts';
import { linkedPartnersOf } from '../shop-with-points/linking.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { levelFor, STATUS_LEVELS } from './status-levels.ts';

export const REFERRAL_BONUS = 'Referral bonus';

const total = (entries: Entry[], read: (entry: Entry) => number) => entries.reduce((sum, it) => sum + read(it), 0);

/** Reads the dollars of an entry that count toward status: Zelk Card purchases, apart from housing. */
function statusSpendReader(world: World, memberId: string) {
  const zelkCardIds = accountsOf(world, memberId).wallet.creditCards.flatMap((it) => (it.isZelkCard ? it.id : []));
  const centsOn = (card: Entry['spent']['card']) => (card && zelkCardIds.includes(card.id) ? card.cents : 0);
  return ({ category, refundOf, spent, received }: Entry) => {
    if (['RENT', 'MORTGAGE', 'PAYMENT'].includes(category)) return 0;
    // A statement credit pays for a purchase and doesn't undo it.
    return refundOf ? 0 - centsOn(received.card) : centsOn(spent.card);
  };
}

/** The points and dollars that count toward status, and the level that they earn. */
export function statusOf(world: World, memberId: string) {
  const { entries } = booksOf(world, memberId);
  const tierPoints = total(entries, (entry) => earnedPointsOf(world, entry));
  const tierSpend = total(entries, statusSpendReader(world, memberId)) / 100;
  return { tierPoints, tierSpend, level: levelFor(tierPoints, tierSpend) };
}

/** The member's points and status, all derived from their books. */
export function loyaltyUserOf(world: World, memberId: string): LoyaltyUser {
  const { entries } = booksOf(world, memberId);
  const { points, pendingPoints } = balancesOf(world, memberId);
  const earned = (entry: Entry) => earnedPointsOf(world, entry);
  const earnedOn = (category: string) =>
    total(
      entries.filter((entry) => entry.category === category),
      earned,
    );
  const spendCentsOf = statusSpendReader(world, memberId);
  const { tierPoints, tierSpend, level } = statusOf(world, memberId);
  const next = STATUS_LEVELS.find(({ order }) => order === level.order + 1);

  const now = world.now();
  const statement = entries.filter((entry) => spendCentsOf(entry) > 0 && isThisMonth(now, entry.at));
  const hasCard = accountsOf(world, memberId).wallet.creditCards.some(({ isZelkCard }) => isZelkCard);
  const loyaltyId = standings(world)[memberId]?.loyaltyNumber.replaceAll(' ', '') ?? '';
  // Friends may have to type it.
  const codeName = slugifyString(findMember(world, memberId)?.firstName ?? '') || 'zelk';
  const code = `${codeName}-${loyaltyId.slice(-4)}`.toUpperCase();
  const referrals = entries.filter(({ description }) => description === REFERRAL_BONUS);

  return {
    loyaltyId,
    availablePoints: points,
    categoryPoints: [...new Set(entries.map(({ category }) => category))]
      .map((category) => ({ category, points: earnedOn(category) }))
      .filter((it) => it.points > 0),
    tierPoints,
    tierSpend,
    currentTierName: level.statusName,
    currentTierId: level.order,
    currentTierPointThreshold: level.statusThreshold,
    nextTierName: next?.statusName ?? null,
    nextTierId: next?.order ?? null,
    nextTierPointThreshold: next?.statusThreshold ?? null,
    nextTierSpendThreshold: next?.statusThresholdSpend ?? null,
    pointTransferIncrement: 1000,
    tierGoodThrough: level.order > 1 ? `${Number(easternDayOf(now).slice(0, 4)) + 1}-12-31` : null,
    numberOfTransactions: statement.length,
    statementPeriodCardSpendPoints: total(statement, earned),
    pendingPoints,
    hasActiveReferralCode: true,
    isEligibleForPendingPoints: true,
    lastStatementDate: hasCard ? easternMonthStart(now).toISOString().slice(0, 10) : null,
    nextStatementDate: hasCard ? easternMonthStart(now, 1).toISOString().slice(0, 10) : null,
    lyftPoints: earnedOn('RIDESHARE'),
    linkedPartners: linkedPartnersOf(world, memberId),
    rentPoints: earnedOn('RENT'),
    referral: {
      code,
      link: INVITATION_LINK + encodeURIComponent(code),
      overallReferralCount: referrals.length,
      // Every friend brings the same bonus, so there is no progress to another.
      referralIntervalProgress: 0,
      referralInterval: 0,
      totalPointsEarned: total(referrals, earned),
      referralProgramStatus: 'ACTIVE',
      referralCodeStatus: 'ACTIVE',
    },
    instantOffers: activationsOf(world, memberId),
    audienceMemberships: memberRecord(world, memberId).audienceIds,
  };
}

/** One activity row for each time the member reached a higher status, newest first. */
export function tierActivityOf(world: World, memberId: string): RewardsActivityEntry[] {
  const spendCentsOf = statusSpendReader(world, memberId);
  const rows: RewardsActivityEntry[] = [];
  let [points, spendCents, highestOrder] = [0, 0, 1];
  for (const entry of booksOf(world, memberId).entries) {
    points += earnedPointsOf(world, entry);
    spendCents += spendCentsOf(entry);
    const { order, displayName } = levelFor(points, spendCents / 100);
    if (order <= highestOrder) continue;
    highestOrder = order;
    const description = `You reached ${displayName} status`;
    const milestone = { id: `${entry.id}-tier`, at: entry.at, description, totalCents: 0, spent: {}, received: {} };
    rows.unshift({ ...toActivityEntry(world, { ...milestone, category: 'REWARDS' }), activity: 'TIER' });
  }
  return rows;
}
