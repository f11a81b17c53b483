import { useTask } from '@app/shared/tasks/use-task';
import { generateCodeChallenge, generateCodeVerifier } from '@app/teams/platform/features/web-sign-up/pkce';
import { invalidateMortgageClaimStatusCache, servicerSignInApi } from '@core/features/mortgage/requests';
import { setCurityId } from '@core/features/mortgage/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { openAuthLink } from '@core/services/links/open-link';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { showToast } from '@kit/toasts/show-toast';
import { randomUuid } from '@platform/random';
import { useReturnToRent } from '../../parts/use-return-to-rent';
import { finishMortgageClaim } from './finish-claim';
import { formatClaimTooEarlyDate, getClaimTooEarlyDateFromError, isClaimTooEarlyError } from './rules';
import { buildClaimTooEarlyHeading } from './texts';

const REDIRECT_URI = `${DEEP_LINK_SCHEME}mortgage/signed-in`;
/** Keeps codes and tokens out of the store. */
const UNTRACKED = { track: false };

const { exchangeOAuthToken, revokeOAuthToken } = servicerSignInApi.endpoints;

/** The authorization code and its verifier, or nothing if the member closed the page. */
async function authorize() {
  const codeVerifier = await generateCodeVerifier();
  const state = randomUuid();
  const request = new URLSearchParams({
    response_type: 'code',
    redirect_uri: REDIRECT_URI,
    code_challenge: await generateCodeChallenge(codeVerifier),
    code_challenge_method: 'S256',
    state,
  });
  const result = await openAuthLink(`/servicer-sign-in?${request}`, REDIRECT_URI, { preferEphemeralSession: true });
  if (result.type !== 'success') return undefined;
  // A page that had to open outside can't bring the code back.
  if (!result.url) throw new Error('The sign-in page could not be opened');
  const answer = new URLSearchParams(result.url.split('?')[1]);
  const code = answer.get('code');
  return code && answer.get('state') === state ? { code, codeVerifier, redirectUri: REDIRECT_URI } : undefined;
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

  async function connect() {
    const grant = await authorize();
    if (!grant) return;
    const token = await dispatch(exchangeOAuthToken.initiate(grant, UNTRACKED)).unwrap();
    dispatch(setCurityId(token.curity_id));
    // The token only had to prove who the borrower is.
    void dispatch(revokeOAuthToken.initiate({ token: token.access_token, token_type_hint: 'access_token' }, UNTRACKED));
    returnToRent();
    await finishMortgageClaim(dispatch, token.duplicatesMessage);
  }

  const signIn = () =>
    run(() =>
      connect().catch((error) => {
        showToast({ title: failureTextOf(error), type: 'negative', animationType: 'TOP' });
        invalidateMortgageClaimStatusCache(dispatch);
      }),
    );

  return { isSigningIn, signIn };
}
