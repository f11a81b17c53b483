import { takesCredentials } from '@app/teams/platform/features/network/configured-hosts';
import { hasSessionEnded } from '@app/teams/platform/features/network/ended-session';
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { httpClient } from '@app/teams/platform/features/network/http-client';
import { maskSecrets } from '@app/teams/platform/features/network/mask-secrets';
import { buildHeaders } from '@app/teams/platform/features/network/request-headers';
import { setCookiesFromHeader } from '@app/teams/platform/features/session/auth-cookie-manager';
import { isOfOtherMember } from '@app/teams/platform/features/session/other-member';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import type { TokenSet } from '@core/features/auth/types';
import { getKeycloakAccountUrl } from '@core/services/config/hosts';
import { path } from '@core/services/network/path';
import type { AxiosResponse } from 'axios';
import { OtherAccountError } from './errors';
import { getKeycloakAuthUrl, getRedirectUri, KEYCLOAK_CLIENT_ID } from './identity-server';
import { readReauthDemand } from './reauth-demand';
import { type CredentialGroup, toPasskeyRecords } from './rules';
import type {
  AuthenticationParameters,
  AuthenticationProof,
  OtpProof,
  PasskeyRecord,
  ReauthDemand,
  RegistrationParameters,
  RegistrationProof,
} from './types';

type Fields = Record<string, string>;

interface Sending {
  auth?: boolean;
  fingerprint?: boolean;
}

const FORM = { 'Content-Type': 'application/x-www-form-urlencoded', Accept: 'application/json' };

const postForm = <Answer>(url: string, fields: Fields, { auth = false, fingerprint }: Sending = {}) =>
  coreFetcher.post<Answer>({
    url,
    baseApiHost: '',
    auth,
    fingerprint,
    extraHeaders: FORM,
    body: new URLSearchParams(fields).toString(),
  });

/** `fields` in the order in which the server reads them: a proof stands before the scope, the action at the end. */
async function authorize<Answer>(proof: Fields, action: Fields, sending?: Sending): Promise<Answer> {
  const fields = {
    client_id: KEYCLOAK_CLIENT_ID,
    response_type: 'code',
    ...proof,
    scope: 'openid',
    redirect_uri: getRedirectUri(),
    ...action,
  };
  return (await postForm<Answer>(getKeycloakAuthUrl(), fields, sending)).data;
}

const REGISTER = { kc_action: 'passkey-register' };
const removal = (credentialId: string) => ({ kc_action: `passkey-delete:${credentialId}` });
const byCard = (activationCode: string) => ({ auth_type: 'sc', activationCode });
const byCode = ({ vsid, otp }: OtpProof) => ({ vsid, otp });

async function orDemand<Answer extends object>(
  purpose: 'registration' | 'deletion',
  start: Promise<Answer>,
): Promise<(Answer & { needsReauth: false }) | ReauthDemand> {
  try {
    return { ...(await start), needsReauth: false };
  } catch (failure) {
    const reauthInfo = readReauthDemand(failure);
    if (!reauthInfo) throw failure;
    console.log(`[Passkey] Re-authentication required for ${purpose}`);
    return { needsReauth: true, reauthInfo };
  }
}

async function startRegistration(proof: Fields, auth = false): Promise<{ data: RegistrationParameters }> {
  return { data: await authorize<RegistrationParameters>(proof, REGISTER, { auth }) };
}

export const initiatePasskeyRegistrationWithCookie = () => orDemand('registration', startRegistration({}, true));
export const initiatePasskeyRegistrationWithOtp = (proof: OtpProof) => startRegistration(byCode(proof));
export const initiatePasskeyRegistrationWithSmartCard = (activationCode: string) =>
  startRegistration(byCard(activationCode));

/** `forceReAuth`: the member is signed in and proves it once more. */
export async function initiatePasskeyAuthentication({ forceReAuth = false }: { forceReAuth?: boolean } = {}) {
  const action = { auth_type: 'pkey', ...(forceReAuth ? { max_age: '0' } : {}) };
  return { data: await authorize<AuthenticationParameters>({}, action, { fingerprint: true }) };
}

