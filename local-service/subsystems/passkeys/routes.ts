import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import { readToken } from '../identity/jwt.ts';
import { ownAddress } from '../identity/pages.ts';
import { findMember } from '../identity/people.ts';
import { proofs } from '../identity/proofs.ts';
import { issueTokens, type Session, sessionOf, sessions, signIn } from '../identity/sessions.ts';
import type { Member } from '../start/members.ts';
import { whoProves } from './fresh-proof.ts';
import { checkAssertion, readRegistration, SIGNATURE_ALGORITHMS } from './webauthn.ts';
import { begin, end, type Passkey, passkeySessions, passkeys } from './world.ts';

const REALM = '/realms/ZELK';
const ACTIONS = `${REALM}/login-actions/passkeys`;

const asked = {
  client_id: z.literal('identity-svc'),
  response_type: z.literal('code'),
  scope: z.literal('openid'),
  redirect_uri: z.string().endsWith('/public/user/authentication/code-exchange'),
};
const signInRequest = z.strictObject({ ...asked, auth_type: z.literal('pkey'), max_age: z.literal('0').optional() });
/** A proof of who asks takes the place of a sign-in: a one-time code, or a tap of the card. */
const actionRequest = z.strictObject({
  ...asked,
  kc_action: z.string().regex(/^passkey-(register|delete:.+)$/),
  vsid: z.string().optional(),
  otp: z.string().optional(),
  auth_type: z.literal('sc').optional(),
  activationCode: z.string().optional(),
});
const authorization = z.union([signInRequest, actionRequest]);

const registration = z.strictObject({
  clientDataJSON: z.string(),
  attestationObject: z.string(),
  publicKeyCredentialId: z.string(),
  authenticatorLabel: z.string(),
  transports: z.string(),
});
const assertion = z.strictObject({
  clientDataJSON: z.string(),
  authenticatorData: z.string(),
  signature: z.string(),
  credentialId: z.string(),
  userHandle: z.string(),
});

/** Devices keep passkeys under the host's name, without its port. */
const rpIdOf = ({ headers }: Exchange) => new URL(`http://${headers.host}`).hostname;
const userHandleOf = (memberId: string) => Buffer.from(memberId).toString('base64url');
const actionUri = (exchange: Exchange, purpose: string, id: string) =>
  ownAddress(exchange, 'web', `${ACTIONS}/${purpose}/${id}`);

/** These refusals have the identity server's own form. */
const refused = (error: string, description: string): Answer =>
  answer({ status: 400, body: { error, error_description: description } });

const OVER = refused('webauthn-error-expired', 'This took too long. Please start again.');

function startSignIn(exchange: Exchange, isProof: boolean) {
  const { id, challenge } = begin(exchange, { purpose: 'sign-in', memberId: '', isProof });
  return {
    challenge,
    rpId: rpIdOf(exchange),
    userVerification: 'required',
    actionUri: actionUri(exchange, 'sign-in', id),
  };
}

function startRegistration(exchange: Exchange, { id: sessionId, memberId = '' }: Partial<Session>) {
  const member = findMember(exchange.world, memberId) as Member;
  const { id, challenge } = begin(exchange, { purpose: 'register', memberId, sessionId });
  return {
    challenge,
    rpEntityName: 'Zelk',
    rpId: rpIdOf(exchange),
    userid: userHandleOf(memberId),
    username: member.email,
    signatureAlgorithms: SIGNATURE_ALGORITHMS,
    createTimeout: 0,
    requireResidentKey: 'Yes',
    actionUri: actionUri(exchange, 'register', id),
  };
}

function startDeletion(exchange: Exchange, { id: sessionId, memberId = '' }: Partial<Session>, passkeyId: string) {
  findPasskey(exchange, memberId, passkeyId);
  const { id } = begin(exchange, { purpose: 'delete', memberId, sessionId, passkeyId });
  return { actionUri: actionUri(exchange, 'delete', id) };
}

function authorize(exchange: Exchange<z.infer<typeof authorization>>) {
  const { body } = exchange;
  if (!('kc_action' in body)) return startSignIn(exchange, body.max_age === '0');
  const member = whoProves(exchange, body);
  const [, passkeyId] = body.kc_action.split('passkey-delete:');
  return passkeyId ? startDeletion(exchange, member, passkeyId) : startRegistration(exchange, member);
}

function findPasskey({ world }: Exchange, memberId: string, id: string): Passkey {
  const found = passkeys(world).find((passkey) => passkey.id === id && passkey.memberId === memberId);
  if (!found) throw refuse({ status: 404, code: 'CREDENTIAL_NOT_FOUND' });
  return found;
}

/** Whoever began with a sign-in goes on with a renewed one. */
function finish(exchange: Exchange, sessionId: string | undefined): Answer {
  const session = sessions(exchange.world).get(sessionId ?? '');
  return session ? issueTokens(exchange, session) : answer({ status: 204 });
}

