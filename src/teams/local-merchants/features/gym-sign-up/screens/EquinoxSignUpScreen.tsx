import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { type EquinoxLinkStatusVariant, EquinoxStep } from '@core/features/gym/types';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { usePreventRemove } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { EquinoxFlowProvider } from '../../gym/flow/EquinoxFlowProvider';
import { FLOW_STEPS, useEquinoxFlow } from '../../gym/flow/flow';
import { ReviewDetailsProvider } from '../review-details';
import { CheckoutSuccessStep } from '../steps/CheckoutSuccessStep';
import { ReviewAndSignUpStep } from '../steps/ReviewAndSignUpStep';
import { SelectBonusStep } from '../steps/SelectBonusStep';
import { SelectLocationStep } from '../steps/SelectLocationStep';
import { GYM_MEMBERSHIP } from '../use-join-gym';

const STEPS: Partial<Record<EquinoxStep, ComponentType>> = {
  SELECT_LOCATION: SelectLocationStep,
  SELECT_BONUS: SelectBonusStep,
  REVIEW_AND_SIGNUP: ReviewAndSignUpStep,
  CHECKOUT_SUCCESS: CheckoutSuccessStep,
};

/** For a member who comes by an old link: there is nothing to join, and a second membership would be refused. */
function ExistingMembership({ isLinked }: { isLinked: boolean }) {
  const { openManageSheet, connectMembership } = useEquinoxSignUpState();
  return (
    <Page title="Join Equinox">
      <EmptyState
        icon="barbell-regular"
        title={isLinked ? 'You’re already a member' : 'We found your Equinox membership'}
        text={isLinked ? 'Your membership is connected to Zelk.' : 'Connect it to get your Zelk benefits.'}
        action={
          isLinked
            ? { label: 'Manage membership', onPress: openManageSheet }
            : { label: 'Connect membership', onPress: connectMembership }
        }
      />
    </Page>
  );
}

function CurrentStep() {
  const { step, goToPreviousStep } = useEquinoxFlow();
  const { isSubmitting } = useSubmissionStatus(GYM_MEMBERSHIP);
  const { isMemberDetailsSettled, linkStatusVariant } = useEquinoxSignUpState();
  // Only what was true at the start counts: joining changes it while the last steps are on screen.
  const [initialVariant, setInitialVariant] = useState<EquinoxLinkStatusVariant>();
  if (isMemberDetailsSettled && !initialVariant) setInitialVariant(linkStatusVariant);
  // The device's back button goes back a step, and leaves from the first and the last one.
  const canGoBack = step !== FLOW_STEPS[0] && step !== EquinoxStep.CHECKOUT_SUCCESS;
  usePreventRemove(canGoBack, () => {
    if (!isSubmitting) goToPreviousStep();
  });
  if (initialVariant && initialVariant !== 'signup') {
    // A membership that is connected from here is linked from then on.
    return <ExistingMembership isLinked={linkStatusVariant === 'linked'} />;
  }
  const Step = STEPS[step] ?? SelectLocationStep;
  return <Step />;
}

export default function EquinoxSignUpScreen() {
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