async function startDeletion(credentialId: string, proof: Fields, auth = false): Promise<{ actionUri: string }> {
  const { actionUri } = await authorize<{ actionUri?: string }>(proof, removal(credentialId), { auth });
  if (!actionUri) throw new Error('Passkey deletion failed: no actionUri returned');
  return { actionUri };
}

export const initiatePasskeyDeletionWithCookie = (credentialId: string) =>
  orDemand('deletion', startDeletion(credentialId, {}, true));
export const initiatePasskeyDeletionWithOtp = (credentialId: string, proof: OtpProof) =>
  startDeletion(credentialId, byCode(proof));
export const initiatePasskeyDeletionWithSmartCard = (credentialId: string, activationCode: string) =>
  startDeletion(credentialId, byCard(activationCode));

/** The member's passkeys as the server tells them; nothing when its answer is no list. */
export async function readPasskeys(): Promise<PasskeyRecord[] | undefined> {
  console.log('[Passkey] Listing registered passkeys');
  const { data } = await coreFetcher.get<CredentialGroup[]>({
    url: `${getKeycloakAccountUrl()}/credentials?type=webauthn-passwordless`,
    baseApiHost: '',
    auth: true,
    extraHeaders: { Accept: 'application/json' },
  });
  return Array.isArray(data) ? toPasskeyRecords(data) : undefined;
}

export const listPasskeys = async () => (await readPasskeys()) ?? [];

export async function updatePasskeyLabel(credentialId: string, label: string): Promise<void> {
  const url = getKeycloakAccountUrl() + path`/credentials/${credentialId}/label`;
  await coreFetcher.put({ url, baseApiHost: '', auth: true, body: JSON.stringify(label) });
}

interface Completion extends AxiosResponse<TokenSet | undefined> {
  /** The one in which it was asked for. */
  session: number;
}

/**
 * Ends what an initiation began. The fetcher would store the cookies of the response before anybody has looked whose
 * they are, so this leaves them to the caller.
 */
async function complete(url: string, proof?: Fields, fingerprint?: boolean): Promise<Completion> {
  const session = tokenManager.currentSession();
  const request = { url, auth: false, fingerprint, extraHeaders: proof && FORM };
  const headers = await buildHeaders(request, takesCredentials(url));
  const body = proof && new URLSearchParams(proof).toString();
  const response = await httpClient.post(url, body, { headers }).catch((failure: unknown) => {
    throw maskSecrets(failure);
  });
  return { ...response, session };
}

/** Stores the fresh sign-in that a completion can end with, unless it is another member's. */
async function keepTokens({ data, headers, session }: Completion, note = '') {
  // Whoever has logged out meanwhile must not find themselves signed in again.
  if (hasSessionEnded(session)) return;
  const { idToken, accessToken } = data || {};
  if (isOfOtherMember(idToken)) throw new OtherAccountError('passkey');
  await setCookiesFromHeader(headers);
  if (!idToken || !accessToken) return;
  tokenManager.storeTokens({ idToken, accessToken });
  sessionManager.invalidate();
  console.log(`[Passkey] Stored new tokens from code-exchange${note}`);
}

export async function verifyPasskeyRegistration(address: string, proof: RegistrationProof): Promise<void> {
  await keepTokens(await complete(address, proof));
}

/** The tokens of a sign-in are left to the caller; those of a member who proves it once more are stored. */
export async function verifyPasskeyAuthentication(
  address: string,
  proof: AuthenticationProof,
  { forceReAuth = false }: { forceReAuth?: boolean } = {},
): Promise<Required<TokenSet>> {
  const completion = await complete(address, proof, true);
  const { idToken, accessToken } = completion.data || {};
  if (!idToken || !accessToken) {
    throw new Error('Passkey authentication succeeded but missing tokens in response');
  }
  if (forceReAuth) await keepTokens(completion);
  else await setCookiesFromHeader(completion.headers);
  return { idToken, accessToken };
}

export async function confirmPasskeyDeletion(address: string): Promise<void> {
  await keepTokens(await complete(address), ' after deletion');
}
