/*
 * Lets a member split the points that wait on a lease among its residents. The escrow and the
 * deposits made from it are kept in the world; leases are put together anew at each call from the
 * member's connected homes. A client reads the accounts and the residents, posts a split of the
 * whole balance, and can then find that deposit by its idempotency key and rate it. A deposit
 * empties the escrow, so the same points can't be split twice.
 */
import { randomUUID } from 'node:crypto';
import type { AwardClaim, EscrowTransaction } from '@core/features/awards/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { awardSummaryOf } from '../leases/awards.ts';
import { item } from '../leases/offers.ts';
import { listingOf } from '../residence/buildings.ts';
import { homesOf } from '../residence/homes.ts';
import { residentIdOf } from '../residence/lease-routes.ts';
import { DEMO_MEMBERS } from '../start/members.ts';

interface Resident {
  id: string;
  name: string;
  /** Masked emails by member id; empty for a resident who hasn't joined. */
  accounts: Record<string, string>;
}

/** Roommates who have joined Zelk but aren't demo members. */
const ROOMMATE_ACCOUNTS: Record<string, Resident['accounts']> = {
  'resident-5102-1': { 'noor-personal': 'n•••d@mail.test', 'noor-work': 'n•••r@studio.test' },
};

/** The points waiting on each lease, by lease id. */
const escrow = piece('escrow', (world): Record<string, EscrowTransaction[]> => {
  // Counted back from the world's clock, so the awards are 6 and 19 days old whenever this piece
  // is first made.
  const daysAgo = (days: number) => new Date(world.now().getTime() - days * DAY_MS).toISOString();
  return {
    'lease-5102-2026': [
      { id: 'award-2', description: 'On-time payment bonus', points: 2000, createdAt: daysAgo(6) },
      { id: 'award-1', description: 'Resident survey', points: 500, createdAt: daysAgo(19) },
    ],
  };
});

/**
 * Gives an empty record for a tenant who isn't a demo member, which the rest of the code reads as
 * not having joined.
 */
function accountOf(memberId?: string): Resident['accounts'] {
  const member = DEMO_MEMBERS.find(({ id }) => id === memberId);
  return member ? { [member.id]: member.email.replace(/^(.).*(.@)/, '$1•••$2') } : {};
}

const leasesOf = (world: World, memberId: string) =>
  homesOf(world, memberId).connected.flatMap(({ uuid, leaseId }) => {
    const listing = listingOf(uuid);
    // A connected home without a known listing or a lease can hold no escrow, so it is left out.
    if (!listing || !leaseId) return [];
    const { building, apartment } = listing;
    const residents = apartment.tenants.map((tenant, index): Resident => {
      const id = residentIdOf(apartment, index);
      return {
        id,
        name: `${tenant.firstName} ${tenant.lastName}`,
        accounts: ROOMMATE_ACCOUNTS[id] ?? accountOf(tenant.memberId),
      };
    });
    const residenceName = `${building.address.street}, ${apartment.name}`;
    return { id: leaseId, residenceName, residents, transactions: escrow(world)[leaseId] ?? [] };
  });

type Lease = ReturnType<typeof leasesOf>[number];

interface Deposit {
  id: string;
  memberId: string;
  /**
   * Stored for the lookup route. A repeated POST isn't matched by it: the balance is zero by then,
   * so the split is refused with a 409, and the client finds its first deposit by this key.
   */
  idempotencyKey?: string;
  shares: { residentId: string; name: string; pointAmount: number }[];
  /** The member's own share, for their claimed awards. */
  claim?: AwardClaim;
  feedback?: object;
}

const deposits = piece('point-deposits', (): Deposit[] => []);

/**
 * One person can have several accounts on a resident, so this looks for the member among all of
 * them.
 */
const ownIdsOn = ({ residents }: Lease, memberId: string) =>
  residents.flatMap(({ id, accounts }) => (accounts[memberId] ? id : []));
const pointsOn = ({ transactions }: Lease) => transactions.reduce((sum, { points }) => sum + points, 0);

/**
 * Searches the member's own leases only, so another member's lease gets the same 404 as one that
 * doesn't exist.
 */
function requireLease(world: World, memberId: string, leaseId?: string): Lease {
  const lease = leasesOf(world, memberId).find(({ id }) => id === leaseId);
  if (!lease) throw refuse({ status: 404, code: 'LEASE_NOT_FOUND' });
  return lease;
}

function escrowAccounts({ world, memberId }: Exchange) {
  // A lease whose escrow was paid out keeps an empty list, which still counts as true here, so its
  // account stays visible with 0 points. A lease that never had an escrow isn't listed.
  const withEscrow = leasesOf(world, memberId).filter(
    (lease) => escrow(world)[lease.id] && ownIdsOn(lease, memberId).length > 0,
  );
  const accounts = withEscrow.map((lease) => ({
    id: `escrow_${lease.id}`,
    residenceName: lease.residenceName,
    availablePoints: pointsOn(lease),
    usersResidentIds: ownIdsOn(lease, memberId),
    transactions: lease.transactions,
  }));
  const summary = awardSummaryOf(world, memberId);
  // The member's own shares join the other awards. ISO times sort as text, newest first, and an
  // award without a time goes last.
  const awardHistory = [
    ...summary.awardHistory,
    ...depositsOf(world, memberId).flatMap(({ claim }) => claim ?? []),
  ].sort((one, other) => (other.claimedAt ?? '').localeCompare(one.claimedAt ?? ''));
  return { ...summary, accounts, awardHistory };
}

