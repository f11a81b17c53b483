import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import type { TokenSet } from '@core/features/auth/types';
import { getKeycloakAccountUrl } from '@core/services/config/hosts';
import { path } from '@core/services/network/path';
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

/** Registering or deleting can end with a fresh sign-in; the fetcher has kept the cookies by then. */
function keepTokens({ idToken, accessToken }: TokenSet = {}, note = '') {
  if (!idToken || !accessToken) return;
  tokenManager.storeTokens({ idToken, accessToken });
  sessionManager.invalidate();
  console.log(`[Passkey] Stored new tokens from code-exchange${note}`);
}

export async function verifyPasskeyRegistration(address: string, proof: RegistrationProof): Promise<void> {
  const { data } = await postForm<TokenSet | undefined>(address, proof);
  keepTokens(data || undefined);
}

/** Gives the tokens and stores none: a sign-in and a re-authentication do different things with them. */
export async function verifyPasskeyAuthentication(
  address: string,
  proof: AuthenticationProof,
): Promise<Required<TokenSet>> {
  const { data } = await postForm<TokenSet | undefined>(address, proof, { fingerprint: true });
  const { idToken, accessToken } = data || {};
  if (!idToken || !accessToken) {
    throw new Error('Passkey authentication succeeded but missing tokens in response');
  }
  return { idToken, accessToken };
}

export async function confirmPasskeyDeletion(address: string): Promise<void> {
  const { data } = await coreFetcher.post<TokenSet | undefined>({ url: address, baseApiHost: '', auth: false });
  keepTokens(data || undefined, ' after deletion');
}