function register(exchange: Exchange<z.infer<typeof registration>>): Answer {
  const { world, now, params, body } = exchange;
  const ceremony = end(exchange, params.id ?? '', 'register');
  if (!ceremony) return OVER;
  try {
    const key = readRegistration(body, { challenge: ceremony.challenge, rpId: rpIdOf(exchange) });
    const { memberId } = ceremony;
    passkeys(world).push({
      ...key,
      id: crypto.randomUUID(),
      memberId,
      label: body.authenticatorLabel,
      createdAt: now().getTime(),
    });
  } catch (error) {
    return refused('webauthn-error-registration', (error as Error).message);
  }
  return finish(exchange, ceremony.sessionId);
}

/** The sign-in that a fresh proof belongs to: the member's latest on this kind of device. */
const sessionToProve = ({ world, headers }: Exchange, memberId: string) =>
  [...sessions(world).values()]
    .filter((session) => session.memberId === memberId && !session.hasEnded)
    .filter(({ userAgent }) => userAgent === headers['user-agent'])
    .sort((a, b) => b.lastAccessAt - a.lastAccessAt)[0];

function signInWithPasskey(exchange: Exchange<z.infer<typeof assertion>>): Answer {
  const { world, now, params, body } = exchange;
  const ceremony = end(exchange, params.id ?? '', 'sign-in');
  if (!ceremony) return OVER;
  const passkey = passkeys(world).find(({ credentialId }) => credentialId === body.credentialId);
  const member = passkey && findMember(world, passkey.memberId);
  if (!passkey || !member || userHandleOf(member.id) !== body.userHandle) {
    return refused('webauthn-error-user-not-found', 'This passkey is no longer linked to an account.');
  }
  try {
    passkey.signCount = checkAssertion(body, passkey, { challenge: ceremony.challenge, rpId: rpIdOf(exchange) });
  } catch (error) {
    return refused('webauthn-error-auth-verification', (error as Error).message);
  }

  const present = ceremony.isProof && sessionToProve(exchange, member.id);
  const signedIn = present ? issueTokens(exchange, present) : signIn(exchange, member);
  const { accessToken } = signedIn.body as { accessToken: string };
  passkeySessions(world).add(readToken(accessToken, 'access', now())?.sid ?? '');
  if (ceremony.isProof) proofs(world).add(accessToken);
  return signedIn;
}

/** Authenticators name their model; who makes it is public knowledge. */
const PROVIDERS: Record<string, string> = {
  'fbfc3007-154e-4ecc-8c0b-6e020557d7bd': 'Apple Passwords',
  'ea9b8d66-4d01-1d21-3ce4-b6b48cb575d4': 'Google Password Manager',
  'bada5566-a7aa-401f-bd96-45619a55120d': '1Password',
};

const describe = ({ id, label, createdAt, aaguid, credentialId }: Passkey) => ({
  credential: {
    id,
    type: 'webauthn-passwordless',
    userLabel: label,
    createdDate: createdAt,
    credentialData: JSON.stringify({
      aaguid,
      authenticatorProvider: PROVIDERS[aaguid],
      credentialId: Buffer.from(credentialId, 'base64url').toString('base64'),
    }),
  },
});

function ownerOf(exchange: Exchange): string {
  const session = sessionOf(exchange);
  if (!session) throw refuse({ status: 401, code: 'UNAUTHORIZED' });
  return session.memberId;
}

export const passkeyRoutes: Route[] = [
  {
    host: 'web',
    method: 'POST',
    path: `${REALM}/protocol/openid-connect/auth`,
    body: authorization,
    handle: authorize,
  },
  { host: 'web', method: 'POST', path: `${ACTIONS}/register/:id`, body: registration, handle: register },
  { host: 'web', method: 'POST', path: `${ACTIONS}/sign-in/:id`, body: assertion, handle: signInWithPasskey },
  {
    host: 'web',
    method: 'POST',
    path: `${ACTIONS}/delete/:id`,
    handle: (exchange: Exchange) => {
      const ceremony = end(exchange, exchange.params.id ?? '', 'delete');
      if (!ceremony) return OVER;
      const all = passkeys(exchange.world);
      all.splice(all.indexOf(findPasskey(exchange, ceremony.memberId, ceremony.passkeyId ?? '')), 1);
      return finish(exchange, ceremony.sessionId);
    },
  },
  {
    host: 'web',
    method: 'GET',
    path: `${REALM}/account/credentials`,
    handle: (exchange: Exchange) => {
      const memberId = ownerOf(exchange);
      const own = passkeys(exchange.world).filter((passkey) => passkey.memberId === memberId);
      return [{ type: 'webauthn-passwordless', userCredentialMetadatas: own.map(describe) }];
    },
  },
  {
    host: 'web',
    method: 'PUT',
    path: `${REALM}/account/credentials/:id/label`,
    body: z.string().min(1),
    handle: (exchange: Exchange<string>) => {
      findPasskey(exchange, ownerOf(exchange), exchange.params.id ?? '').label = exchange.body;
      return answer({ status: 204 });
    },
  },
];