function leaseResidents({ world, memberId, params }: Exchange) {
  const { residents } = requireLease(world, memberId, params.leaseId);
  return {
    residents: residents.map(({ id, name }) => ({ id, name })),
    maskedResidentConnections: residents.map(({ id, accounts }) => ({
      residentId: id,
      maskedEmailByUserIdMap: accounts,
    })),
  };
}

/**
 * Amounts are whole and above zero, so a negative share can't make up for one that is too large.
 */
const depositBody = z.strictObject({
  recipients: z
    .array(
      z.strictObject({ residentId: z.string(), zelkMemberId: z.string().optional(), pointAmount: z.int().positive() }),
    )
    .min(1),
});

/**
 * Every check comes before the first change, so a refused deposit awards nothing and leaves the
 * escrow as it was. Keep new checks above the loop that awards.
 */
function deposit({ world, memberId, params, headers, body: { recipients } }: Exchange<z.infer<typeof depositBody>>) {
  // Account ids are the lease id behind "escrow_", as escrowAccounts builds them.
  const lease = requireLease(world, memberId, params.accountId?.replace('escrow_', ''));
  if (ownIdsOn(lease, memberId).length === 0) throw refuse({ status: 403, code: 'NOT_ON_LEASE' });
  // The split has to use up the balance exactly: of 2500 points, 1500 and 1000 pass, while 1500
  // and 500 are refused.
  if (recipients.reduce((sum, { pointAmount }) => sum + pointAmount, 0) !== pointsOn(lease)) {
    throw refuse({ status: 409, code: 'SPLIT_DOES_NOT_MATCH_BALANCE' });
  }
  const shares = recipients.map(({ residentId, zelkMemberId, pointAmount }) => {
    const resident = lease.residents.find(({ id }) => id === residentId);
    const accountIds = Object.keys(resident?.accounts ?? {});
    // A resident who has joined must be paid into one of their own accounts, such as `noor-work`
    // for `resident-5102-1`. One who hasn't must come without a member id.
    const isTheirs = zelkMemberId ? accountIds.includes(zelkMemberId) : accountIds.length === 0;
    if (!resident || !isTheirs) throw refuse({ status: 422, code: 'RECIPIENT_NOT_ON_LEASE' });
    return { residentId, name: resident.name, pointAmount };
  });
  // The share of a resident who hasn't joined is recorded in the deposit, but no account is
  // credited.
  for (const { zelkMemberId, pointAmount } of recipients) {
    if (zelkMemberId) award(world, zelkMemberId, 'Points from your property', { points: pointAmount });
  }
  // Emptied and not deleted, or the account would vanish from escrowAccounts.
  escrow(world)[lease.id] = [];
  const id = randomUUID();
  // Undefined when the member gave all the points to others; the deposit then has no claim and
  // adds nothing to their award history.
  const own = recipients.find(({ zelkMemberId }) => zelkMemberId === memberId);
  const claim: AwardClaim | undefined = own && {
    id,
    awardOptionRewardId: `escrow_${lease.id}`,
    campaignType: 'UNSUPPORTED_CAMPAIGN',
    bundle: { id, items: [item('FIXED_POINT_AMOUNT', own.pointAmount)] },
    claimedAt: world.now().toISOString(),
  };
  deposits(world).push({ id, memberId, idempotencyKey: headers['idempotency-key'], shares, claim });
  return { id, shares };
}

/**
 * Deposits are visible only to the member who made them, not to those who received a share.
 */
const depositsOf = (world: World, memberId: string) => deposits(world).filter((made) => made.memberId === memberId);

function takeFeedback({ world, memberId, params, body }: Exchange<object>) {
  const made = depositsOf(world, memberId).find(({ id }) => id === params.depositId);
  if (!made) throw refuse({ status: 404, code: 'DEPOSIT_NOT_FOUND' });
  // This is the stored record itself, so the change lasts; later feedback replaces the earlier.
  made.feedback = body;
  return {};
}

export const pointDepositRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/residential/escrow/accounts', handle: escrowAccounts },
  { host: 'api', method: 'GET', path: '/lease/:leaseId/resident-connections', handle: leaseResidents },
  {
    host: 'api',
    method: 'POST',
    path: '/residential/escrow/accounts/:accountId/deposits',
    body: depositBody,
    handle: deposit,
  },
  {
    host: 'api',
    method: 'GET',
    path: '/residential/escrow/deposits',
    // Answers with a list, which is empty when no deposit of this member has the key.
    handle: ({ world, memberId, query }) =>
      depositsOf(world, memberId)
        .filter(({ idempotencyKey }) => idempotencyKey === query.get('idempotencyKey'))
        .map(({ id, shares }) => ({ id, shares })),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/residential/escrow/deposits/:depositId/feedback',
    body: z.strictObject({ rating: z.int().min(1).max(5), comment: z.string().max(1000) }),
    handle: takeFeedback,
  },
];
