import { randomInt, randomUUID } from 'node:crypto';
import type { VirtualAccount } from '@core/features/virtual-account/requests';
import { type Cents, formatCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, RefusalError } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { DEMO_SSN_LAST_FOUR } from '../pay-over-time/routes.ts';
import { recordOf } from '../rent/history.ts';
import { recordFailure } from '../rent/past-payments.ts';
import { type Payer, paymentDescription, payRent, usablePoints } from '../rent/pay.ts';
import { updateVirtualAccount, virtualAccountOf, virtualAccounts } from '../rent/virtual-account-routes.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { homeOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { members } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { factsOf } from '../wallet/records.ts';
import { ledgerOf } from './payments.ts';

/** Passes the checksum, but belongs to no bank. */
const ROUTING_NUMBER = '000000518';

const NEW_MEMBER_MS = 7 * DAY_MS;

/** What a member has proven so far. The SSN itself is never kept. */
interface Checks {
  ssnToken?: string;
  isSsnConfirmed?: boolean;
  identityToken?: string;
  isIdentityConfirmed?: boolean;
  confirmedCards: string[];
}

const checks = piece('virtualAccountChecks', (): Record<string, Checks> => ({}));

function checksOf(world: World, memberId: string): Checks {
  const all = checks(world);
  all[memberId] ??= { confirmedCards: [] };
  return all[memberId];
}

export const hasConfirmedCard = (world: World, memberId: string) => checksOf(world, memberId).confirmedCards.length > 0;

const id = z.union([z.string().min(1), z.number()]);

const provisioning = z.strictObject({
  paymentPartyId: id,
  paymentPartyType: z.enum(['BANK_ACCOUNT', 'ZELK_CARD', 'THIRD_PARTY_CARD']),
  encryptedSsn: z.string().optional(),
  address: z.record(z.string(), z.string()).optional(),
});

/** Everyone confirms their SSN; a new member also shows an ID, and another issuer's card has to be confirmed. */
function provision({ world, memberId, now }: Exchange, body: z.infer<typeof provisioning>) {
  const { paymentPartyId, paymentPartyType, encryptedSsn } = body;
  const { bankAccounts, creditCards } = accountsOf(world, memberId).wallet;
  const methods = paymentPartyType === 'BANK_ACCOUNT' ? bankAccounts : creditCards;
  const method = methods.find((known) => String(known.id) === String(paymentPartyId));
  if (!method || !homeOf(world, memberId)) return { success: false };

  const done = checksOf(world, memberId);
  if (encryptedSsn && encryptedSsn === done.ssnToken) done.isSsnConfirmed = true;
  if (!done.isSsnConfirmed) return { success: false, kycAssessmentNeeded: true };

  const joined = members(world).find((member) => member.id === memberId)?.accountCreatedOn ?? '';
  if (now().getTime() - Date.parse(joined) < NEW_MEMBER_MS && !done.isIdentityConfirmed) {
    done.identityToken ??= randomUUID();
    return { success: false, alloyToken: done.identityToken };
  }
  const isOtherIssuer = 'issuer' in method && !method.isZelkCard;
  if (isOtherIssuer && !done.confirmedCards.includes(String(method.id))) {
    return { success: false, fraudAssessmentFailed: true };
  }

  const accountNumber = virtualAccountOf(world, memberId)?.accountNumber ?? `77${randomInt(1e9, 1e10)}`;
  updateVirtualAccount(world, memberId, {
    routingNumber: ROUTING_NUMBER,
    accountNumber,
    paymentPartyId,
    paymentPartyType,
  });
  return { success: true };
}

function encryptSsn({ world, memberId }: Exchange, { ssn }: { ssn: string }) {
  if (!ssn.endsWith(DEMO_SSN_LAST_FOUR)) {
    throw decline('SSN_MISMATCH', `That number doesn’t match our records. Demo numbers end in ${DEMO_SSN_LAST_FOUR}.`);
  }
  const encryptedSsn = randomUUID();
  checksOf(world, memberId).ssnToken = encryptedSsn;
  return { encryptedSsn };
}

function completeIdentityCheck({ world, memberId }: Exchange, { alloyToken }: { alloyToken: string }) {
  const done = checksOf(world, memberId);
  if (alloyToken !== done.identityToken) throw decline('IDENTITY_CHECK_EXPIRED', 'This check has expired.');
  done.isIdentityConfirmed = true;
  return {};
}

