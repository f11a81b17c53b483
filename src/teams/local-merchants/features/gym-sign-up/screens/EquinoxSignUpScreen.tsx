import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { isBeingConfirmed } from '@core/features/gym/rules';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { BEING_CONFIRMED_COPY } from '@core/features/gym/texts';
import { EquinoxStep } from '@core/features/gym/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type ComponentType, useEffect } from 'react';
import { EquinoxFlowProvider } from '../../gym/flow/EquinoxFlowProvider';
import { FLOW_STEPS, useEquinoxFlow } from '../../gym/flow/flow';
import { setSignUpOrigin } from '../../gym/flow/sign-up-origin';
import { ReviewDetailsProvider } from '../review-details';
import { CheckoutSuccessStep } from '../steps/CheckoutSuccessStep';
import { ReviewAndSignUpStep } from '../steps/ReviewAndSignUpStep';
import { SelectBonusStep } from '../steps/SelectBonusStep';
import { SelectLocationStep } from '../steps/SelectLocationStep';
import { CHECKING_ADVICE, GYM_MEMBERSHIP, useMembershipLookUp } from '../use-join-gym';

const STEPS: Partial<Record<EquinoxStep, ComponentType>> = {
  SELECT_LOCATION: SelectLocationStep,
  SELECT_BONUS: SelectBonusStep,
  REVIEW_AND_SIGNUP: ReviewAndSignUpStep,
  CHECKOUT_SUCCESS: CheckoutSuccessStep,
};

/** There is nothing to join, and a second membership would be refused. */
function ExistingMembership({ isLinked }: { isLinked: boolean }) {
  const { memberDetails, openManageSheet, connectMembership, isConnecting } = useEquinoxSignUpState();
  const lookUp = useMembershipLookUp();
  const found = isBeingConfirmed(memberDetails)
    ? BEING_CONFIRMED_COPY
    : { title: 'We found your Equinox membership', subtitle: 'Connect it to get your Zelk benefits.' };
  return (
    <Page title="Join Equinox">
      <OpenAttemptNotice submission={lookUp} noun="membership" advice={CHECKING_ADVICE} />
      <EmptyState
        icon="barbell-regular"
        title={isLinked ? 'You’re already a member' : found.title}
        text={isLinked ? 'Your membership is connected to Zelk.' : found.subtitle}
        action={
          isLinked
            ? { label: 'Manage membership', onPress: openManageSheet }
            : { label: 'Connect membership', onPress: connectMembership, isLoading: isConnecting }
        }
      />
    </Page>
  );
}

/** A member of the gym would fill in the whole form, only to be refused. */
function UnknownMembership() {
  const { error, readAgain } = useEquinoxSignUpState();
  const lookUp = useMembershipLookUp();
  return (
    <Page title="Join Equinox">
      <OpenAttemptNotice submission={lookUp} noun="membership" advice={CHECKING_ADVICE} />
      <ErrorState title="We couldn’t check your Equinox membership" onRetry={readAgain} error={error} />
    </Page>
  );
}

function CurrentStep() {
  const { step, goToPreviousStep } = useEquinoxFlow();
  const { isSubmitting, openAttempts } = useSubmissionStatus(GYM_MEMBERSHIP);
  const { linkStatusVariant, isMemberDetailsSettled, hasFailed } = useEquinoxSignUpState();
  // Joining links the member too, and the steps that do it say how it went. Otherwise it happened elsewhere.
  const isJoining = isSubmitting || (step === EquinoxStep.REVIEW_AND_SIGNUP && openAttempts.length > 0);
  const isDone = step === EquinoxStep.CHECKOUT_SUCCESS;
  const hasMembership = linkStatusVariant !== 'signup' && !isJoining && !isDone;
  // The device's back button goes back a step, and leaves from the first and the last one.
  const canGoBack = step !== FLOW_STEPS[0] && !isDone && !hasMembership;
  useStepBack(canGoBack, () => {
    if (!isSubmitting) goToPreviousStep();
  });
  // A member would begin to join, and lose the form to what they already have.
  if (!isMemberDetailsSettled) {
    return (
      <Page title="Join Equinox">
        <LoadingRows />
      </Page>
    );
  }
  if (hasFailed && !isJoining && !isDone) return <UnknownMembership />;
  if (hasMembership) return <ExistingMembership isLinked={linkStatusVariant === 'linked'} />;
  const Step = STEPS[step] ?? SelectLocationStep;
  return <Step />;
}

export default function EquinoxSignUpScreen() {
  const dispatch = useAppDispatch();
  // The next sign-up may not come from a club's page.
  useEffect(() => () => void dispatch(setSignUpOrigin(undefined)), [dispatch]);
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <EquinoxFlowProvider>
        <ReviewDetailsProvider>
          <CurrentStep />
        </ReviewDetailsProvider>
      </EquinoxFlowProvider>
    </ThemeProvider>
  );
}
