import { randomUUID } from 'node:crypto';
import type { HsaFsaClaimRequest, OnboardedTpaUser, PharmacyTransaction } from '@core/features/pharmacy/types';
import type { Cents } from '@core/services/format/money';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { charge, refundPart } from '../books/transactions.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { applyPharmacyCredit } from './credit.ts';
import { entryOf, NEXT_BASKET } from './purchases.ts';
import { allRecords, type Claim, consentedCardOf, healthCardOf, recordsOf, transactionsOf } from './records.ts';

type Caller = Pick<Exchange, 'world' | 'memberId'>;

interface ClaimOrder extends HsaFsaClaimRequest {
  requestId: string;
  timezone: string;
}

const dayIn = (zone: string, time: Date) => new Intl.DateTimeFormat('en-CA', { timeZone: zone }).format(time);

function checkDates(world: World, { transactionTime }: PharmacyTransaction, account: OnboardedTpaUser, zone: string) {
  const [bought, today] = [dayIn(zone, new Date(transactionTime)), dayIn(zone, world.now())];
  if (account.planStartDate && bought < account.planStartDate) {
    throw decline('BEFORE_PLAN_START', 'This purchase was made before your plan started.');
  }
  const firstOpenYear = Number(today.slice(0, 4)) - (today.slice(5) <= '03-15' ? 1 : 0);
  if (account.subType === 'fsa' && Number(bought.slice(0, 4)) < firstOpenYear) {
    throw decline('FILING_WINDOW_CLOSED', 'The filing window for this purchase has closed.');
  }
}

/** The health card pays for the eligible items, and the card that paid first gets that back, less the fee. */
function reimburseAtOnce(caller: Caller, purchase: PharmacyTransaction, order: ClaimOrder, feeCents: number) {
  const { world, memberId } = caller;
  const amountCents = purchase.hsaFsaTransferableAmountCents;
  const refundCents = amountCents - feeCents;
  if (refundCents <= 0) throw decline('FEE_EXCEEDS_CLAIM', 'The fee is higher than this reimbursement.');
  if (!healthCardOf(caller, order.creditCardId)) {
    throw decline('PAYMENT_METHOD_NOT_FOUND', 'This HSA/FSA card is no longer in your wallet.', 404);
  }
  const refundCardId = purchase.originalPaymentCardId;
  const isRefundable = accountsOf(world, memberId).wallet.creditCards.some(({ id }) => id === refundCardId);
  if (!isRefundable || order.requestedRefundCardId !== refundCardId) {
    throw decline('PAYMENT_METHOD_NOT_FOUND', 'Please add your original payment method to your wallet', 404);
  }
  const claimed = order.selectedTransferableItemIds ?? [];
  const isWhole = purchase.transferableItems.every(({ id }) => claimed.includes(id));
  if (!isWhole || claimed.length !== purchase.transferableItems.length)
    throw refuse({ status: 409, code: 'ITEMS_CHANGED' });

  charge(world, memberId, {
    description: `HSA/FSA claim: ${purchase.location.split(' - ')[0]}`,
    category: 'PHARMACY',
    totalCents: amountCents,
    tenders: { card: { id: order.creditCardId, cents: amountCents } },
  });
  refundPart(world, memberId, purchase.id, {
    totalCents: refundCents,
    tenders: { card: { id: refundCardId, cents: refundCents } },
    keepsEarnings: true,
  });
  // The health card spends the account's money.
  const { account } = recordsOf(caller);
  if (account?.balanceCents !== undefined) account.balanceCents = (account.balanceCents - amountCents) as Cents;
}

