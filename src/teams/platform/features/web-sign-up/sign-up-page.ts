import { getApiHosts } from '@core/services/config/hosts';
import { DEEP_LINK_SCHEME, DeepLinkRoutes } from '@core/services/navigation/route-names';

/** Under this name the identity server knows the app. */
export const AUTH_CLIENT_ID = 'zelk-mobile-app';

/** Where the web site sends the browser when the sign-up is done. */
export const AUTH_REDIRECT_URI = `${DEEP_LINK_SCHEME}${DeepLinkRoutes.AuthCallback}`;

export interface SignUpOptions {
  /** The new member's home belongs to the partner network. */
  userInNetwork?: boolean;
  verificationToken?: string;
}

export function signUpAddress(codeChallenge: string, { userInNetwork, verificationToken }: SignUpOptions): string {
  const query = new URLSearchParams();
  if (userInNetwork) query.set('userInNetwork', 'true');
  if (verificationToken) query.set('verificationToken', verificationToken);
  query.set('code_challenge', codeChallenge);
  query.set('code_challenge_method', 'S256');
  query.set('response_type', 'code');
  query.set('client_id', AUTH_CLIENT_ID);
  query.set('redirect_uri', AUTH_REDIRECT_URI);
  query.set('passback_auth', 'true');
  return `${getApiHosts().websiteUrl}/signup?${query}`;
}
