/*
 * Answers the app's requests about pharmacy purchases, claims, consents and the linked health
 * account. Bodies are checked by the schemas first; handlers then check the caller or the zone,
 * refuse by throwing, and only after that change the object from recordsOf. Later reads see those
 * changes, since nothing is copied. Orders, partner pharmacies and receipts bring their own
 * routes, which are joined to the list at the end.
 */
import type { AutoClaimConsent, PharmacyTransactionList } from '@core/features/pharmacy/types';
import type { Cents } from '@core/services/format/money';
import { z } from 'zod';
import { answer, decline, refuse } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { ADMINISTRATORS } from './administrators.ts';
import { fileClaim } from './claims.ts';
import { orderRoutes } from './orders.ts';
import { partnerPharmacyRoutes } from './partner-pharmacy.ts';
import { receiptRoutes } from './receipts.ts';
import { consentedCardOf, dateOnly, healthCardOf, recordsOf, statusOf, transactionsOf } from './records.ts';

/**
 * Counted from the first consent, and used for `nextPurchaseAt`.
 */
const FIRST_PURCHASE_AFTER_MS = MINUTE_MS;

/**
 * Intl throws a RangeError for a zone it doesn't know, so getting a formatter at all is the test.
 */
const isZone = (name: string) => {
  try {
    return Boolean(new Intl.DateTimeFormat('en-US', { timeZone: name }));
  } catch {
    return false;
  }
};

/**
 * The last check ties the refund card to instant claims in both directions: an instant claim
 * without one fails, and so does an ordinary claim that names one. Keys not listed here are
 * refused too.
 */
const claimBody = z
  .strictObject({
    pharmacyTransactionId: z.string(),
    creditCardId: z.int(),
    instant: z.boolean(),
    requestedRefundCardId: z.int().optional(),
    selectedTransferableItemIds: z.array(z.string()).optional(),
    requestId: z.uuid(),
    timezone: z.string().refine(isZone),
  })
  .refine(({ instant, requestedRefundCardId }) => instant === (requestedRefundCardId !== undefined));

/**
 * Also checks the last part of the path when a consent is withdrawn.
 */
const consentType = z.enum(['traditional', 'instant']);
const consentBody = z.strictObject({ type: consentType, hsaFsaCardId: z.int().optional() });

/**
 * Accepts any keys with string values; which of them are needed depends on the administrator, so
 * linkAccount decides that.
 */
const profileBody = z.strictObject({
  tpaId: z.string(),
  insuranceType: z.enum(['hsa', 'fsa']),
  profile: z.record(z.string(), z.string()),
});

/**
 * The zone is only checked. Nothing that `list` or `one` returns is converted to it.
 */
function requireZone({ query }: Exchange) {
  if (!isZone(query.get('timezone') ?? '')) throw refuse({ status: 400, code: 'INVALID_TIMEZONE' });
}

/** Purchases that can still be claimed, and with `allClaimStatuses` the claimed ones too. */
function list(exchange: Exchange): PharmacyTransactionList {
  requireZone(exchange);
  // The totals below are summed from all claims, so they stay the same when claimed purchases are
  // filtered out of the list.
  const { claims } = recordsOf(exchange);
  const hasAll = exchange.query.get('allClaimStatuses') === 'true';
  // A purchase has a `claimStatus` only once it is claimed, so its absence marks what can still be
  // claimed.
  const pharmacyTransactions = transactionsOf(exchange).filter(({ claimStatus }) => hasAll || !claimStatus);
  // Net of fees: a claim of 4000 cents with a fee of 250 adds 3750.
  const sum = (counted: typeof claims) =>
    counted.reduce((total, { amountCents, feeCents }) => total + amountCents - feeCents, 0) as Cents;
  // Everything fits on one page, so both counts are the same and no more items follow.
  return {
    metadata: {
      totalCount: pharmacyTransactions.length,
      pageNumber: 1,
      currentCount: pharmacyTransactions.length,
      hasMoreItems: false,
      totalSubmittedAmountCents: sum(claims),
      totalReimbursedAmountCents: sum(claims.filter((claim) => statusOf(exchange.world, claim) === 'CLAIM_PAID')),
    },
    pharmacyTransactions,
  };
}

/**
 * Searches claimed purchases as well, unlike the default list.
 */
