import { useSpaCatalog } from '@core/features/spa/use-spa';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { useEquinoxInitialLocation } from '../../gym/clubs';
import { EquinoxFlowProvider } from '../../gym/flow/EquinoxFlowProvider';
import { SPA_FLOW_STEPS, SpaFlowProvider, type SpaStep, useSpaFlow } from '../flow';
import { AddServiceStep } from '../steps/AddServiceStep';
import { CheckoutSuccessStep } from '../steps/CheckoutSuccessStep';
import { ReviewAndSignUpStep } from '../steps/ReviewAndSignUpStep';
import { SelectLocationStep } from '../steps/SelectLocationStep';
import { SelectSpaDayStep } from '../steps/SelectSpaDayStep';
import { SPA_APPOINTMENT } from '../use-book-treatment';

const STEPS: Record<SpaStep, ComponentType> = {
  SELECT_LOCATION: SelectLocationStep,
  ADD_SERVICE: AddServiceStep,
  SELECT_SPA_DAY: SelectSpaDayStep,
  REVIEW_AND_SIGNUP: ReviewAndSignUpStep,
  CHECKOUT_SUCCESS: CheckoutSuccessStep,
};

function CurrentStep() {
  const { step, stepData, goToPreviousStep } = useSpaFlow();
  const { isSubmitting } = useSubmissionStatus(SPA_APPOINTMENT);
  // The device's back button goes back a step, and leaves from the first and the last one.
  const canGoBack = step !== SPA_FLOW_STEPS[0] && step !== 'CHECKOUT_SUCCESS';
  useStepBack(canGoBack, () => {
    if (!isSubmitting) goToPreviousStep();
  });
  // Keeps the club's treatments in the cache while the member moves between the steps.
  useSpaCatalog(stepData.selectedLocation?.zelkLocationId);
  const Step = STEPS[step];
  return <Step />;
}

/** Opened for a club with a spa, the booking starts with its treatments. */
function StartAtClub({ zelkLocationId }: { zelkLocationId: string }) {
  const { stepData, setSelectedLocation, goToStep } = useSpaFlow();
  const { initialLocation, hasSpa, isLoading } = useEquinoxInitialLocation(zelkLocationId);
  const [isStarted, setIsStarted] = useState(false);
  const start = useEffectEvent(() => {
    if (initialLocation && hasSpa && !stepData.selectedLocation) {
      setSelectedLocation(initialLocation);
      goToStep('ADD_SERVICE');
    }
    setIsStarted(true);
  });
  useEffect(() => {
    if (!isLoading) start();
  }, [isLoading]);
  return isStarted ? <CurrentStep /> : <ScreenLoading />;
}

export default function SpaBookingScreen({ route }: ScreenProps<'EquinoxSpaBookingScreen'>) {
  const zelkLocationId = route.params?.zelkLocationId;
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <EquinoxFlowProvider mountManageSheet={false}>
        <SpaFlowProvider>
          {zelkLocationId ? <StartAtClub zelkLocationId={zelkLocationId} /> : <CurrentStep />}
        </SpaFlowProvider>
      </EquinoxFlowProvider>
    </ThemeProvider>
  );
}
