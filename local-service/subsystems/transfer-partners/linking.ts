import { randomInt, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { escapeHtml, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { findMember } from '../identity/people.ts';
import { type LinkedAccount, linkedAccount, partnerAccountsOf, requireMembership } from './accounts.ts';
import { JETBLUE, MARRIOTT, PARTNERS, type Partner, partnerOf, UNITED } from './partners.ts';

interface SignIn {
  memberId: string;
  lpid: string;
  redirectUri: string;
  state: string;
  hasPartnerSession?: boolean;
  /** Set once the member has signed in at the partner. */
  grant?: { code: string; account: LinkedAccount };
}

const signIns = piece('partner-sign-ins', () => new Map<string, SignIn>());
const validations = piece(
  'partner-validations',
  () => new Map<string, { memberId: string; lpid: string; account: LinkedAccount }>(),
);

const startBody = z.strictObject({ redirectUri: z.url() });
const linkBody = z.strictObject({
  partnerName: z.string(),
  redirectUri: z.string(),
  code: z.string(),
  state: z.string().optional(),
});
const credentialsBody = z.strictObject({ firstName: z.string(), lastName: z.string(), memberId: z.string() });

const signInPath = (id: string, step: string) => `/-/partner/loyalty/sign-in/${encodeURIComponent(id)}/${step}`;
const brandOf = (partner: Partner) => ({ name: partner.name, hue: (250 + PARTNERS.indexOf(partner) * 47) % 360 });
const link = (href: string, label: string, style = 'button secondary') =>
  `<a class="${style}" href="${escapeHtml(href)}">${label}</a>`;

/** By script, because a browser's web view sees an HTTP redirect too late. */
const redirectTo = (partner: Partner, target: string) =>
  partnerPage(
    brandOf(partner),
    'One moment',
    `<a id="next" href="${escapeHtml(target)}">Continue</a><script>onload = () => setTimeout(() => location.replace(next.href))</script>`,
  );

/** Only the path of the redirect URI is used, so that a sign-in can't be sent to another site. */
function backToZelk({ lpid, redirectUri }: SignIn, query: Record<string, string>) {
  const path = new URL(redirectUri).pathname.replace(/^\/+/, '/');
  return `${lpid === MARRIOTT ? `${path}/rewards/partner/marriott-bonvoyr` : path}?${new URLSearchParams(query)}`;
}

function startSignIn({ world, memberId, params, body }: Exchange<z.infer<typeof startBody>>) {
  const { lpid, partnerType, slug } = partnerOf(params.lpId);
  if (partnerType !== 'ZELK' || (lpid !== MARRIOTT && !body.redirectUri.endsWith(`/rewards/partner/${slug}`))) {
    throw refuse({ status: 400, code: 'INVALID_REDIRECT_URI' });
  }
  const id = randomUUID();
  signIns(world).set(id, { memberId, lpid, redirectUri: body.redirectUri, state: randomUUID() });
  return { url: signInPath(id, 'authorize'), loginUrl: lpid === JETBLUE ? signInPath(id, 'login') : undefined };
}

function signInOf({ world, params }: Exchange) {
  const id = params.id ?? '';
  const signIn = signIns(world).get(id);
  const member = signIn && findMember(world, signIn.memberId);
  if (!signIn || !member) throw refuse({ status: 404, code: 'SIGN_IN_NOT_FOUND' });
  return { id, signIn, member, partner: partnerOf(signIn.lpid) };
}

const signInFields = (email: string) =>
  `<label>Email<input type="email" value="${escapeHtml(email)}" readonly></label>
<label>Password<input type="password" value="simulated" readonly></label>`;

function authorizePage(exchange: Exchange) {
  const { id, signIn, member, partner } = signInOf(exchange);
  if (partner.lpid === JETBLUE && !signIn.hasPartnerSession) {
    return redirectTo(partner, backToZelk(signIn, { error: 'login_required' }));
  }
  const approve = signInPath(id, 'approve');
  return partnerPage(
    brandOf(partner),
    'Link your account to Zelk',
    `<p>Zelk will see your name, account number and balance.</p>
${signIn.hasPartnerSession ? '' : signInFields(member.email)}
${link(approve, signIn.hasPartnerSession ? 'Allow' : 'Sign in and link', 'button')}
${link(backToZelk(signIn, { error: 'access_denied' }), 'Cancel')}`,
    link(`${approve}?as=other`, 'Account in another name') +
      link(backToZelk(signIn, { error: 'server_error' }), 'Partner error') +
      link(backToZelk(signIn, { code: 'expired', state: signIn.state }), 'Expired code') +
      link(backToZelk(signIn, { code: 'incomplete' }), 'Redirect without state'),
  );
}

function loginPage(exchange: Exchange) {
  const { id, signIn, member, partner } = signInOf(exchange);
  signIn.hasPartnerSession = true;
  const form = signInFields(member.email) + link(signInPath(id, 'authorize'), 'Sign in', 'button');
  return partnerPage(brandOf(partner), `Sign in to ${partner.name}`, form);
}

function approve(exchange: Exchange) {
  const { signIn, member, partner } = signInOf(exchange);
  const { firstName, lastName } =
    exchange.query.get('as') === 'other' ? { firstName: 'Jordan', lastName: 'Whitfield' } : member;
  const account = linkedAccount(firstName, lastName, String(randomInt(100_000_000, 999_999_999)), 4_350);
  if (partner.lpid === MARRIOTT) {
    partnerAccountsOf({ world: exchange.world, memberId: signIn.memberId }).memberships[MARRIOTT] = account;
    return redirectTo(partner, backToZelk(signIn, { linked: 'true' }));
  }
  const code = randomUUID();
  signIn.grant = { code, account };
  return redirectTo(
    partner,
    backToZelk(signIn, partner.lpid === UNITED ? { ciToken: code } : { code, state: signIn.state }),
  );
}

/** A code works once, and only for the member, the redirect URI and the `state` that its sign-in started with. */
function establishDirectLink(exchange: Exchange<z.infer<typeof linkBody>>) {
  const { world, memberId, body } = exchange;
  const [id = '', signIn] = [...signIns(world)].find(([, { grant }]) => grant?.code === body.code) ?? [];
  const isValid =
    signIn?.memberId === memberId &&
    signIn.lpid === body.partnerName &&
    signIn.redirectUri === body.redirectUri &&
    (signIn.lpid === UNITED || signIn.state === body.state);
  if (!isValid || !signIn.grant) throw decline('INVALID_GRANT', 'That sign-in has expired. Please try again.');
  signIns(world).delete(id);
  partnerAccountsOf(exchange).memberships[signIn.lpid] = signIn.grant.account;
  return signIn.grant.account;
}

function validateMembership({ world, memberId, params, body }: Exchange<z.infer<typeof credentialsBody>>) {
  const { lpid, shortName, partnerType } = partnerOf(params.lpId);
  if (partnerType !== 'POINTS_DOT_COM') throw refuse({ status: 400, code: 'INVALID_REQUEST' });
  if (!/^[A-Z0-9]{6,16}$/i.test(body.memberId)) {
    throw decline('MEMBERSHIP_NOT_FOUND', `${shortName} couldn’t find that account. Check the number and try again.`);
  }
  const membershipId = randomUUID();
  const account = linkedAccount(body.firstName, body.lastName, body.memberId.toUpperCase(), 2_180);
  validations(world).set(membershipId, { memberId, lpid, account });
  return { membershipId };
}

function completeLinking(exchange: Exchange) {
  const validation = validations(exchange.world).get(exchange.params.membershipId ?? '');
  if (validation?.memberId !== exchange.memberId) throw refuse({ status: 404, code: 'MEMBERSHIP_NOT_FOUND' });
  partnerAccountsOf(exchange).memberships[validation.lpid] = validation.account;
  return validation.account;
}

function unlink(exchange: Exchange) {
  const { lpid } = partnerOf(exchange.params.lpId);
  requireMembership(exchange, lpid);
  const accounts = partnerAccountsOf(exchange);
  delete accounts.memberships[lpid];
  if (accounts.directEarn?.lpid === lpid) accounts.directEarn = undefined;
}

const notice = (path: string, title: string, text: string): Route => ({
  host: 'partner',
  method: 'GET',
  path,
  handle: ({ params }) => partnerPage(brandOf(partnerOf(params.lpId)), title, `<p>${text}</p>`),
});

const PARTNER = '/point-transfer/loyalty-partner/:lpId';

export const linkingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/point-transfer/memberships',
    // A partner that the member has looked at may have an entry without an account.
    handle: (exchange) => ({ [UNITED]: {}, [JETBLUE]: null, ...partnerAccountsOf(exchange).memberships }),
  },
  { host: 'api', method: 'POST', path: `${PARTNER}/linking-sessions`, body: startBody, handle: startSignIn },
  {
    host: 'api',
    method: 'POST',
    path: '/point-transfer/memberships/direct-link',
    body: linkBody,
    handle: establishDirectLink,
  },
  {
    host: 'api',
    method: 'POST',
    path: `${PARTNER}/membership-validations`,
    body: credentialsBody,
    handle: validateMembership,
  },
  { host: 'api', method: 'PUT', path: '/point-transfer/memberships/:membershipId/link', handle: completeLinking },
  { host: 'api', method: 'DELETE', path: `${PARTNER}/membership`, handle: unlink },

  { host: 'partner', method: 'GET', path: '/loyalty/sign-in/:id/authorize', handle: authorizePage },
  { host: 'partner', method: 'GET', path: '/loyalty/sign-in/:id/login', handle: loginPage },
  { host: 'partner', method: 'GET', path: '/loyalty/sign-in/:id/approve', handle: approve },
  notice('/loyalty/join/:lpId', 'Join for free', 'You’d create your account here. Go back to Zelk to link it.'),
  notice('/loyalty/unlink/:lpId', 'Your account is unlinked', 'You can close this page and go back to Zelk.'),
  {
    host: 'web',
    method: 'GET',
    path: '/rewards/partner/:slug',
    handle: () => page('Returning to Zelk', '<p>We’ll continue automatically.</p>'),
  },
];