function one(exchange: Exchange) {
  requireZone(exchange);
  const found = transactionsOf(exchange).find(({ id }) => id === exchange.params.transactionId);
  if (!found) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  return found;
}

/** Consent to instant claims ends with its card. */
function consentOf(exchange: Exchange): AutoClaimConsent {
  const isTraditional = recordsOf(exchange).traditionalConsent.givenAt !== undefined;
  // Asks for the card, not for `givenAt`, since a consent whose card is gone no longer counts.
  const card = consentedCardOf(exchange);
  return {
    autoClaimSubmissionConsentProvided: isTraditional,
    traditionalAutoClaimConsent: { consentProvided: isTraditional },
    instantAutoClaimConsent: { consentProvided: card !== undefined, ...(card && { hsaFsaCardId: card.id }) },
  };
}

function giveConsent(exchange: Exchange<z.infer<typeof consentBody>>) {
  const { body, now } = exchange;
  const records = recordsOf(exchange);
  const givenAt = now().toISOString();
  if (body.type === 'traditional') {
    // Traditional claims are paid through the linked account, so there must be one before consent
    // is stored.
    if (!records.account) throw refuse({ status: 409, code: 'NO_HEALTH_ACCOUNT' });
    records.traditionalConsent = { givenAt };
  } else {
    // The undefined case is handled here because healthCardOf without an id would pick the first
    // health card, and consent would land on a card the member never named.
    const card = body.hsaFsaCardId === undefined ? undefined : healthCardOf(exchange, body.hsaFsaCardId);
    if (!card) throw refuse({ status: 409, code: 'NO_HEALTH_CARD' });
    records.instantConsent = { givenAt, cardUuid: card.uuid };
  }
  // Set only the first time: a second consent, or one given after a withdrawal, doesn't move it. A
  // refused consent has already thrown and sets nothing.
  records.nextPurchaseAt ??= new Date(now().getTime() + FIRST_PURCHASE_AFTER_MS).toISOString();
}

function withdrawConsent(exchange: Exchange) {
  const records = recordsOf(exchange);
  // safeParse gives undefined for an unknown type instead of throwing, which lets the next line
  // answer 404.
  const type = consentType.safeParse(exchange.params.type).data;
  if (!type) throw refuse({ status: 404, code: 'UNKNOWN_CONSENT' });
  // The whole object is replaced, so for instant claims the card's uuid goes with the date.
  // Withdrawing what was never given succeeds as well.
  if (type === 'traditional') records.traditionalConsent = {};
  else records.instantConsent = {};
}

/**
 * Records are looked up by `memberId`, never by the id in the path; this makes sure that the two
 * agree.
 */
function requireSelf({ params, memberId }: Pick<Exchange, 'params' | 'memberId'>) {
  if (params.userId !== memberId) throw refuse({ status: 403, code: 'NOT_YOUR_ACCOUNT' });
}

/** They help to find a plan, which is found without them too. */
const OPTIONAL_DETAILS = new Set(['memberId', 'employerOrCompanyName', 'relationship', 'gender']);

/**
 * All checks come before the first write, so a refused attempt leaves the records as they were.
 */
function linkAccount(exchange: Exchange<z.infer<typeof profileBody>>) {
  requireSelf(exchange);
  const { tpaId, insuranceType, profile } = exchange.body;
  const found = ADMINISTRATORS.find((administrator) => administrator.tpaId === tpaId);
  // An unknown administrator and one that doesn't offer this type of account get the same answer.
  if (!found?.subTypes.some((kind) => kind.insuranceType === insuranceType)) {
    throw refuse({ status: 404, code: 'ADMINISTRATOR_NOT_FOUND' });
  }
  // An empty value counts as missing, and optional details are never demanded even if the
  // administrator lists them.
  const needed = (found.requiredFields ?? []).filter((key) => !OPTIONAL_DETAILS.has(key));
  if (needed.some((key) => !profile[key])) throw refuse({ status: 422, code: 'PROFILE_INCOMPLETE' });
  // Checks the shape only, and only if a date was given.
  if (profile.dateOfBirth && !/^\d{4}-\d\d-\d\d$/.test(profile.dateOfBirth)) {
    throw refuse({ status: 422, code: 'INVALID_DATE_OF_BIRTH' });
  }
  if (profile.zipCode === '00000' || profile.zip === '00000') {
    const message = 'We couldn’t find your plan. Check your details and try again.';
    throw decline('PLAN_NOT_FOUND', message, 404);
  }
  const records = recordsOf(exchange);
  // The same plan may have been unlinked more than once; the latest one counts.
  const former = records.formerAccounts.findLast(
    ({ tpaName, subType }) => tpaName === found.name && subType === insuranceType,
  );
  // A former account comes back as the same object, with its old balance and start date. Otherwise
  // a new one starts with 62000 cents, which is $620.00, and a plan 30 days old.
  records.account = former ?? {
    tpaName: found.name,
    logo: found.logo,
    subType: insuranceType,
    bankAccount: '640087315',
    planStartDate: dateOnly(exchange.now().getTime() - 30 * DAY_MS),
    balanceCents: 620_00 as Cents,
  };
}

