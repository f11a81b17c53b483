import { useTask } from '@app/shared/tasks/use-task';
import { generateCodeChallenge, generateCodeVerifier } from '@app/teams/platform/features/web-sign-up/pkce';
import { invalidateMortgageClaimStatusCache, servicerSignInApi } from '@core/features/mortgage/requests';
import { setCurityId } from '@core/features/mortgage/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { openAuthLink } from '@core/services/links/open-link';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { showToast } from '@kit/toasts/show-toast';
import { onLink } from '@platform/links';
import { randomUuid } from '@platform/random';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useReturnToRent } from '../../parts/use-return-to-rent';
import { finishMortgageClaim } from './finish-claim';
import { formatClaimTooEarlyDate, getClaimTooEarlyDateFromError, isClaimTooEarlyError } from './rules';
import { buildClaimTooEarlyHeading } from './texts';

const REDIRECT_URI = `${DEEP_LINK_SCHEME}mortgage/signed-in`;
/** Keeps codes and tokens out of the store. */
const UNTRACKED = { track: false };

const { exchangeOAuthToken, revokeOAuthToken } = servicerSignInApi.endpoints;

interface SignInRequest {
  state: string;
  codeVerifier: string;
}

/** The link with which the page ended, or nothing if the member closed it. */
async function openSignInPage({ state, codeVerifier }: SignInRequest) {
  const query = new URLSearchParams({
    response_type: 'code',
    redirect_uri: REDIRECT_URI,
    code_challenge: await generateCodeChallenge(codeVerifier),
    code_challenge_method: 'S256',
    state,
  });
  const result = await openAuthLink(`/servicer-sign-in?${query}`, REDIRECT_URI, { preferEphemeralSession: true });
  if (result.type !== 'success') return undefined;
  // A page that had to open outside can't bring the code back.
  if (!result.url) throw new Error('The sign-in page could not be opened');
  return result.url;
}

const failureTextOf = (error: unknown) =>
  isClaimTooEarlyError(error)
    ? buildClaimTooEarlyHeading(formatClaimTooEarlyDate(getClaimTooEarlyDateFromError(error)))
    : getErrorMessage(error, 'We couldn’t connect your UWM account.');

/** Connects the loan of a member who already has a login at the servicer. */
export function useServicerSignIn() {
  const dispatch = useAppDispatch();
  const returnToRent = useReturnToRent();
  const { isRunning: isSigningIn, run } = useTask();
  const request = useRef<SignInRequest>(undefined);

  async function connect(link: string) {
    const answer = new URLSearchParams(link.split('?')[1]);
    const code = answer.get('code');
    if (!code || !request.current || answer.get('state') !== request.current.state) return;
    const grant = { code, codeVerifier: request.current.codeVerifier, redirectUri: REDIRECT_URI };
    const token = await dispatch(exchangeOAuthToken.initiate(grant, UNTRACKED)).unwrap();
    dispatch(setCurityId(token.curity_id));
    // The token only had to prove who the borrower is.
    void dispatch(revokeOAuthToken.initiate({ token: token.access_token, token_type_hint: 'access_token' }, UNTRACKED));
    returnToRent();
    await finishMortgageClaim(dispatch, token.duplicatesMessage);
  }

  async function visit() {
    request.current = { state: randomUuid(), codeVerifier: await generateCodeVerifier() };
    const link = await openSignInPage(request.current);
    if (link) await connect(link);
  }

  const attempt = (work: () => Promise<void>) =>
    run(() =>
      work().catch((error) => {
        showToast({ title: failureTextOf(error), type: 'negative', animationType: 'TOP' });
        invalidateMortgageClaimStatusCache(dispatch);
      }),
    );

  const finishLate = useEffectEvent((link: string) => {
    if (link.startsWith(REDIRECT_URI)) void attempt(() => connect(link));
  });
  // An Android phone leaves the page open for a member who goes back to the app, and they can still finish there.
  useEffect(() => onLink((link) => finishLate(link)), []);

  return { isSigningIn, signIn: () => attempt(visit) };
}
