import type { AutopayFailure, CorvantaMethodType } from '@core/features/autopay/types';
import { easternDayOf } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { homeOf, homesOf, listingsMatching } from '../residence/homes.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';

/** How much an autopay pays and when. It has a percentage (100 is the full balance) or an amount. */
export interface Share {
  day: number;
  percent?: number;
  amountCents?: number;
}

export interface Autopay extends Share {
  id: string;
  memberId: string;
  unitUuid: string;
  isOn: boolean;
  method: CorvantaMethodType;
  /** The wallet id of the bank account or card. */
  accountId: number;
  useZelkCash: boolean;
  points: number;
  /** YYYY-MM-DD */
  nextRun: string;
  /** The scheduled date of the latest run that paid. */
  lastRun?: string;
  lastFailure?: AutopayFailure;
  /** Payments whose campaign bonus is due once they have arrived. */
  awaitingBonus: string[];
}

/** Somebody else on the lease. They have no account in this world, so their share reaches the ledger as a credit. */
export interface Roommate extends Share {
  firstName: string;
  lastName: string;
}

interface Autopays {
  /** By unit. A record that is turned off stays, so that turning it on again can't pay a month twice. */
  byUnit: Record<string, Autopay>;
  /** By unit. */
  roommates: Record<string, Roommate[]>;
}

/** Autopay is scheduled in Eastern time. */
export const todayOf = (world: World) => easternDayOf(world.now());

/** That day in the month `monthsLater` after `date`'s; a shorter month uses its last day. */
export function dayInMonth(date: string, monthsLater: number, day: number): string {
  const [year, month] = [Number(date.slice(0, 4)), Number(date.slice(5, 7)) - 1 + monthsLater];
  const lastDay = new Date(Date.UTC(year, month + 1, 0)).getUTCDate();
  return new Date(Date.UTC(year, month, Math.min(day, lastDay))).toISOString().slice(0, 10);
}

/** Today's date counts as next month's, and no month is paid twice. */
export function nextRunOf(day: number, today: string, lastRun = ''): string {
  const hasRunThisMonth = lastRun.slice(0, 7) === today.slice(0, 7);
  return dayInMonth(today, day > Number(today.slice(8)) && !hasRunThisMonth ? 0 : 1, day);
}

export const autopays = piece('autopay', (world): Autopays => {
  const [alderCourt = '', harborLane = ''] = [ADA_ID, BEN_ID].map((id) => listingsMatching(id)[0]?.apartment.uuid);
  return {
    byUnit: {
      [harborLane]: {
        id: 'autopay-1203',
        memberId: BEN_ID,
        unitUuid: harborLane,
        isOn: true,
        method: 'ACH',
        accountId: 3201,
        day: 1,
        percent: 100,
        useZelkCash: false,
        points: 0,
        nextRun: nextRunOf(1, todayOf(world)),
        awaitingBonus: [],
      },
    },
    roommates: { [alderCourt]: [{ firstName: 'Noor', lastName: 'Haddad', day: 1, percent: 40 }] },
  };
});

export const autopaysOf = (world: World, memberId: string) =>
  Object.values(autopays(world).byUnit).filter((autopay) => autopay.isOn && autopay.memberId === memberId);

export const roommatesOf = (world: World, unitUuid = '') => autopays(world).roommates[unitUuid] ?? [];

export const sumOfPercents = (shares: Share[]) => shares.reduce((sum, { percent = 0 }) => sum + percent, 0);

export const parameterOf = (world: World, memberId: string, name: string) =>
  homeOf(world, memberId)?.parameters?.[name]?.value;

/** Where the property wants all or nothing, percentages wait until they add up to 100. */
export function groupStatusOf(world: World, memberId: string, unitUuid: string | null, shares: Share[]) {
  const total = sumOfPercents(shares);
  const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === unitUuid);
  const needsAll = home?.parameters?.AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100?.value === true;
  return needsAll && total > 0 && total < 100 ? 'PENDING' : 'ACTIVE';
}

export const statusOf = (world: World, autopay: Autopay) =>
  groupStatusOf(world, autopay.memberId, autopay.unitUuid, [autopay, ...roommatesOf(world, autopay.unitUuid)]);

export const AUTOPAY_CAMPAIGN = {
  id: 'autopay-rewards',
  type: 'AUTOPAYMENT_PERFORMED',
  title: 'Autopay Rewards',
  description: 'Set up autopay and earn bonus points every month automatically.',
  points: 100,
};

export const hasAutopayCampaign = (world: World, memberId: string) =>
  parameterOf(world, memberId, 'AUTOPAY_REWARDS_ENABLED') === true;
