import type { Membership, Transfer } from '@core/features/transfer-partners/types';
import { decline } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ADA_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { AEROPLAN, BRITISH_AIRWAYS, FLYING_BLUE, MARRIOTT } from './partners.ts';

export interface LinkedAccount extends Membership {
  firstName: string;
  lastName: string;
  memberId: string;
  memberDetails: { balance: number; tier: string };
}

export interface PartnerAccounts {
  /** By `lpid`. */
  memberships: Record<string, LinkedAccount>;
  transfers: (Required<Transfer> & { idempotencyKey?: string; bonusStart?: string })[];
  /** The start of the bonus period that was upgraded, by `lpid`. */
  upgrades: Record<string, string>;
  /** `settledPoints`: how many of the member's lifetime earnings predate the choice or have been sent. */
  directEarn?: { lpid: string; settledPoints: number };
  statusMatches: Record<string, { partnerTier: string; requestedAt: string; isConfirmed?: boolean }>;
  /** The loyalty number by card `uuid`; null after an opt-out. */
  cardLoyaltyIds: Record<string, string | null>;
}

export const linkedAccount = (firstName: string, lastName: string, memberId: string, balance = 0): LinkedAccount => ({
  isRegistered: true,
  firstName,
  lastName,
  memberId,
  memberDetails: { balance, tier: 'Member' },
});

const holding = (memberships: PartnerAccounts['memberships']): PartnerAccounts => ({
  memberships,
  transfers: [],
  upgrades: {},
  statusMatches: {},
  cardLoyaltyIds: {},
});

export const allAccounts = piece(
  'transfer-partners',
  (): Record<string, PartnerAccounts> => ({
    [ADA_ID]: holding({ [AEROPLAN]: linkedAccount('Ada', 'Moreno', '318442097', 16_240) }),
    [CORA_ID]: holding({
      [MARRIOTT]: linkedAccount('Cora', 'Lindqvist', '740221865', 48_500),
      [FLYING_BLUE]: linkedAccount('Cora', 'Lindqvist', '2093317745', 7_820),
    }),
    // An airline account that never joined the club, so it has no membership number.
    [DEV_ID]: holding({ [BRITISH_AIRWAYS]: linkedAccount('Dev', 'Raman', '') }),
  }),
);

export type Caller = Pick<Exchange, 'world' | 'memberId'>;

export function partnerAccountsOf({ world, memberId }: Caller): PartnerAccounts {
  const all = allAccounts(world);
  all[memberId] ??= holding({});
  return all[memberId];
}

export function requireMembership(caller: Caller, lpid: string): LinkedAccount {
  const membership = partnerAccountsOf(caller).memberships[lpid];
  if (!membership) throw decline('MEMBERSHIP_NOT_FOUND', 'Link your account with this partner first.', 404);
  return membership;
}
