/*
 * Simulates linking a member to a studio partner that wants its own account, and tells whether a
 * booking may go ahead. The sign-in page hands out a code bound to a challenge, the app trades the
 * code and its verifier for the link, and the member accepts the terms in a separate call. Codes
 * and linked members live in the world's state. Booking code asks for the result through one
 * check, which lets brands without such an account pass.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { FitnessPartnerAccount } from '@core/features/fitness/booking-types';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { escapeHtml, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';

/** The studios whose classes need an account there. */
const BRANDS = ['soulcycle'];
const PARTNER = { name: 'SoulCycle', hue: 95 };
const REDIRECT_URI = 'zelkrewards://oauth/callback/soulcycle';

/**
 * The agreementId is the version a member accepts. Giving it a new value makes every earlier
 * acceptance count as missing.
 */
const MEMBER_TERMS = {
  agreementId: 'soulcycle-member-terms-2026-09',
  title: 'SoulCycle member terms',
  text: `**Riding safely.** Tell your instructor about injuries or pregnancy before class. You ride at your own risk.

**Arriving.** Doors close when class starts. A bike that’s still empty then may go to another rider.

**Canceling.** Cancel or change your bike by 5 PM the day before class. After that, the class counts as taken.

**Shoes and lockers.** Cycling shoes are free to borrow with your Zelk booking. Lockers are emptied every night.`,
};

/**
 * The two fields are set by separate calls in either order, so each may be missing while the other
 * is there.
 */
interface PartnerMember {
  email?: string;
  acceptedTerms?: string;
}

/** By member id. */
export const partnerMembers = piece('fitness-partner-members', (): Record<string, PartnerMember> => ({}));

/**
 * What a code stands for until it is traded in: the email to link and the challenge its verifier
 * must match.
 */
interface Grant {
  email: string;
  challenge: string;
}

const grants = piece('fitness-partner-grants', () => new Map<string, Grant>());

function accountOf(world: World, memberId: string): FitnessPartnerAccount {
  const { email, acceptedTerms } = partnerMembers(world)[memberId] ?? {};
  // The terms are sent along until the accepted id equals the current one. After that the spread
  // of false adds no key at all. A member with no record gets no email and the terms.
  return { email, ...(acceptedTerms !== MEMBER_TERMS.agreementId && { termsToAccept: MEMBER_TERMS }) };
}

function requireBrand(brand = '') {
  if (!BRANDS.includes(brand)) throw refuse({ status: 404, code: 'PARTNER_NOT_FOUND' });
}

/** What the studio wants before it takes a booking. */
export function requirePartnerAccount(world: World, memberId: string, brand: string) {
  if (!BRANDS.includes(brand)) return;
  const { email, termsToAccept } = accountOf(world, memberId);
  // A missing link is reported before missing terms, so a member who has neither hears of the
  // account first.
  if (!email) throw refuse({ status: 409, code: 'LINKED_ACCOUNT_DNE' });
  if (termsToAccept) throw refuse({ status: 409, code: 'MEMBER_TERMS_NOT_ACCEPTED' });
}

/**
 * Unknown parameters are dropped, not refused. A SHA-256 digest in base64url without padding has
 * 43 characters, which sets the minimum for the challenge.
 */
const authorizeQuery = z.object({
  client_id: z.string().min(1),
  redirect_uri: z.literal(REDIRECT_URI),
  response_type: z.literal('code'),
  state: z.string().min(16),
  code_challenge: z.string().min(43),
  code_challenge_method: z.literal('S256'),
});

/**
 * URLSearchParams turns into an encoded query string inside the template.
 */
const backToApp = (query: Record<string, string>) => `${REDIRECT_URI}?${new URLSearchParams(query)}`;
const button = (href: string, label: string, style = 'button secondary') =>
  `<a class="${style}" href="${escapeHtml(href)}">${label}</a>`;

function authorizePage({ world, query }: Exchange) {
  const request = authorizeQuery.safeParse(Object.fromEntries(query));
  // A missing or wrong parameter gives a readable page, since a person in a browser sees this
  // answer.
  if (!request.success) return partnerPage(PARTNER, 'This link has expired', '<p>Go back to Zelk and try again.</p>');
  const { state, code_challenge: challenge } = request.data;
  const email = 'rider@cycling.example';
  const code = randomUUID();
  // The grant exists as soon as the page is drawn, before a button is pressed. Each visit makes
  // its own code.
  grants(world).set(code, { email, challenge });
  // The last argument holds extra answers for trying out the app: no state, a state from
  // elsewhere, and a code that was never stored, which linkAccount declines.
  return partnerPage(
    PARTNER,
    'Link your account to Zelk',
    `<p>Zelk will see your email and can book classes for you.</p>
<label>Email<input type="email" value="${email}" readonly></label>
<label>Password<input type="password" value="simulated" readonly></label>
${button(backToApp({ code, state }), 'Sign in and link', 'button')}
${button(backToApp({ error: 'access_denied', state }), 'Cancel')}`,
    button(backToApp({ code }), 'Answer without state') +
      button(backToApp({ code, state: 'another-sign-in' }), 'Answer to another sign-in') +
      button(backToApp({ code: 'expired', state }), 'Expired code'),
  );
}

const linkBody = z.strictObject({ code: z.string(), codeVerifier: z.string(), redirectUri: z.literal(REDIRECT_URI) });

/** A code works once, and only for the app that started its sign-in. */
function linkAccount({ world, memberId, params, body }: Exchange<z.infer<typeof linkBody>>) {
  requireBrand(params.brand);
  const grant = grants(world).get(body.code);
  // Deleted before the check, so a wrong verifier uses the code up too and a second try needs a
  // new sign-in.
  grants(world).delete(body.code);
  const challenge = createHash('sha256').update(body.codeVerifier).digest('base64url');
  // An unknown or used code has no grant, and undefined never equals the digest, so it gets the
  // same answer as a wrong verifier.
  if (grant?.challenge !== challenge) {
    const message = 'That sign-in has expired. Please try again.';
    throw decline('INVALID_GRANT', message);
  }
  // The old record is spread first, so terms that were accepted earlier outlive a new link.
  partnerMembers(world)[memberId] = { ...partnerMembers(world)[memberId], email: grant.email };
}

/**
 * The literal admits the current version alone. An older id fails in the schema and isn't
 * recorded.
 */
const termsBody = z.strictObject({ termsAndConditionsVersionId: z.literal(MEMBER_TERMS.agreementId) });

function acceptTerms({ world, memberId, params, body }: Exchange<z.infer<typeof termsBody>>) {
  requireBrand(params.brand);
  const acceptedTerms = body.termsAndConditionsVersionId;
  // Keeps the linked email, and works for a member who hasn't linked yet.
  partnerMembers(world)[memberId] = { ...partnerMembers(world)[memberId], acceptedTerms };
}

export const partnerAccountRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/brands/:brand/account',
    handle: ({ world, memberId, params }) => {
      requireBrand(params.brand);
      return accountOf(world, memberId);
    },
  },
  { host: 'api', method: 'POST', path: '/fitness/brands/:brand/account', body: linkBody, handle: linkAccount },
  {
    host: 'api',
    method: 'POST',
    path: '/fitness/brands/:brand/legal/member-terms-and-conditions',
    body: termsBody,
    handle: acceptTerms,
  },
  { host: 'partner', method: 'GET', path: '/cycling/oauth/authorize', handle: authorizePage },
];
