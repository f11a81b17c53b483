import type { InvitePreview, MortgageLoanMatch } from '@core/features/mortgage/types';
import type { PendingOonUnit } from '@core/features/unit-connection/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { scheduledPaymentsOf } from '../account/scheduled-payments.ts';
import { todayOf } from '../autopay/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { searchPlaces } from '../places/directory.ts';
import { homesOf, LINDEN_PLACE, outOfNetworkFields } from '../residence/homes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { connectHome } from '../residence/switch-home.ts';
import { BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { loanNumberOf } from './loan.ts';

const MOST_FAILURES = 3;

/** Loans that a member can claim while they aren't connected. Ben's closed only days ago, and Cora starts out with hers. */
const LOANS = [
  {
    memberId: DEV_ID,
    street: '71 Linden Place',
    inviteCode: 'UWM-4K7Q2M',
    loanUuid: '3e91b7c4-58d2-4f06-a1c9-6d20f7e8b371',
    unitUuid: '9c2d4e70-b1a8-4356-8f97-1e6a3c5d0071',
    daysUntilAccessible: 0,
  },
  {
    memberId: BEN_ID,
    street: '118 Mill Street',
    inviteCode: 'UWM-9T3X8B',
    loanUuid: '7a40d2f9-c6b3-4e81-9d57-b8f1a0c4e118',
    unitUuid: '2f8b6a13-d7c0-49e4-b265-4a9e7d1c3118',
    daysUntilAccessible: 12,
  },
  {
    memberId: CORA_ID,
    street: '27 Linden Place',
    inviteCode: 'UWM-2H8W5D',
    loanUuid: LINDEN_PLACE.loanUuid,
    unitUuid: LINDEN_PLACE.uuid,
    daysUntilAccessible: 0,
  },
];

interface Attempts {
  failures: number;
  last?: { status: 'CLAIMED' | 'CLAIM_FAILED'; errorCode?: string; time: string };
  blockedUntil?: string;
  /** They came too early, and hear when the loan is accessible. */
  isAwaitingLoan?: boolean;
}

const claims = piece('mortgage.claims', (world) => ({
  firstDay: todayOf(world),
  byMember: {} as Record<string, Attempts>,
}));

function attemptsOf(world: World, memberId: string): Attempts {
  const { byMember } = claims(world);
  byMember[memberId] ??= { failures: 0 };
  return byMember[memberId];
}

const isBlocked = (world: World, { blockedUntil = '' }: Attempts) => todayOf(world) < blockedUntil;

function unclaimedLoanOf(world: World, memberId: string) {
  const loan = LOANS.find((candidate) => candidate.memberId === memberId);
  if (!loan || homesOf(world, memberId).connected.some(({ loanUuid }) => loanUuid === loan.loanUuid)) return undefined;
  const [place] = searchPlaces(world, loan.street);
  if (!place) throw new Error(`${loan.street} isn't in town.`);
  const { name: city, state, zipCode } = place.city;
  return { ...loan, place, address: { line1: loan.street, city, state, zipCode } };
}

/** Connects the loan's home and returns the out-of-network homes that the member had at the same address. */
function connectLoan(world: World, memberId: string, loan: NonNullable<ReturnType<typeof unclaimedLoanOf>>) {
  const { place, address, street, unitUuid, loanUuid } = loan;
  const { connected, currentUuid } = homesOf(world, memberId);
  const isPaidForLater = (uuid = '') => scheduledPaymentsOf(world, memberId).some(({ unitUuid }) => unitUuid === uuid);
  const duplicates = connected
    .filter((home) => !home.inNetwork && !home.isMortgage && home.googlePlaceId === place.id)
    .map(
      ({ uuid = '', name }): PendingOonUnit => ({
        unitUuid: uuid,
        // A home that is in use, names a unit or has payments that would end is left for the member to decide.
        outcome: name || uuid === currentUuid || isPaidForLater(uuid) ? 'NEEDS_USER_CONFIRMATION' : 'AUTO_DISCONNECT',
        address: { ...address, line2: name },
      }),
    );
  const fields = outOfNetworkFields({ ...place, ...address, street, unit: '' });
  connectHome(world, memberId, { ...fields, uuid: unitUuid, isMortgage: true, loanUuid, googlePlaceId: place.id });
  for (const duplicate of duplicates) {
    if (duplicate.outcome === 'AUTO_DISCONNECT') removeHome(world, memberId, duplicate.unitUuid);
  }
  return duplicates;
}

/** Writes to whoever tried to claim a loan too early, once it is accessible. */
export function announceAccessibleLoans(world: World) {
  for (const [memberId, attempts] of Object.entries(claims(world).byMember)) {
    if (!attempts.isAwaitingLoan || isBlocked(world, attempts)) continue;
    attempts.isAwaitingLoan = false;
    const loan = unclaimedLoanOf(world, memberId);
    const to = findMember(world, memberId)?.email;
    if (!loan || !to) continue;
    const text = `Your UWM loan for ${loan.street} is ready. Open this invitation to access it and set up payments.`;
    sendMessage(world, { channel: 'EMAIL', to, text, link: `/mortgage/invite/${loan.inviteCode}` });
  }
}

export const claimAnswers = z.strictObject({ zipCode: z.string(), dateOfBirth: z.string() });

export function attemptClaim(world: World, memberId: string, answers: z.infer<typeof claimAnswers>) {
  const isBorrower =
    answers.dateOfBirth === findMember(world, memberId)?.dateOfBirth &&
    answers.zipCode.trim() === unclaimedLoanOf(world, memberId)?.address.zipCode;
  return recordClaim(world, memberId, isBorrower);
}

/** Records the attempt, whose outcome the app reads from the claim status. Returns a message for the app, if any. */
export function recordClaim(world: World, memberId: string, isBorrower: boolean) {
  const attempts = attemptsOf(world, memberId);
  if (isBlocked(world, attempts)) return undefined;
  const time = world.now().toISOString();
  const loan = unclaimedLoanOf(world, memberId);

  if (!loan || !isBorrower) {
    attempts.last = { status: 'CLAIM_FAILED', errorCode: 'LOAN_NOT_MATCHED', time };
    attempts.failures += 1;
    if (attempts.failures % MOST_FAILURES === 0) attempts.blockedUntil = addDays(todayOf(world), 1);
    return undefined;
  }
  const accessibleOn = addDays(claims(world).firstDay, loan.daysUntilAccessible);
  if (todayOf(world) < accessibleOn) {
    attempts.last = { status: 'CLAIM_FAILED', errorCode: 'CLAIM_TOO_EARLY', time };
    attempts.blockedUntil = accessibleOn;
    attempts.isAwaitingLoan = true;
    return undefined;
  }
  attempts.last = { status: 'CLAIMED', time };
  const units = connectLoan(world, memberId, loan);
  return units.length > 0 ? JSON.stringify({ type: 'mortgage-oon-units', units }) : undefined;
}

export const claimPage = (firstName: string) =>
  page(
    'Claim your mortgage',
    `<p>You’re signed in as ${escapeHtml(firstName)}. Enter these details exactly as they appear on your mortgage documents.</p>
<form method="post">
<label>Property ZIP code<input name="zipCode" inputmode="numeric" pattern="[0-9]{5}" autocomplete="postal-code" required></label>
<label>Date of birth<input name="dateOfBirth" type="date" autocomplete="bday" required></label>
<button>Verify my loan</button>
</form>`,
  );

export function claimStatus({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>) {
  const attempts = attemptsOf(world, memberId);
  const blocked = isBlocked(world, attempts);
  return {
    blocked,
    hasAttemptedClaim: attempts.last !== undefined,
    lastAttemptStatus: attempts.last?.status,
    lastAttemptErrorCode: attempts.last?.errorCode,
    lastAttemptTime: attempts.last?.time,
    nextEligibleDate: blocked ? attempts.blockedUntil : null,
  };
}

function contactMatch({ world, memberId, query }: Exchange): { matches: MortgageLoanMatch[] } {
  const loan = unclaimedLoanOf(world, memberId);
  const placeId = query.get('googlePlaceId');
  if (!loan || (placeId && placeId !== loan.place.id)) return { matches: [] };
  const loanNumberLastFour = loanNumberOf(loan.loanUuid).slice(-4);
  return { matches: [{ id: loan.unitUuid, lenderName: 'UWM', loanNumberLastFour, propertyAddress: loan.address }] };
}

function invitePreview({ world, query }: Exchange): InvitePreview {
  const invite = LOANS.find(({ inviteCode }) => inviteCode === query.get('inviteCode'));
  if (!invite || !unclaimedLoanOf(world, invite.memberId)) throw refuse({ status: 404, code: 'INVITE_NOT_FOUND' });
  return { firstName: findMember(world, invite.memberId)?.firstName, address: invite.street };
}

export const mortgageClaimRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/mortgage/invites/preview', auth: false, handle: invitePreview },
  { host: 'api', method: 'GET', path: '/mortgage/claims/status', handle: claimStatus },
  { host: 'api', method: 'GET', path: '/mortgage/contact-match', handle: contactMatch },
];