function completeAccount(exchange: Exchange<Pick<z.infer<typeof profileBody>, 'profile'>>) {
  requireSelf(exchange);
  const records = recordsOf(exchange);
  const { incomplete } = records;
  if (!incomplete) throw refuse({ status: 409, code: 'NOTHING_MISSING' });
  // The values only have to be there; they aren't kept.
  if (incomplete.missingFields.some((key) => !exchange.body.profile[key])) {
    throw refuse({ status: 422, code: 'PROFILE_INCOMPLETE' });
  }
  records.account = incomplete.account;
  // While this is set, reading the account answers 422 even if `account` exists, so both lines
  // belong together.
  records.incomplete = undefined;
}

export const pharmacyRoutes: Route[] = [
  ...orderRoutes,
  ...partnerPharmacyRoutes,
  ...receiptRoutes,
  { host: 'api', method: 'GET', path: '/pharmacy/transactions', handle: list },
  { host: 'api', method: 'GET', path: '/pharmacy/transactions/:transactionId', handle: one },
  {
    host: 'api',
    method: 'POST',
    path: '/pharmacy/v2/hsafsa/claim/transactions',
    body: claimBody,
    // The braces drop whatever fileClaim returns, so none of it reaches the app.
    handle: (exchange: Exchange<z.infer<typeof claimBody>>) => {
      fileClaim(exchange, exchange.body);
    },
  },
  { host: 'api', method: 'GET', path: '/pharmacy/hsafsa/claim/consent', handle: consentOf },
  { host: 'api', method: 'POST', path: '/pharmacy/hsafsa/claim/consent', body: consentBody, handle: giveConsent },
  { host: 'api', method: 'DELETE', path: '/pharmacy/hsafsa/claim/consent/:type', handle: withdrawConsent },
  { host: 'api', method: 'GET', path: '/pharmacy/hsafsa/administrators', handle: () => ADMINISTRATORS },
  {
    host: 'api',
    method: 'GET',
    path: '/pharmacy/hsafsa/users/:userId',
    handle: (exchange) => {
      requireSelf(exchange);
      const { account, incomplete } = recordsOf(exchange);
      // Null stands for a member who has linked nothing, which is a normal answer and not an
      // error.
      if (!incomplete) return account ?? null;
      const error = { code: 'PENDING_FIELDS', message: 'This account is incomplete.' };
      // Names the fields that the PATCH below has to supply.
      const silverMigration = { status: 'PENDING_FIELDS', missingFields: incomplete.missingFields };
      return answer({ status: 422, body: { error, silverMigration } });
    },
  },
  {
    host: 'api',
    method: 'PATCH',
    path: '/pharmacy/hsafsa/users/:userId',
    body: profileBody.pick({ profile: true }),
    handle: completeAccount,
  },
  { host: 'api', method: 'POST', path: '/pharmacy/hsafsa/users/:userId', body: profileBody, handle: linkAccount },
  {
    host: 'api',
    method: 'DELETE',
    path: '/pharmacy/hsafsa/users/:userId',
    handle: (exchange) => {
      requireSelf(exchange);
      const records = recordsOf(exchange);
      // Must come before the account is cleared, or linkAccount couldn't bring it back.
      if (records.account) records.formerAccounts.push(records.account);
      // Traditional consent ends with the account. Instant consent stays, because it depends on a
      // card.
      Object.assign(records, { account: undefined, traditionalConsent: {} });
    },
  },
];
