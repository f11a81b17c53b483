import { EquinoxStep } from '@core/features/gym/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { usePreventRemove } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { EquinoxFlowProvider } from '../../gym/flow/EquinoxFlowProvider';
import { FLOW_STEPS, useEquinoxFlow } from '../../gym/flow/flow';
import { ReviewDetailsProvider } from '../review-details';
import { CheckoutSuccessStep } from '../steps/CheckoutSuccessStep';
import { ReviewAndSignUpStep } from '../steps/ReviewAndSignUpStep';
import { SelectBonusStep } from '../steps/SelectBonusStep';
import { SelectLocationStep } from '../steps/SelectLocationStep';

const STEPS: Partial<Record<EquinoxStep, ComponentType>> = {
  SELECT_LOCATION: SelectLocationStep,
  SELECT_BONUS: SelectBonusStep,
  REVIEW_AND_SIGNUP: ReviewAndSignUpStep,
  CHECKOUT_SUCCESS: CheckoutSuccessStep,
};

function CurrentStep() {
  const { step, goToPreviousStep } = useEquinoxFlow();
  // The device's back button goes back a step, and leaves from the first and the last one.
  const canGoBack = step !== FLOW_STEPS[0] && step !== EquinoxStep.CHECKOUT_SUCCESS;
  usePreventRemove(canGoBack, () => void goToPreviousStep());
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
