/**
 * Card applications. The decision follows from what the applicant enters:
 *
 * - income under the edition's `minIncome`: a counteroffer for a lower edition
 * - income under every edition's, or housing over 70% of it: declined
 * - income source Unemployed or Other: reviewed for two minutes first
 * - a name or birth date other than the member's known one: an identity check first
 * - an SSN ending in 9999: a frozen credit file. The last four digits 0000: the full number is asked for
 */

import { randomUUID } from 'node:crypto';
import type { ApplicantDetails, CardApplication } from '@core/features/zelk-card/application-types';
import type { CardDesign, CardProduct } from '@core/features/zelk-card/vocabulary';
import { type ZodType, z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { ZELK_CARD_LIMIT_CENTS } from '../books/balances.ts';
import { award, chargeUnasked } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { money } from './account.ts';
import { cardArtUrl, DESIGNS } from './art.ts';
import { creditAccountsOf, issueCard } from './cards.ts';
import { CARD_PRODUCTS, EDITIONS } from './editions.ts';

/**
 * Decision times in milliseconds, counted from the moment an application is queued. WAIT_MS is
 * what the submitting calls answer as their timeout: at 12 seconds it outlasts the 3 and 6 second
 * decisions, but not the two-minute review.
 */
const DECISION_MS = 3000;
const IDENTITY_REVIEW_MS = 6000;
const MANUAL_REVIEW_MS = 2 * MINUTE_MS;
const WAIT_MS = 12_000;
/**
 * Counted from decidesAt, the moment the decision fell due, not from when the application was
 * started.
 */
const REAPPLY_AFTER_MS = 30 * DAY_MS;
const MAX_HOUSING_SHARE = 0.7;
/**
 * One list serves both the request schema and the check in submit, so an agreement added here
 * becomes both accepted and required.
 */
const AGREEMENTS = ['ELECTRONIC_COMMUNICATIONS', 'CREDIT_TERMS'] as const;

/** The Social Security number is judged on arrival and never kept. */
export interface StoredApplication extends Omit<CardApplication, 'prefilledData' | 'cardArtUrl' | 'terms'> {
  /**
   * Narrowed to be present from the start, so handlers can write into it without creating it
   * first.
   */
  applicationData: NonNullable<CardApplication['applicationData']>;
  /**
   * Epoch milliseconds set by queueDecision. After a refusal the same value starts the 30 days
   * before a new application.
   */
  decidesAt?: number;
  /**
   * What is left of the SSN once saveFinances has judged it. decide reads it and recheckCredit
   * clears it.
   */
  isFileFrozen?: boolean;
  /**
   * Set by submit when the applicant's identity differs from the profile, and matched by
   * verifyIdentity.
   */
  journeyToken?: string;
}

/** A member has one application at a time. */
const applications = piece('card-applications', (): Record<string, StoredApplication> => ({}));

/** For a while after a refusal, the member can't apply again. */
const isDeclined = ({ status, decidesAt = 0 }: StoredApplication, now: Date) =>
  status === 'DECLINED' && now.getTime() - decidesAt <= REAPPLY_AFTER_MS;

/** What keeps a member from applying for a card. */
export function findApplicationHold(world: World, memberId: string): 'IN_REVIEW' | 'DECLINED' | undefined {
  // An application stopped by a frozen credit file keeps the status SUBMITTED, so it too is
  // reported as IN_REVIEW. Drafts and open offers hold nothing back.
  const application = applications(world)[memberId];
  if (application?.status === 'SUBMITTED') return 'IN_REVIEW';
  return application && isDeclined(application, world.now()) ? 'DECLINED' : undefined;
}

/**
 * Adds the age to the birth year and compares ISO dates as text, which works because both are
 * year-first and zero-padded. For age 18, 2008-05-10 becomes 2026-05-10, which passes from that
 * day on in UTC. A birth date of 2008-02-29 becomes 2026-02-29, which sorts before 2026-03-01 but
 * after 2026-02-28, so it passes on March 1.
 */
export const hasTurned = (age: number, dateOfBirth: string, now: Date) =>
  `${Number(dateOfBirth.slice(0, 4)) + age}${dateOfBirth.slice(4)}` <= now.toISOString().slice(0, 10);

/**
 * An unknown member yields a profile whose fields are all undefined, and a member without a home
 * has no currentAddress. Callers spread entered details over this result, so its field names must
 * match those of applicationData.
 */
function profileOf(world: World, memberId: string): ApplicantDetails {
  const { firstName, lastName, dateOfBirth, home } = findMember(world, memberId) ?? {};
  const currentAddress = home && {
    streetAddress: home.street,
    apartmentSuiteEtc: home.unit,
    city: home.city,
    state: home.state,
    zipCode: home.zipCode,
  };
  return { firstName, lastName, dateOfBirth, currentAddress };
}

/**
 * Turns the stored record into the one answered to the client. Art, prefilled data and terms are
 * worked out on each call, so they follow the current edition, design and profile and are never
 * stored.
 */
function shown(world: World, memberId: string, stored: StoredApplication): CardApplication {
  // Taking these three out by name keeps them from the answer. A new internal field on
  // StoredApplication has to be added here too.
  const { decidesAt, isFileFrozen, journeyToken, ...application } = stored;
  const { cardProduct, applicationData } = application;
  const profile = profileOf(world, memberId);
  return {
    ...application,
    cardArtUrl: cardArtUrl(cardProduct, applicationData.cardDesign ?? 'STANDARD_PACKAGING'),
    prefilledData: { ...profile, validPrefilledAddress: profile.currentAddress !== undefined },
    terms: { annualFee: money(EDITIONS[cardProduct].annualFeeCents), purchaseApr: '19.99% to 29.99% variable' },
  };
}

/**
 * Puts both figures on a yearly basis in dollars: a monthly payment of 2,000 counts as 24,000.
 * Missing finances count as zero.
 */
const financesOf = ({ applicationData: { financialInfo } }: StoredApplication) => ({
  income: financialInfo?.totalAnnualIncome.amount ?? 0,
  housing: (financialInfo?.monthlyMortgageOrRentPayment.amount ?? 0) * 12,
});

/**
 * Finds the highest edition, no higher than the one requested, whose minimum income is met. This
 * relies on CARD_PRODUCTS running from the lowest edition to the highest. Undefined means no
 * edition can be offered.
 */
function editionOffered(requested: CardProduct, application: StoredApplication) {
  const { income, housing } = financesOf(application);
  // Housing at exactly the share still passes. With an income of 50,000 the ceiling is 35,000, so
  // 3,000 a month (36,000 a year) ends here. Multiplying instead of dividing also copes with a
  // zero income.
  if (housing > income * MAX_HOUSING_SHARE) return undefined;
  return CARD_PRODUCTS.slice(0, CARD_PRODUCTS.indexOf(requested) + 1).findLast(
    (product) => income >= EDITIONS[product].minIncome,
  );
}

function changeEdition(application: StoredApplication, cardProduct: CardProduct) {
  const { applicationData } = application;
  application.cardProduct = cardProduct;
  // A finish the new edition doesn't come in is dropped: MIRROR chosen for TOLVO is cleared on a
  // move to SAPREL. An unset design reads as STANDARD_PACKAGING everywhere else.
  if (!DESIGNS[cardProduct].includes(applicationData.cardDesign ?? 'STANDARD_PACKAGING'))
    applicationData.cardDesign = undefined;
}

const offerStatus = (requested: CardProduct, offered: CardProduct) =>
  requested === offered ? 'APPROVED_PENDING_ACCEPTANCE' : 'APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE';

/**
 * Ends the wait of a submitted application in one of three ways: held for a frozen file, declined,
 * or given an offer. The last two also email the member.
 */
function decide(world: World, memberId: string, application: StoredApplication) {
  const email = (text: string, link?: string) =>
    sendMessage(world, { channel: 'EMAIL', to: findMember(world, memberId)?.email ?? '', text, link });
  // This also clears the identity review status left by verifyIdentity. With a frozen file the
  // status stays SUBMITTED, and this mark keeps decideCardApplications from picking the
  // application up again until recheckCredit removes it.
  application.cardlessStatus = application.isFileFrozen ? 'CREDIT_FROZEN_OR_LOCKED_FILE' : undefined;
  if (application.isFileFrozen) return;

  const { income } = financesOf(application);
  const offered = editionOffered(application.cardProduct, application);
  if (!offered) {
    application.status = 'DECLINED';
    // If the income is under SAPREL's minimum, the message names the card, even when housing is
    // too high as well. Otherwise housing is given as the reason.
    const needed = income < EDITIONS.SAPREL.minIncome ? 'the card' : 'your housing costs';
    return email(`We couldn’t approve your Zelk Card application: your income is too low for ${needed}.`);
  }
  // The status has to be set before changeEdition, which overwrites cardProduct. In the other
  // order the requested and offered editions would always be equal, and a counteroffer would look
  // like a plain approval.
  application.status = offerStatus(application.cardProduct, offered);
  changeEdition(application, offered);
  // The fresh offerId is what accept compares with the client's. An income of 100,000 gets 19.99,
  // one of 99,999 gets 24.99.
  application.offer = {
    offerId: randomUUID(),
    creditLimit: money(ZELK_CARD_LIMIT_CENTS),
    annualFee: money(EDITIONS[offered].annualFeeCents),
    purchaseApr: income >= 100_000 ? 19.99 : 24.99,
  };
  const text = `You’re approved for the Zelk ${EDITIONS[offered].name} Card. Open the app to review your offer.`;
  email(text, `/wallet/card/apply?tier=${offered}`);
}

/**
 * Settles the applications that have fallen due and leaves the others for a later call. Calling it
 * again is harmless: decide either moves the status away from SUBMITTED or marks the file as
 * frozen, so no application is decided or emailed about twice.
 */
export function decideCardApplications(world: World) {
  for (const [memberId, application] of Object.entries(applications(world))) {
    const isAwaiting =
      application.status === 'SUBMITTED' && application.cardlessStatus !== 'CREDIT_FROZEN_OR_LOCKED_FILE';
    if (isAwaiting && (application.decidesAt ?? 0) <= world.now().getTime()) decide(world, memberId, application);
  }
}

const start = z.strictObject({ cardProduct: z.enum(['SAPREL', 'TOLVO', 'ELBRIN']) });

/** An open offer stands if asking for `requested` would lead to it again. Another edition is applied for anew. */
function reviewOffer(application: StoredApplication, requested: CardProduct) {
  // Suppose TOLVO was requested and SAPREL offered because the income clears only SAPREL's
  // minimum. Asking for TOLVO again leads back to SAPREL and remains a counteroffer. Asking for
  // SAPREL keeps the same offer, but as a plain approval.
  const isStanding = editionOffered(requested, application) === application.cardProduct;
  application.status = isStanding ? offerStatus(requested, application.cardProduct) : 'DRAFT';
  if (!isStanding) application.offer = undefined;
}

/** A draft follows the edition asked for. While an application is being decided, it stands whichever is asked for. */
function startApplication({ world, memberId, now, body: { cardProduct } }: Exchange<z.infer<typeof start>>) {
  const all = applications(world);
  // Only the first card of the first credit account is looked at.
  const held = creditAccountsOf(world, memberId)[0]?.cards[0];
  const earlier = all[memberId];
  // Once the waiting time is over, a declined application is replaced by a new one with a new id
  // and no saved details. Any other earlier application is reused, so starting twice gives the
  // same id.
  const mayReapply = earlier?.status === 'DECLINED' && !isDeclined(earlier, now());
  const application: StoredApplication =
    earlier && !mayReapply ? earlier : { id: randomUUID(), cardProduct, status: 'DRAFT', applicationData: {} };
  // For a member who already has a card, the application is made to match that card, whatever was
  // asked for. This works for a newly created application as well.
  if (held) {
    Object.assign(application, { status: 'APPROVED', cardProduct: held.cardProduct, cardlessStatus: undefined });
    application.applicationData.cardDesign = held.cardDesign;
  } else if (application.offer) {
    reviewOffer(application, cardProduct);
  }
  // Comes after reviewOffer, which may just have turned the application back into a draft. A
  // submitted or declined application keeps its edition.
  if (application.status === 'DRAFT') changeEdition(application, cardProduct);
  all[memberId] = application;
  return shown(world, memberId, application);
}

type ApplicationExchange<Body = unknown> = Exchange<Body> & { application: StoredApplication };

/** Answers with the application unless the handler has an answer of its own. */
const applicationRoute = <Body = unknown>(
  method: Method,
  path: string,
  handle: (exchange: ApplicationExchange<NoInfer<Body>>) => unknown,
  body?: ZodType<Body>,
): Route => ({
  host: 'api',
  method,
  path: `/zelk-card/applications/:applicationId${path}`,
  body,
  // The application is looked up by member and only then compared with the id in the path. Another
  // member's id, or the id of an application since replaced, therefore gets a 404.
  handle: (exchange: Exchange<Body>) => {
    const { world, memberId, params } = exchange;
    const application = applications(world)[memberId];
    if (!application || application.id !== params.applicationId)
      throw decline('APPLICATION_NOT_FOUND', 'We couldn’t find this application.', 404);
    // A handler that returns undefined gets the application as its answer, built after the handler
    // has made its changes. Handlers must be synchronous, since a promise is not undefined and
    // would be returned in place of the application.
    return handle({ ...exchange, application }) ?? shown(world, memberId, application);
  },
});

/**
 * Both the guard and the way in for the handlers that save details: going through it means nothing
 * can be edited after submission.
 */
function draftData({ status, applicationData }: StoredApplication) {
  if (status !== 'DRAFT') throw decline('ALREADY_SUBMITTED', 'This application has already been submitted.', 409);
  return applicationData;
}

function checkDesign({ cardProduct }: StoredApplication, design: CardDesign) {
  if (!DESIGNS[cardProduct].includes(design)) throw decline('DESIGN_UNAVAILABLE', 'That finish isn’t available.');
}

const cardDesign = z.enum(['STANDARD_PACKAGING', 'MIRROR']);
const options = z.strictObject({ additionalOptions: z.strictObject({ cardDesign }) });

function saveOptions({ application, body }: ApplicationExchange<z.infer<typeof options>>) {
  checkDesign(application, body.additionalOptions.cardDesign);
  // draftData runs before anything is assigned, so a submitted application is refused unchanged.
  Object.assign(draftData(application), body.additionalOptions);
}

/**
 * Amounts are in dollars, not cents. Zero is allowed, which someone without income or rent needs.
 */
const dollars = (most: number) =>
  z.strictObject({ amount: z.number().min(0).max(most), currencyCode: z.literal('USD') });
/**
 * The refinement wants exactly one of last4Digits and fullSsn: sending both fails, and so does
 * sending neither.
 */
const finances = z.strictObject({
  financialInfo: z
    .strictObject({
      totalAnnualIncome: dollars(99_999_999),
      monthlyMortgageOrRentPayment: dollars(19_999_999),
      incomeSource: z.enum(['EMPLOYED', 'RETIRED', 'SELF_EMPLOYED', 'UNEMPLOYED', 'MILITARY', 'OTHER']),
      last4Digits: z
        .string()
        .regex(/^\d{4}$/)
        .optional(),
      fullSsn: z
        .string()
        .regex(/^\d{9}$/)
        .optional(),
    })
    .refine(({ last4Digits, fullSsn }) => (last4Digits === undefined) !== (fullSsn === undefined)),
});

function saveFinances({ application, body }: ApplicationExchange<z.infer<typeof finances>>) {
  // Splitting the digits off here is what keeps them out of the stored financialInfo.
  const { last4Digits, fullSsn, ...financialInfo } = body.financialInfo;
  const data = draftData(application);
  // Thrown before anything is saved, so finances from an earlier attempt stay as they were.
  if (last4Digits === '0000')
    throw decline(
      'SSN_VALIDATION_LIMIT_EXCEEDED',
      'We couldn’t verify those digits. Please enter your full Social Security number.',
    );
  data.financialInfo = financialInfo;
  // Works for either form: 9999 and 123459999 both set the flag. Saving again with other digits
  // resets it.
  application.isFileFrozen = (last4Digits ?? fullSsn)?.endsWith('9999');
}

const name = z.string().min(2).max(50);
/**
 * Only the top-level fields become optional. An address that is sent must be complete, and it
 * replaces the earlier one as a whole.
 */
const personalInfo = z
  .strictObject({
    firstName: name,
    lastName: name,
    dateOfBirth: z.iso.date(),
    currentAddress: z.strictObject({
      streetAddress: z.string().min(1).max(40),
      apartmentSuiteEtc: z.string().max(19),
      city: z.string().min(1).max(28),
      state: z.string().length(2),
      zipCode: z.string().regex(/^\d{5}$/),
    }),
  })
  .partial();

/**
 * The income source outranks the delay passed in: an UNEMPLOYED applicant waits two minutes even
 * after an identity check that asked for six seconds.
 */
function queueDecision({ application, now }: ApplicationExchange, afterMs = DECISION_MS) {
  const source = application.applicationData.financialInfo?.incomeSource;
  const needsReview = source === 'UNEMPLOYED' || source === 'OTHER';
  application.status = 'SUBMITTED';
  application.decidesAt = now().getTime() + (needsReview ? MANUAL_REVIEW_MS : afterMs);
}

const submission = z.strictObject({ agreements: z.array(z.enum(AGREEMENTS)) });

/** A repeat, as after a lost response, changes nothing. */
function submit(exchange: ApplicationExchange<z.infer<typeof submission>>) {
  const { world, memberId, now, application, body } = exchange;
  if (application.status !== 'DRAFT') return { timeoutInMilliseconds: WAIT_MS };
  const profile = profileOf(world, memberId);
  // Entered details win over the profile, so a member whose address and birth date are known need
  // not type them again.
  const given = { ...profile, ...application.applicationData };
  if (!AGREEMENTS.every((agreement) => body.agreements.includes(agreement)))
    throw decline('AGREEMENTS_REQUIRED', 'Please check both boxes to continue.');
  // Must come before the age check, which needs a birth date to work on.
  if (!given.financialInfo || !given.currentAddress || !given.dateOfBirth)
    throw decline('APPLICATION_INCOMPLETE', 'Some of your details are missing. Please go back and add them.');
  if (!hasTurned(18, given.dateOfBirth, now())) throw decline('UNDER_AGE', 'You must be at least 18 years old.');
  const identity = ['firstName', 'lastName', 'dateOfBirth'] as const;
  // A field is compared only if the profile has a value for it. A birth date entered for a member
  // who had none on record doesn't lead to an identity check.
  if (identity.some((field) => profile[field] && given[field] !== profile[field])) {
    // The application remains a draft, which verifyIdentity needs to queue it. Submitting again
    // issues a new token, and the one before stops working.
    application.journeyToken = randomUUID();
    const customProperties = { journeyApplicationToken: application.journeyToken };
    throw refuse({ status: 422, code: 'IDENTITY_VERIFICATION_REQUIRED', customProperties });
  }
  queueDecision(exchange);
  return { timeoutInMilliseconds: WAIT_MS };
}

const verification = z.strictObject({ journeyApplicationToken: z.string() });

function verifyIdentity(exchange: ApplicationExchange<z.infer<typeof verification>>) {
  const { application, body } = exchange;
  // Before submit has issued a token the stored one is undefined, which no string equals, so this
  // step can't be taken first.
  if (body.journeyApplicationToken !== application.journeyToken)
    throw decline('VERIFICATION_EXPIRED', 'This check has expired. Please start your application again.', 409);
  // A repeat with the right token gets the current application and doesn't restart the wait.
  if (application.status !== 'DRAFT') return;
  queueDecision(exchange, IDENTITY_REVIEW_MS);
  application.cardlessStatus = 'IDENTITY_VERIFICATION_REVIEW';
}

function recheckCredit(exchange: ApplicationExchange) {
  // Both marks have to go: cardlessStatus would keep the application from being picked up, and
  // isFileFrozen would make decide freeze it again. For an application that isn't frozen, the call
  // only answers the wait.
  if (exchange.application.cardlessStatus === 'CREDIT_FROZEN_OR_LOCKED_FILE') {
    Object.assign(exchange.application, { isFileFrozen: false, cardlessStatus: undefined });
    queueDecision(exchange);
  }
  return { timeoutInMilliseconds: WAIT_MS };
}

const acceptance = z.strictObject({
  offerId: z.string(),
  cardDesign: cardDesign.optional(),
  idempotencyKey: z.string().min(1),
});

/**
 * Turns an open offer into a card. The checks come first, so a refusal leaves the offer open.
 */
function accept({ world, memberId, application, body }: ApplicationExchange<z.infer<typeof acceptance>>) {
  if (body.offerId !== application.offer?.offerId)
    throw decline('OFFER_NOT_FOUND', 'This offer is no longer available.', 409);
  // The offer stays on the application after approval, so a repeated call passes the check above
  // and ends here, without a second card, bonus or fee.
  if (application.status === 'APPROVED') return;
  const { cardProduct, applicationData } = application;
  const design = body.cardDesign ?? applicationData.cardDesign ?? 'STANDARD_PACKAGING';
  checkDesign(application, design);
  application.status = 'APPROVED';
  applicationData.cardDesign = design;

  const account = issueCard(world, memberId, { cardProduct, cardDesign: design });
  account.purchaseAprPct = application.offer?.purchaseApr;
  const member = findMember(world, memberId);
  // Fills in a birth date only where the profile has none.
  if (member) member.dateOfBirth ??= applicationData.dateOfBirth;
  const { firstName, lastName, currentAddress: address } = { ...profileOf(world, memberId), ...applicationData };
  for (const card of account.cards) card.nameOnCard = `${firstName} ${lastName}`;
  // An empty unit is filtered out, so the first line doesn't end in a stray comma.
  account.mailingAddress = address && [
    [address.streetAddress, address.apartmentSuiteEtc].filter(Boolean).join(', '),
    `${address.city}, ${address.state} ${address.zipCode}`,
  ];
  const { annualFeeCents: cents, welcomePoints } = EDITIONS[cardProduct];
  award(world, memberId, 'Zelk Card welcome bonus', { points: welcomePoints });
  // An edition without an annual fee still earns the welcome points, but gets no zero charge in
  // the books.
  if (cents === 0) return;
  // The fee is charged to the new card's own account.
  const tenders = { card: { id: account.walletId, cents } };
  // "PAYMENT" keeps a fee from earning anything or counting as spending.
  chargeUnasked(world, memberId, { description: 'Annual fee', category: 'PAYMENT', totalCents: cents, tenders });
}

/**
 * Starting has no application id yet, so it is the one route not built by applicationRoute. The
 * void in the personal-info handler discards what Object.assign returns. Without it, the raw
 * applicationData would be answered in place of the application.
 */
export const applicationRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/zelk-card/applications', body: start, handle: startApplication },
  applicationRoute('GET', '', () => undefined),
  applicationRoute('PUT', '/options', saveOptions, options),
  applicationRoute('PUT', '/financial-info', saveFinances, finances),
  applicationRoute(
    'PATCH',
    '/personal-info',
    ({ application, body }) => void Object.assign(draftData(application), body),
    personalInfo,
  ),
  applicationRoute('POST', '/submit', submit, submission),
  applicationRoute('POST', '/identity-verification', verifyIdentity, verification),
  applicationRoute('POST', '/credit-recheck', recheckCredit, z.strictObject({})),
  applicationRoute('POST', '/accept', accept, acceptance),
];