const cardConfirmation = z.strictObject({ cardId: id, billingZip: z.string() });

function confirmCard({ world, memberId }: Exchange, { cardId, billingZip }: z.infer<typeof cardConfirmation>) {
  const addedWith = factsOf({ world, memberId }).billingZips[cardId];
  if (billingZip !== (addedWith ?? homeOf(world, memberId)?.zip)) {
    const hint = addedWith ? 'Use the one you added it with.' : 'Demo cards use your home’s ZIP code.';
    throw decline('ZIP_MISMATCH', `That ZIP code doesn’t match this card. ${hint}`);
  }
  checksOf(world, memberId).confirmedCards.push(String(cardId));
  return {};
}

/** A payment from whatever funds the account. */
export const fundedRequest = (account: VirtualAccount, requestId: string, amountCents: number) => ({
  requestId,
  amount: amountCents / 100,
  [account.paymentPartyType === 'BANK_ACCOUNT' ? 'accountId' : 'creditCardId']: account.paymentPartyId,
  useZelkCash: account.paymentPartyType === 'ZELK_CARD' && account.useZelkCash === true,
  forcePaymentInitiation: true as const,
});

const debit = z.strictObject({ accountNumber: z.string(), amountCents: z.int().positive(), payee: z.string() });

/** Whose number it is, and for which home they gave it out. */
function findHolder(world: World, accountNumber: string) {
  for (const [memberId, accounts] of Object.entries(virtualAccounts(world))) {
    for (const [unitUuid, account] of Object.entries(accounts)) {
      if (account?.accountNumber === accountNumber) return { memberId, unitUuid, account };
    }
  }
  return undefined;
}

function payDebit(payer: Payer, account: VirtualAccount, { amountCents, payee }: z.infer<typeof debit>) {
  const { world, memberId } = payer;
  const flow = 'OUT_OF_NETWORK_VACCOUNT';
  const requestId = randomUUID();
  const description = paymentDescription(ledgerOf(payer));
  const points = account.payWithPointsStrategy === 'FIXED_AMOUNT' ? (account.pointAmount ?? 0) : 0;
  try {
    const payment = payRent(payer, {
      ...fundedRequest(account, requestId, amountCents),
      pointAmount: usablePoints(world, { memberId, points }, amountCents),
    });
    return recordOf(Object.assign(payment, { flow, recipientName: payee }));
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    recordFailure(world, memberId, {
      id: requestId,
      step: 'Payment declined',
      reason: error.message,
      paymentFlowType: flow,
      description,
      recipientName: payee,
      amountCents: amountCents as Cents,
    });
    const to = members(world).find(({ id: known }) => known === memberId)?.email;
    const text = `${payee} couldn’t collect ${formatCents(amountCents)}. ${error.message} Pay them another way.`;
    if (to) sendMessage(world, { channel: 'EMAIL', to, text });
    throw error;
  }
}

function takeDebit({ world, now, body }: Exchange<z.infer<typeof debit>>) {
  const holder = findHolder(world, body.accountNumber);
  const payment =
    holder &&
    withHome(world, holder.memberId, holder.unitUuid, () =>
      payDebit({ world, memberId: holder.memberId, now }, holder.account, body),
    );
  if (!payment) throw decline('NO_VIRTUAL_ACCOUNT', 'There is no such account.', 404);
  return payment;
}

const CHECKS = '/virtual-account/verification';

export const provisioningRoutes: Route[] = [
  apiRoute('POST', '/virtual-account/provision', provision, provisioning),
  apiRoute('POST', `${CHECKS}/ssn`, encryptSsn, z.strictObject({ ssn: z.string().regex(/^\d{9}$/) })),
  apiRoute('POST', `${CHECKS}/identity`, completeIdentityCheck, z.strictObject({ alloyToken: z.string() })),
  apiRoute('POST', `${CHECKS}/card`, confirmCard, cardConfirmation),
  // The landlord's side: their bank draws on the numbers that the member gave them.
  { host: 'partner', method: 'POST', path: '/bank/debits', testOnly: true, body: debit, handle: takeDebit },
];
