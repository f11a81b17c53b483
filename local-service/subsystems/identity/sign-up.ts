/*
 * Takes a visitor from the sign-up form to a new member and, for the app, to a session. The form
 * is shown on GET and checked on POST, where join stores the member. If the query still holds the
 * launch parameters, a random code is stored in the grants map and handed to the app through the
 * redirect. The app then posts that code with its verifier to the exchange route, which removes
 * the grant and signs the member in. The query has to survive from GET to POST, because the
 * invitation and the challenge live nowhere else until then.
 */
import { createHash, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { backToApp, openAppRoute } from './pages.ts';
import { findByLogin, findMember, standings } from './people.ts';
import { signIn } from './sessions.ts';

const CODE_LIFE_MS = 5 * MINUTE_MS;
const APP = 'zelk-mobile-app';
const WAY_BACK = 'zelkrewards://auth/callback';

interface Grant {
  memberId: string;
  challenge: string;
  expiresAt: number;
}

/**
 * Keyed by the authorization code. The entry holds the challenge and not the verifier, so knowing
 * the code is not enough to complete the exchange.
 */
const grants = piece('identity.grants', () => new Map<string, Grant>());

/**
 * Other query parameters, such as the invitation, are ignored here because the object is not
 * strict. A SHA-256 digest has 32 bytes, which base64url writes without padding as 43 characters.
 */
const launch = z.object({
  code_challenge: z.string().length(43),
  code_challenge_method: z.literal('S256'),
  response_type: z.literal('code'),
  client_id: z.literal(APP),
  redirect_uri: z.literal(WAY_BACK),
  passback_auth: z.literal('true'),
});

/**
 * An unknown field fails the whole form. The phone is reduced to digits before it is measured: "+1
 * (312) 555-0112" becomes "13125550112" and then "3125550112". The leading 1 is dropped just when
 * ten digits follow it, so a shorter number keeps its 1 and is refused.
 */
const form = z.strictObject({
  firstName: z.string().trim().min(1, 'Enter your first name'),
  lastName: z.string().trim().min(1, 'Enter your last name'),
  email: z.email('Enter a valid email address'),
  /** People type it with or without the country code. */
  phone: z
    .string()
    .transform((typed) => typed.replace(/\D/g, '').replace(/^1(?=\d{10}$)/, ''))
    .refine((digits) => digits.length === 10, 'Enter a 10-digit US phone number'),
  password: z.string().min(8, 'Choose a password with at least 8 characters'),
});
type Form = z.infer<typeof form>;

const exchangeRequest = z.strictObject({
  authorizationCode: z.string(),
  authMethod: z.literal('SIGNUP'),
  iframe: z.literal(false),
  codeVerifier: z.string().length(64),
  grantType: z.literal('authorization_code'),
  clientId: z.literal(APP),
  dataExchangeToken: z.string().optional(),
});

/**
 * The names have to match the keys of the form schema, since the browser posts them as they stand
 * and the schema is strict. The order is the order on the page.
 */
const fields: [keyof Form, label: string, attributes: string][] = [
  ['firstName', 'First name', 'autocomplete="given-name"'],
  ['lastName', 'Last name', 'autocomplete="family-name"'],
  ['email', 'Email', 'type="email" autocomplete="email"'],
  ['phone', 'Phone', 'type="tel" autocomplete="tel-national"'],
  ['password', 'Password', 'type="password" autocomplete="new-password" placeholder="At least 8 characters"'],
];

/** A member's referral link leads here. */
export const INVITATION_LINK = '/-/web/signup?invitation=';

const invitationIn = ({ query }: Pick<Exchange, 'query'>) => query.get('invitation') ?? undefined;

/**
 * Also redraws the form after a refused submission, with what was typed and the reason. The form
 * element has no action, so the browser posts to the current address and keeps its query.
 */
function showForm(exchange: Pick<Exchange, 'query'>, given: Partial<Form> = {}, problem = ''): Answer {
  const inputs = fields.map(([name, label, attributes]) => {
    // The password is not sent back into the page. The other values come from the request as
    // typed, so they are escaped before they go into an attribute.
    const value = name === 'password' ? '' : escapeHtml(given[name] ?? '');
    return `<label>${label}<input name="${name}" ${attributes} value="${value}" required></label>`;
  });
  const invitation = invitationIn(exchange);
  const invited = invitation ? `<p>You’re joining with the invitation ${escapeHtml(invitation)}.</p>` : '';
  const alert = problem && `<p role="alert">${escapeHtml(problem)}</p>`;
  return page(
    'Join Zelk',
    `<p>Earn points on rent and around your neighborhood. It’s free.</p>${invited}${alert}
<form method="post">${inputs.join('')}<button>Create account</button></form>`,
  );
}

/**
 * Expects a form that passed the schema and logins that the caller has found to be free; it does
 * no duplicate check of its own.
 */
function join({ world, now, query }: Exchange, { firstName, lastName, email, phone, password }: Form): string {
  const id = randomUUID();
  members(world).push({
    id,
    email: email.toLowerCase(),
    password,
    firstName,
    lastName,
    phoneNumber: `+1${phone}`,
    accountCreatedOn: now().toISOString(),
    invitedWith: invitationIn({ query }),
  });
  // Its end is also that of the member's referral code, which nobody else may have.
  const loyaltyNumber = `4800 7716 ${String(Object.keys(standings(world)).length + 34).padStart(4, '0')}`;
  // The number above counts the standings before this one is added: with five of them it ends in
  // 0039, and the next member gets 0040. Removing standings would let a number come up twice.
  standings(world)[id] = { groups: ['Loyalty Members'], loyaltyNumber, hasSeenDisclosures: false };
  return id;
}

/** The web site's sign-up, as the app opens it: it ends at the app, with a code that only this app can use. */
export const signUpRoutes: Route[] = [
  openAppRoute,
  {
    host: 'web',
    method: 'GET',
    path: '/signup',
    handle: (exchange: Exchange) => {
      // Opened by hand or by an invitation, outside the app, there is no way back.
      if (!exchange.query.has('client_id')) return showForm(exchange);
      const checked = launch.safeParse(Object.fromEntries(exchange.query));
      return checked.success
        ? showForm(exchange)
        : page('This link is incomplete', '<p>Start again from the app.</p>', 400);
    },
  },
  {
    host: 'web',
    method: 'POST',
    path: '/signup',
    body: z.record(z.string(), z.string()),
    handle: (exchange: Exchange<Partial<Form>>) => {
      const checked = form.safeParse(exchange.body);
      // One problem is shown at a time, the first that the schema reports.
      if (!checked.success) return showForm(exchange, exchange.body, checked.error.issues[0]?.message);
      const isTaken = [checked.data.email, `+1${checked.data.phone}`].some((login) =>
        findByLogin(exchange.world, login),
      );
      if (isTaken)
        return showForm(exchange, exchange.body, 'That email or phone number already has an account. Sign in instead.');

      // The member is created before the launch is checked, so an invalid launch still leaves an
      // account and ends at the welcome page without a code.
      const memberId = join(exchange, checked.data);
      const launched = launch.safeParse(Object.fromEntries(exchange.query));
      if (!launched.success) {
        return page(
          'Welcome to Zelk',
          '<p>Sign in with the app to see your home.</p><a class="button" href="/">Open the app</a>',
        );
      }
      const code = randomUUID();
      grants(exchange.world).set(code, {
        memberId,
        challenge: launched.data.code_challenge,
        expiresAt: exchange.now().getTime() + CODE_LIFE_MS,
      });
      return backToApp(exchange, `${WAY_BACK}?code=${code}`);
    },
  },
  {
    host: 'web',
    method: 'POST',
    path: '/public/user/authentication/code-exchange',
    body: exchangeRequest,
    handle: (exchange: Exchange<z.infer<typeof exchangeRequest>>) => {
      const { authorizationCode, codeVerifier } = exchange.body;
      const grant = grants(exchange.world).get(authorizationCode);
      // Removed before anything is checked, so a first attempt with a wrong verifier uses the code
      // up as well.
      grants(exchange.world).delete(authorizationCode);
      // The same S256 transformation that the app applied to its verifier to get the challenge it
      // launched with.
      const challenge = createHash('sha256').update(codeVerifier).digest('base64url');
      const member = findMember(exchange.world, grant?.memberId ?? '');
      // Unknown code, vanished member, wrong verifier and expired grant all get one answer, which
      // doesn't tell the caller which it was. A grant that ends at this very millisecond counts as
      // expired.
      if (!grant || !member || grant.challenge !== challenge || grant.expiresAt <= exchange.now().getTime()) {
        throw refuse({ status: 400, code: 'INVALID_GRANT', message: 'This code is not valid.' });
      }
      return signIn(exchange, member);
    },
  },
];
