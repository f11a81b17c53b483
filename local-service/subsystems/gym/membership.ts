import type { EquinoxLinkStatus, EquinoxMemberDetails } from '@core/features/gym/types';
import { decline } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { findMember } from '../identity/people.ts';
import { BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { plansOf } from './plans.ts';

/** What the gym partner knows of a member. */
export interface GymAccount {
  linkStatus: EquinoxLinkStatus;
  membershipStatus?: 'ACTIVE' | 'FROZEN' | 'CANCELLED';
  clubId?: string;
  planId?: string;
  /** YYYY-MM-DD */
  startDate?: string;
  /** A linked membership comes with one credit, which the member claims once. */
  hasClaimedCredit?: boolean;
  checkIns?: number;
  /** The sign-up bonus of one spa treatment, until it is used. */
  hasSpaSession?: boolean;
  /** Who signed up here also pays the next months with that method. `nextDate` is YYYY-MM-DD. */
  dues?: { paysWith: 'card' | 'bank'; accountId: number; nextDate: string };
}

export const CREDIT_DOLLARS = 50;
const CHECK_INS_FOR_RAFFLE = 12;

const dateIn = (world: World, timeZone: string) => new Intl.DateTimeFormat('en-CA', { timeZone }).format(world.now());

export const todayAt = (world: World, { timeZone }: { timeZone: string }) => dateIn(world, timeZone);

function monthsLater(date: string, months: number): string {
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number);
  const lastDay = new Date(Date.UTC(year, month + months, 0)).getUTCDate();
  return new Date(Date.UTC(year, month - 1 + months, Math.min(day, lastDay))).toISOString().slice(0, 10);
}

export const gymAccounts = piece('gym.accounts', (world): Record<string, GymAccount> => {
  const started = (months: number) => monthsLater(dateIn(world, 'America/New_York'), -months);
  const active = { membershipStatus: 'ACTIVE', planId: 'all-access' } as const;
  return {
    [BEN_ID]: {
      ...active,
      linkStatus: 'SINGLE_MEMBER_EMAIL_MATCHED',
      clubId: 'equinox-lakeside',
      startDate: started(7),
      checkIns: 3,
    },
    [CORA_ID]: { ...active, linkStatus: 'USER_LINKED', clubId: 'equinox', startDate: started(4), checkIns: 7 },
    [DEV_ID]: {
      ...active,
      linkStatus: 'MULTIPLE_MEMBER_EMAIL_MATCHED',
      clubId: 'equinox-printworks',
      startDate: started(2),
    },
  };
});

export function gymAccountOf(world: World, memberId: string): GymAccount {
  const all = gymAccounts(world);
  all[memberId] ??= { linkStatus: 'NO_USER' };
  return all[memberId];
}

const isCancelled = ({ membershipStatus }: GymAccount) => membershipStatus === 'CANCELLED';

/** What the app reads. The partner gives out a membership's details only once it is linked. */
export function memberDetailsOf(world: World, memberId: string): EquinoxMemberDetails {
  const account = gymAccountOf(world, memberId);
  const { linkStatus, membershipStatus, clubId, planId, startDate } = account;
  if (linkStatus !== 'USER_LINKED' || !clubId || !startDate) {
    return { linkStatus, ...(membershipStatus && { equinoxMembershipInfo: { membershipStatus } }) };
  }
  const club = getMerchant(clubId);
  const dayOfMonth = Number(todayAt(world, club).slice(-2));
  return {
    linkStatus,
    email: findMember(world, memberId)?.email,
    availableCredit: account.hasClaimedCredit || isCancelled(account) ? 0 : CREDIT_DOLLARS,
    // They count for this month, in which nobody has come more than once a day.
    checkIns: { count: Math.min(account.checkIns ?? 0, dayOfMonth), goal: CHECK_INS_FOR_RAFFLE },
    equinoxMembershipInfo: {
      membershipStatus,
      facilityId: club.id,
      facilityName: club.name,
      planName: plansOf(club, startDate).find(({ id }) => id === planId)?.name,
      membershipStartDate: startDate,
      membershipEndDate: monthsLater(startDate, 12),
    },
  };
}

export function requireNoMembership(account: GymAccount) {
  if (account.linkStatus === 'NO_USER' || isCancelled(account)) return;
  throw decline('MEMBERSHIP_EXISTS', 'You already have an Equinox membership. Connect it instead.', 409);
}

export function link(world: World, memberId: string): void {
  const account = gymAccountOf(world, memberId);
  if (account.linkStatus === 'NO_USER' || isCancelled(account)) {
    throw decline('NO_ACCOUNT_FOUND', 'We couldn’t find an active Equinox membership for your email.', 404);
  }
  if (account.linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED') {
    throw decline('MULTIPLE_ACCOUNTS_FOUND', 'Equinox has more than one account with your email.', 409);
  }
  account.linkStatus = 'USER_LINKED';
}

export function unlink(world: World, memberId: string): void {
  const account = gymAccountOf(world, memberId);
  if (account.linkStatus === 'USER_LINKED') account.linkStatus = 'USER_UNLINKED';
}

export function claimCredit(world: World, memberId: string): void {
  const { linkStatus, hasClaimedCredit, ...account } = gymAccountOf(world, memberId);
  if (linkStatus !== 'USER_LINKED' || isCancelled({ linkStatus, ...account })) {
    throw decline('MEMBERSHIP_NOT_LINKED', 'Connect your Equinox membership to get this credit.');
  }
  if (hasClaimedCredit) throw decline('CREDIT_CLAIMED', 'You’ve already added this credit.');
  gymAccountOf(world, memberId).hasClaimedCredit = true;
}
