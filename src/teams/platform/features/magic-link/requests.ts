import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import type { TokenSet } from '@core/features/auth/types';
import { getApiHosts } from '@core/services/config/hosts';
import { retryOnce } from '@core/services/network/retry';
import { ForeignAddressError, isIdentityAddress } from './identity-address';

/** Where the link's state can be asked, and where the flow is completed once it was opened. */
export interface MagicLinkAddresses {
  actionUrl: string;
  pollingUrl: string;
}

export interface PollAnswer {
  status: string;
  expires_in?: number;
}

type Tokens = Required<TokenSet>;

interface Completion {
  actionUrl: string;
  loginId: string;
  signal?: AbortSignal;
}

function assertOwn(address: string) {
  if (!isIdentityAddress(address)) throw new ForeignAddressError();
}

async function start(path: string, auth: boolean, body?: Record<string, string>): Promise<MagicLinkAddresses> {
  const url = getApiHosts().authApiHost + path;
  const request = { url, baseApiHost: '', auth, body, fingerprint: true, ...retryOnce } as const;
  const { data } = await coreFetcher.post<MagicLinkAddresses>(request);
  assertOwn(data.actionUrl);
  assertOwn(data.pollingUrl);
  return { actionUrl: data.actionUrl, pollingUrl: data.pollingUrl };
}

/** E-mails a link to somebody who signs in. */
export const initiateMagicLink = (details: { loginId: string }) =>
  start('/public/magic-links', false, { loginId: details.loginId });

/** E-mails a link to the signed-in member. */
export const initiateMagicLinkStepUp = () => start('/magic-links', true);

export async function pollMagicLinkStatus(pollingUrl: string): Promise<PollAnswer> {
  assertOwn(pollingUrl);
  const { data } = await coreFetcher.get<PollAnswer>({ url: pollingUrl, baseApiHost: '', auth: false });
  return data;
}

async function complete({ actionUrl, loginId, signal }: Partial<Completion>, auth = false): Promise<Tokens> {
  const url = actionUrl ?? '';
  assertOwn(url);
  const body = loginId ? { loginId } : undefined;
  const { data } = await coreFetcher.post<TokenSet | undefined>({ url, baseApiHost: '', auth, body, signal });
  const { accessToken, idToken } = data || {};
  // Half a pair would take the member's present sign-in away.
  if (!accessToken || !idToken)
    throw new Error('The link was accepted, but you are not signed in. Please start again.');
  return { accessToken, idToken };
}

/** The member is signed in afterwards. */
export async function completeMagicLinkAuth(completion: Completion): Promise<Tokens> {
  const tokens = await complete(completion);
  completeLogin(tokens);
  return tokens;
}

export const completeMagicLinkStepUp = ({ actionUrl, signal }: Omit<Completion, 'loginId'>) =>
  complete({ actionUrl, signal }, true);

export const completeMagicLinkMfa = (completion: Completion) => complete(completion);
