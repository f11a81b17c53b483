import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { awardSummaryOf } from '../leases/awards.ts';
import { ADA_HOME, ADA_ID } from '../start/members.ts';

const DAY_MS = 24 * 60 * 60 * 1000;

interface Resident {
  id: string;
  name: string;
  /** Masked emails by member id; empty for a resident who hasn't joined. */
  accounts: Record<string, string>;
}

const leases = piece('escrow', (world) => {
  const daysAgo = (days: number) => new Date(world.now().getTime() - days * DAY_MS).toISOString();
  const residents: Resident[] = [
    {
      id: 'resident-1',
      name: 'Noor Haddad',
      accounts: { 'noor-personal': 'n•••d@mail.test', 'noor-work': 'n•••r@studio.test' },
    },
    { id: 'resident-2', name: 'Ada Moreno', accounts: { [ADA_ID]: 'a•••a@zelk.test' } },
  ];
  return [
    {
      id: 'alder-5b',
      residenceName: `${ADA_HOME.street}, ${ADA_HOME.unit}`,
      residents,
      transactions: [
        { id: 'award-2', description: 'On-time payment bonus', points: 2000, createdAt: daysAgo(6) },
        { id: 'award-1', description: 'Resident survey', points: 500, createdAt: daysAgo(19) },
      ],
    },
  ];
});

type Lease = ReturnType<typeof leases>[number];

interface Deposit {
  id: string;
  memberId: string;
  idempotencyKey?: string;
  shares: { residentId: string; name: string; pointAmount: number }[];
  feedback?: object;
}

const deposits = piece('point-deposits', (): Deposit[] => []);

const ownIdsOn = ({ residents }: Lease, memberId: string) =>
  residents.flatMap(({ id, accounts }) => (accounts[memberId] ? id : []));
const leasesOf = (world: World, memberId: string) =>
  leases(world).filter((lease) => ownIdsOn(lease, memberId).length > 0);
const pointsOn = ({ transactions }: Lease) => transactions.reduce((sum, { points }) => sum + points, 0);

function requireLease(world: World, memberId: string, leaseId?: string): Lease {
  const lease = leasesOf(world, memberId).find(({ id }) => id === leaseId);
  if (!lease) throw refuse({ status: 404, code: 'LEASE_NOT_FOUND' });
  return lease;
}

function escrowAccounts({ world, memberId }: Exchange) {
  const accounts = leasesOf(world, memberId).map((lease) => ({
    id: `escrow_${lease.id}`,
    residenceName: lease.residenceName,
    availablePoints: pointsOn(lease),
    usersResidentIds: ownIdsOn(lease, memberId),
    transactions: lease.transactions,
  }));
  return { accounts, ...awardSummaryOf(world, memberId) };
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

const depositBody = z.strictObject({
  recipients: z
    .array(
      z.strictObject({ residentId: z.string(), zelkMemberId: z.string().optional(), pointAmount: z.int().positive() }),
    )
    .min(1),
});

function deposit({ world, memberId, params, headers, body: { recipients } }: Exchange<z.infer<typeof depositBody>>) {
  const lease = requireLease(world, memberId, params.accountId?.replace('escrow_', ''));
  if (recipients.reduce((sum, { pointAmount }) => sum + pointAmount, 0) !== pointsOn(lease)) {
    throw refuse({ status: 409, code: 'SPLIT_DOES_NOT_MATCH_BALANCE' });
  }
  const shares = recipients.map(({ residentId, zelkMemberId, pointAmount }) => {
    const resident = lease.residents.find(({ id }) => id === residentId);
    const accountIds = Object.keys(resident?.accounts ?? {});
    const isTheirs = zelkMemberId ? accountIds.includes(zelkMemberId) : accountIds.length === 0;
    if (!resident || !isTheirs) throw refuse({ status: 422, code: 'RECIPIENT_NOT_ON_LEASE' });
    return { residentId, name: resident.name, pointAmount };
  });
  for (const { zelkMemberId, pointAmount } of recipients) {
    if (zelkMemberId) award(world, zelkMemberId, 'Points from your property', { points: pointAmount });
  }
  lease.transactions = [];
  const id = randomUUID();
  deposits(world).push({ id, memberId, idempotencyKey: headers['idempotency-key'], shares });
  return { id, shares };
}

const depositsOf = (world: World, memberId: string) => deposits(world).filter((made) => made.memberId === memberId);

function takeFeedback({ world, memberId, params, body }: Exchange<object>) {
  const made = depositsOf(world, memberId).find(({ id }) => id === params.depositId);
  if (!made) throw refuse({ status: 404, code: 'DEPOSIT_NOT_FOUND' });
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
