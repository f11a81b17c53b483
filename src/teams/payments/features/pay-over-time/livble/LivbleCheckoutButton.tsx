import { useTask } from '@app/shared/tasks/use-task';
import { clearAllMessages, selectMessage, showErrorMessage } from '@core/features/message/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useSelector } from 'react-redux';
import { selectIsLivbleOnboarded, selectLease } from '../eligibility';
import { recordLivble, reportFailure } from '../events';
import { useGetLivbleCheckoutTokenMutation, useOnboardLivbleUserMutation } from '../requests';
import { useBalanceCheck } from '../use-balance-check';
import { useOpenLivble } from './launch';
import { SsnChallengeSheet } from './SsnChallengeSheet';

const TRY_AGAIN = 'Please try again in a few minutes. If the problem persists, contact support.';
const SIGN_UP_FAILURE = { title: "We couldn't sign you up for Livble", body: TRY_AGAIN };
const failureOf = (error: unknown) => ({ title: 'We couldn’t open Livble', body: getErrorMessage(error, TRY_AGAIN) });

function ErrorMessage() {
  const { errorTitle, errorBody } = useSelector(selectMessage);
  if (!errorTitle) return null;
  return (
    <Box role="alert">
      <Strong.Xxs color="validation/foreground/content/error">{errorTitle}</Strong.Xxs>
      <Secondary.Sm>{errorBody}</Secondary.Sm>
    </Box>
  );
}

export function LivbleCheckoutButton({ amountCents }: { amountCents: number }) {
  const lease = useSelector(selectLease);
  const isOnboarded = useSelector(selectIsLivbleOnboarded);
  const [onboardLivbleUser] = useOnboardLivbleUserMutation();
  const [getLivbleCheckoutToken] = useGetLivbleCheckoutTokenMutation();
  const dispatch = useAppDispatch();
  const balance = useBalanceCheck('livble', amountCents);
  const openLivble = useOpenLivble();
  const { isRunning, run } = useTask();
  const sheet = useZelkSheet();

  async function proceedWithLivbleFlow() {
    if (!lease || amountCents <= 0) return;
    dispatch(clearAllMessages());
    recordLivble(isOnboarded ? 'existing_user_continue_started' : 'onboard_started', { unitId: lease.unitId });
    const start = isOnboarded ? getLivbleCheckoutToken : onboardLivbleUser;
    const { data, error } = await start({ ...lease, paymentAmountCents: amountCents });
    if (!data) {
      recordLivble('checkout_continue_error', { error: error?.message });
      reportFailure(error, 'startLivbleCheckout');
      const isServerError = (error as { status?: number } | undefined)?.status === 500;
      dispatch(showErrorMessage(!isOnboarded && isServerError ? SIGN_UP_FAILURE : failureOf(error)));
      return;
    }
    recordLivble(isOnboarded ? 'token_fetch_success' : 'onboard_success', { sessionId: data.livbleSessionId });
    sheet.close();
    await openLivble(data, amountCents);
  }

  async function open() {
    dispatch(clearAllMessages());
    if (await balance.mayContinue()) sheet.open();
  }

  return (
    <>
      <ConfirmButton
        content="Continue with Livble"
        isLoading={isRunning}
        error={balance.error}
        onPress={() => void run(open)}
      />
      <SsnChallengeSheet ref={sheet.ref} onPassed={proceedWithLivbleFlow} message={<ErrorMessage />} />
    </>
  );
}
