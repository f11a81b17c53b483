import { ConfirmButton } from '@kit/screen/ReviewPage';
import { Secondary, Strong } from '@kit/screen/text';
import { useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectIsLivbleOnboarded, selectLease } from '../eligibility';
import { recordLivble, reportFailure } from '../events';
import { useGetLivbleCheckoutTokenMutation, useOnboardLivbleUserMutation } from '../requests';
import { useOpenLivble } from './launch';
import { SsnChallengeSheet } from './SsnChallengeSheet';

const SignUpFailure = () => (
  <View role="alert">
    <Strong.Xxs>We couldn't sign you up for Livble</Strong.Xxs>
    <Secondary.Sm>Please try again in a few minutes. If the problem persists, contact support.</Secondary.Sm>
  </View>
);

export function LivbleCheckoutButton({ amountCents }: { amountCents: number }) {
  const lease = useSelector(selectLease);
  const isOnboarded = useSelector(selectIsLivbleOnboarded);
  const [onboardLivbleUser] = useOnboardLivbleUserMutation();
  const [getLivbleCheckoutToken] = useGetLivbleCheckoutTokenMutation();
  const [hasSignUpFailed, setHasSignUpFailed] = useState(false);
  const openLivble = useOpenLivble();
  const sheet = useCoreSheet();

  async function proceedWithLivbleFlow() {
    if (!lease || amountCents <= 0) return;
    recordLivble(isOnboarded ? 'existing_user_continue_started' : 'onboard_started', { unitId: lease.unitId });
    const start = isOnboarded ? getLivbleCheckoutToken : onboardLivbleUser;
    const { data, error } = await start({ ...lease, paymentAmountCents: amountCents });
    setHasSignUpFailed(!isOnboarded && (error as { status?: number } | undefined)?.status === 500);
    if (!data) {
      recordLivble('checkout_continue_error', { error: error?.message });
      reportFailure(error, 'startLivbleCheckout');
      return;
    }
    recordLivble(isOnboarded ? 'token_fetch_success' : 'onboard_success', { sessionId: data.livbleSessionId });
    sheet.close();
    openLivble(data, amountCents);
  }

  return (
    <>
      <ConfirmButton content="Continue with Livble" onPress={sheet.open} />
      <SsnChallengeSheet
        ref={sheet.ref}
        onPassed={proceedWithLivbleFlow}
        message={hasSignUpFailed && <SignUpFailure />}
      />
    </>
  );
}
