/*
 * Keeps what the service knows about a member's health account, claims, consents and purchases,
 * and turns it into what the app reads. recordsOf seeds a member on first use and then hands out
 * the same live object, which route handlers change in place. Claim status, pending state and the
 * consented card aren't stored there: they are worked out on every read from the world's clock,
 * the books and the wallet. transactionsOf joins the two sides, matching a basket to a book entry
 * by their shared id.
 */
import type { OnboardedTpaUser, PharmacyItem, PharmacyOrder, PharmacyTransaction } from '@core/features/pharmacy/types';
import type { Cents } from '@core/services/format/money';
import { DAY_MS, SECOND_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { booksOf, isPending } from '../books/balances.ts';
import type { Entry } from '../books/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { type Basket, DEMO_PURCHASES, eligibleCentsOf, type PurchasedItem } from './purchases.ts';
/**
 * 250 cents, so $2.50; the underscore only sets the cents apart.
 */
export const INSTANT_FEE_CENTS = 2_50;

/**
 * Holds no status, because statusOf derives it from `submittedAt` and `isInstant`. `purchaseId` is
 * the id of a basket.
 */
export interface Claim {
  requestId: string;
  purchaseId: string;
  submittedAt: string;
  isInstant: boolean;
  isAutomatic: boolean;
  /**
   * Before the fee: the list's totals subtract `feeCents` from it.
   */
  amountCents: number;
  feeCents: number;
}

/**
 * Without `givenAt` there is no consent, so withdrawing one means putting an empty object here.
 */
interface Consent {
  givenAt?: string;
}

export interface HealthRecords {
  account?: OnboardedTpaUser;
  /** An account that its administrator can't open without a few more details. */
  incomplete?: { account: OnboardedTpaUser; missingFields: string[] };
  /** Those that were unlinked. Linked again, they are still what they were. */
  formerAccounts: OnboardedTpaUser[];
  /**
   * What was bought and where. Time, total and paying card come from the book entry with the same
   * id, and a basket without such an entry isn't listed.
   */
  baskets: Basket[];
  claims: Claim[];
  traditionalConsent: Consent;
  /** Holds for one linking of the card, and so ends with it. */
  instantConsent: Consent & { cardUuid?: string };
  /** When the member shops again, after turning on automatic claims. */
  nextPurchaseAt?: string;
  orders: PharmacyOrder[];
  /** The HIPAA authorization, by which prescriptions earn points. */
  prescriptionRewards: Consent;
  /** The member's accounts at stores that share their receipts, by merchant id. */
  receiptAccounts: Record<string, { accountId: string; status: 'linked' | 'failed' }>;
}

/**
 * The day is counted in UTC, so late evening in New York already gives the next date. An invalid
 * time throws a RangeError.
 */
export const dateOnly = (time: number) => new Date(time).toISOString().slice(0, 10);

/**
 * Takes the time once, so every date it seeds counts back from the same moment. A member without
 * demo purchases starts with empty lists.
 */
function seedRecords(world: World, memberId: string): HealthRecords {
  const now = world.now().getTime();
  const purchases = DEMO_PURCHASES[memberId] ?? [];
  // Only an undefined `claimedDaysAgo` means unclaimed; a 0 would still make a claim, submitted
  // just now. One from 30 days ago reads as paid, one from 5 days ago as approved.
  const records: HealthRecords = {
    baskets: purchases.map(({ id, location, items }) => ({ id, location, items })),
    claims: purchases.flatMap(({ claimedDaysAgo, ...purchase }) =>
      claimedDaysAgo === undefined
        ? []
        : {
            requestId: `claim-${purchase.id}`,
            purchaseId: purchase.id,
            submittedAt: new Date(now - claimedDaysAgo * DAY_MS).toISOString(),
            isInstant: false,
            isAutomatic: false,
            amountCents: eligibleCentsOf(purchase),
            feeCents: 0,
          },
    ),
    formerAccounts: [],
    traditionalConsent: {},
    instantConsent: {},
    orders: [],
    prescriptionRewards: {},
    receiptAccounts: {},
  };
  if (memberId === ADA_ID) {
    records.account = {
      tpaName: 'Maple Benefits',
      logo: pictureUrl('logo', 'mark', 'Maple Benefits', { width: 120, height: 120 }),
      subType: 'fsa',
      bankAccount: '502316789',
      planStartDate: dateOnly(now - 300 * DAY_MS),
      balanceCents: 1284_50 as Cents,
    };
  }
  if (memberId === CORA_ID) {
    const account = {
      tpaName: 'Bluefern Health',
      logo: pictureUrl('logo', 'mark', 'Bluefern Health', { width: 120, height: 120 }),
      subType: 'hsa',
      bankAccount: '731904426',
      planStartDate: dateOnly(now - 500 * DAY_MS),
      balanceCents: 940_00 as Cents,
    };
    // There is no `account` beside it, so reading the account answers 422 until completeAccount
    // gets a value under each of these keys.
    records.incomplete = { account, missingFields: ['last4DigitsOfSSN', 'zipCode'] };
  }
  return records;
}

/**
 * Starts empty and gains a member only through recordsOf, so read directly it may lack members who
 * haven't called yet.
 */
export const allRecords = piece('pharmacy', (): Record<string, HealthRecords> => ({}));

export function recordsOf({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>): HealthRecords {
  const all = allRecords(world);
  // Seeds once. A second seeding would drop the member's claims, consents and links.
  all[memberId] ??= seedRecords(world, memberId);
  return all[memberId];
}

/** An administrator takes weeks to pay, but a new claim's first steps can be watched. */
const STEPS: [afterMs: number, status: string][] = [
  [21 * DAY_MS, 'CLAIM_PAID'],
  [120 * SECOND_MS, 'CLAIM_APPROVED'],
  [30 * SECOND_MS, 'CLAIM_IN_REVIEW'],
];

/**
 * STEPS runs from the longest wait to the shortest, and the first one reached wins. At 45 seconds
 * a claim misses 21 days and 120 seconds but passes 30, so it is in review; at 10 seconds nothing
 * matches and it is just submitted. In the opposite order, nothing would get past review.
 */
export function statusOf(world: World, { isInstant, submittedAt }: Claim): string {
  if (isInstant) return 'CLAIM_PAID';
  const age = world.now().getTime() - Date.parse(submittedAt);
  return STEPS.find(([afterMs]) => age >= afterMs)?.[1] ?? 'CLAIM_SUBMITTED';
}

/**
 * Spreading `false` adds nothing, so an ineligible item has no transferable amount at all, not a
 * zero.
 */
export const toItem = ({ cents, isEligible, ...item }: PurchasedItem): PharmacyItem => ({
  ...item,
  amountCents: cents as Cents,
  ...(isEligible && { transferableAmountCents: cents as Cents }),
});

/** The purchase as the app reads it. Whatever the books know about it comes from them. */
function toTransaction(world: World, records: HealthRecords, basket: Basket, entry: Entry): PharmacyTransaction {
  // One claim covers the whole purchase: with it, all eligible items move from transferable to
  // transferred.
  const claim = records.claims.find(({ purchaseId }) => purchaseId === basket.id);
  const eligible = basket.items.filter(({ isEligible }) => isEligible).map(toItem);
  return {
    id: basket.id,
    transactionTime: entry.at,
    transactionAmountCents: entry.totalCents as Cents,
    hsaFsaTransferableAmountCents: eligibleCentsOf(basket) as Cents,
    transferableItems: claim ? [] : eligible,
    transferredItems: claim ? eligible : [],
    nonTransferableItems: basket.items.filter(({ isEligible }) => !isEligible).map(toItem),
    originalPaymentCardId: entry.spent.card?.id ?? 0,
    isPending: isPending(world, entry),
    location: basket.location,
    instantClaimFeeCents: INSTANT_FEE_CENTS as Cents,
    ...(claim && {
      claimSubmittedTime: claim.submittedAt,
      claimStatus: statusOf(world, claim),
      claimRequestId: claim.requestId,
    }),
  };
}

/** Newest first. */
export function transactionsOf(caller: Pick<Exchange, 'world' | 'memberId'>): PharmacyTransaction[] {
  const { world, memberId } = caller;
  const records = recordsOf(caller);
  const baskets = new Map(records.baskets.map((basket) => [basket.id, basket]));
  return booksOf(world, memberId)
    .entries.flatMap((entry) => {
      // Spending that has no basket isn't a pharmacy purchase; the empty array drops it. flatMap
      // also builds a new array, so reversing it leaves the books in their own order.
      const basket = baskets.get(entry.id);
      return basket ? toTransaction(world, records, basket, entry) : [];
    })
    .reverse();
}

/**
 * Without a `cardId` the first HSA or FSA card will do. With one, both the id and the type must
 * match.
 */
export const healthCardOf = ({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>, cardId?: number) =>
  accountsOf(world, memberId).wallet.creditCards.find(
    ({ id, thirdPartyCardType }) =>
      thirdPartyCardType === 'HSA_OR_FSA_DEBIT_CARD' && (cardId === undefined || id === cardId),
  );

/** The card on which instant claims are filed by themselves. One that was unlinked and linked again needs a new consent. */
export function consentedCardOf(caller: Pick<Exchange, 'world' | 'memberId'>) {
  const { givenAt, cardUuid } = recordsOf(caller).instantConsent;
  if (!givenAt) return undefined;
  // Looked up anew on each call, so consent lapses once the card leaves the wallet, though
  // `givenAt` is still stored.
  return accountsOf(caller.world, caller.memberId).wallet.creditCards.find(({ uuid }) => uuid === cardUuid);
}