/** A purchase is claimed once. The same request finds its own claim again. */
export function fileClaim(caller: Caller, order: ClaimOrder, isAutomatic = false): Claim {
  const records = recordsOf(caller);
  const { account, claims } = records;
  const filed = claims.find(({ purchaseId }) => purchaseId === order.pharmacyTransactionId);
  if (filed?.requestId === order.requestId) return filed;
  if (filed) throw decline('ALREADY_CLAIMED', 'This purchase has already been submitted for reimbursement.', 409);

  const purchase = transactionsOf(caller).find(({ id }) => id === order.pharmacyTransactionId);
  if (!purchase) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  if (purchase.isPending) {
    throw decline('PURCHASE_PENDING', 'This purchase is still pending. You can claim it once it posts.', 409);
  }
  if (purchase.transferableItems.length === 0) throw refuse({ status: 422, code: 'NOTHING_TO_CLAIM' });
  if (account) checkDates(caller.world, purchase, account, order.timezone);
  if (!order.instant && !account) {
    throw decline('NO_HEALTH_ACCOUNT', 'Link your HSA or FSA account to submit this claim.');
  }

  const feeCents = order.instant ? (purchase.instantClaimFeeCents ?? 0) : 0;
  if (order.instant) reimburseAtOnce(caller, purchase, order, feeCents);
  const claim: Claim = {
    requestId: order.requestId,
    purchaseId: purchase.id,
    submittedAt: caller.world.now().toISOString(),
    isInstant: order.instant,
    isAutomatic,
    amountCents: purchase.hsaFsaTransferableAmountCents,
    feeCents,
  };
  claims.push(claim);
  return claim;
}

export const POSTS_AFTER_MS = 30_000;

function buyNextBasket(caller: Caller) {
  const { world, memberId } = caller;
  const card = accountsOf(world, memberId).wallet.creditCards.find(
    ({ isZelkCard, thirdPartyCardType }) => !isZelkCard && thirdPartyCardType !== 'HSA_OR_FSA_DEBIT_CARD',
  );
  if (!card) return;
  const { spent, received, ...purchase } = entryOf(NEXT_BASKET, card.id);
  const postsAt = new Date(world.now().getTime() + POSTS_AFTER_MS).toISOString();
  const { id } = charge(world, memberId, { ...purchase, tenders: spent, earn: received, postsAt });
  applyPharmacyCredit(world, memberId, { id: card.id, cents: purchase.totalCents });
  recordsOf(caller).baskets.push({ ...NEXT_BASKET, id });
}

function fileAutomatically(caller: Caller, purchase: PharmacyTransaction) {
  const { traditionalConsent, instantConsent } = recordsOf(caller);
  const isCovered = ({ givenAt }: { givenAt?: string }) => givenAt !== undefined && givenAt <= purchase.transactionTime;
  const healthCard = isCovered(instantConsent) ? consentedCardOf(caller) : undefined;
  if (!healthCard && !isCovered(traditionalConsent)) return;
  const order = {
    pharmacyTransactionId: purchase.id,
    creditCardId: healthCard?.id ?? purchase.originalPaymentCardId,
    instant: healthCard !== undefined,
    requestedRefundCardId: purchase.originalPaymentCardId,
    selectedTransferableItemIds: purchase.transferableItems.map(({ id }) => id),
    requestId: randomUUID(),
    timezone: 'America/New_York',
  };
  try {
    fileClaim(caller, order, true);
  } catch {
    // The member can still claim it by hand.
  }
}

export const stopAutomaticClaims = (caller: Caller) =>
  Object.assign(recordsOf(caller), { traditionalConsent: {}, instantConsent: {}, nextPurchaseAt: undefined });

/** Members with automatic claims shop again, and what they bought since their consent is claimed once it has posted. */
export function runAutomaticClaims(world: World) {
  for (const [memberId, records] of Object.entries(allRecords(world))) {
    const caller = { world, memberId };
    if (records.nextPurchaseAt && records.nextPurchaseAt <= world.now().toISOString()) {
      records.nextPurchaseAt = undefined;
      buyNextBasket(caller);
    }
    if (!records.traditionalConsent.givenAt && !records.instantConsent.givenAt) continue;
    for (const purchase of transactionsOf(caller)) {
      const isOpen = !purchase.claimStatus && !purchase.isPending && purchase.transferableItems.length > 0;
      if (isOpen) fileAutomatically(caller, purchase);
    }
  }
}
