import { SegmentEventType } from '@core/services/analytics/session-analytics';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import type { OnboardingSteps } from '@core/services-query/onboarding';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { type ReactNode, useEffect } from 'react';
import { OnboardingTabEvents, trackOnboarding } from '../events';
import { KnotLinking } from '../merchants/ConnectToMerchantsBlock';
import { CardLinkingStep } from '../parts/CardLinkingStep';
import { CardOffer } from '../parts/CardOffer';
import { ModalContainer, SkeletonContainer, SkeletonInfoBlockContainer } from '../parts/containers';
import { OnboardingItem } from '../parts/OnboardingItem';
import { RewardsStep } from '../parts/RewardsStep';
import { StepAction } from '../parts/StepAction';
import { isStepDone, isSupportedStep, type OnboardingActionType } from '../steps';
import { useOnboardingSteps } from '../use-onboarding-steps';

const CONTENT: Record<OnboardingActionType, ReactNode> = {
  PAY_RENT: (
    <StepAction
      actionType="PAY_RENT"
      text="Pay it here as you always do, and it earns points: your largest bill, every month."
      label="Go to your rent"
      screen="RentHome"
    />
  ),
  CARD_LINKING: <CardLinkingStep />,
  BENEFITS: (
    <StepAction
      actionType="BENEFITS"
      text="Restaurants, classes and shops within a few minutes give you more when you pay with a linked card."
      label="See what is near"
      screen="NeighborhoodHome"
    />
  ),
  REWARDS: <RewardsStep />,
};

function AllDone() {
  const goBack = useNavigationGoBack();
  return (
    <ModalContainer style={{ gap: 12, padding: 24 }}>
      <Heading.Md>You are all set</Heading.Md>
      <Secondary.Md>There is nothing left to do here.</Secondary.Md>
      <Button content="Done" onPress={goBack} />
    </ModalContainer>
  );
}

function Steps({ actions = [] }: OnboardingSteps) {
  const steps = actions.filter(isSupportedStep);
  const doneCount = steps.filter(isStepDone).length;
  const next = steps.find((step) => !isStepDone(step))?.actionType;

  useEffect(() => {
    if (next) trackOnboarding(OnboardingTabEvents.ONBOARDING_ITEM_AUTO_EXPANDED, { actionType: next });
  }, [next]);

  return (
    <>
      <Box gap="between-sm">
        <ProgressBar progress={doneCount / steps.length} accessibilityLabel={`${doneCount} of ${steps.length} done`} />
        <Label.Sm color={SECONDARY_COLOR}>{`${doneCount} of ${steps.length} done`}</Label.Sm>
      </Box>
      <Box gap="between-md">
        {steps.map(({ actionType, status }) => (
          <OnboardingItem
            // The next step opens by itself, also when the member comes back from the one before it.
            key={actionType === next ? `${actionType} next` : actionType}
            actionType={actionType}
            status={status}
            startsExpanded={actionType === next}
          >
            {CONTENT[actionType]}
          </OnboardingItem>
        ))}
      </Box>
      <KnotLinking />
      <CardOffer />
    </>
  );
}

const Loading = () => (
  <SkeletonContainer role="progressbar" aria-label="Loading">
    <SkeletonInfoBlockContainer style={{ width: '100%' }}>
      {[0, 1, 2, 3].map((row) => (
        <Skeleton key={row} height={72} borderRadius={16} />
      ))}
    </SkeletonInfoBlockContainer>
  </SkeletonContainer>
);

/** The first things that the program is good for, for a member who has just come. */
export default function GettingStarted() {
  const { data, isLoading, isError, isFetching, refetch } = useOnboardingSteps();

  useEffect(() => {
    trackOnboarding(OnboardingTabEvents.ONBOARDING_TAB_VIEWED, undefined, SegmentEventType.VIEW);
  }, []);

  return (
    <Page testID="getting-started" heading="Getting started" description="A few steps, and Zelk works for you.">
      {isLoading && <Loading />}
      {isError && !data && (
        <ErrorState title="Your steps could not be read." onRetry={() => void refetch()} isRetrying={isFetching} />
      )}
      {data?.canShowPage && <Steps {...data} />}
      {data && !data.canShowPage && <AllDone />}
    </Page>
  );
}
