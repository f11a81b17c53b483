import type { OnboardingSteps } from '@core/features/onboarding/requests';
import { SegmentEventType } from '@core/services/analytics/session-analytics';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { type ReactNode, useEffect } from 'react';
import { KnotLinking } from '../../merchant-linking/ConnectToMerchantsBlock';
import { OnboardingTabEvents, trackOnboarding } from '../events';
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
      text="Pay for your home through Zelk and earn points on your biggest bill, every month."
      label="Go to Rent"
      screen="RentHome"
    />
  ),
  CARD_LINKING: <CardLinkingStep />,
  BENEFITS: (
    <StepAction
      actionType="BENEFITS"
      text="Earn extra at nearby restaurants, studios, and shops when you pay with a linked card."
      label="See what’s nearby"
      screen="NeighborhoodHome"
    />
  ),
  REWARDS: <RewardsStep />,
};

const ADD_HOME = (
  <StepAction
    actionType="PAY_RENT"
    text="Add the home you rent or own, then pay for it through Zelk and earn points every month."
    label="Find your address"
    screen="AddressLookup"
  />
);

function AllDone() {
  const goBack = useNavigationGoBack();
  return (
    <ModalContainer style={{ gap: 12, padding: 24 }}>
      <Heading.Md>You are all set</Heading.Md>
      <Secondary.Md>You’ve finished every step.</Secondary.Md>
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
      {steps.length > 0 && (
        <Box gap="between-sm">
          <ProgressBar
            progress={doneCount / steps.length}
            accessibilityLabel={`${doneCount} of ${steps.length} done`}
          />
          <Label.Sm color={SECONDARY_COLOR}>{`${doneCount} of ${steps.length} done`}</Label.Sm>
        </Box>
      )}
      <Box gap="between-md">
        {steps.map(({ actionType, status, needsHome }) => (
          <OnboardingItem
            // The next step opens by itself, also when the member comes back from the one before it.
            key={actionType === next ? `${actionType} next` : actionType}
            actionType={actionType}
            status={status}
            needsHome={needsHome}
            startsExpanded={actionType === next}
          >
            {needsHome ? ADD_HOME : CONTENT[actionType]}
          </OnboardingItem>
        ))}
      </Box>
      <KnotLinking />
      <CardOffer />
    </>
  );
}

const Loading = () => (
  <SkeletonContainer accessible role="progressbar" aria-label="Loading">
    <SkeletonInfoBlockContainer style={{ width: '100%' }}>
      {[0, 1, 2, 3].map((row) => (
        <Skeleton key={row} height={72} borderRadius={16} />
      ))}
    </SkeletonInfoBlockContainer>
  </SkeletonContainer>
);

/** The first things that the program is good for, for a member who has just come. */
export default function GettingStarted() {
  const { data, isLoading, isError, isFetching, error, refetch } = useOnboardingSteps();

  useEffect(() => {
    trackOnboarding(OnboardingTabEvents.ONBOARDING_TAB_VIEWED, undefined, SegmentEventType.VIEW);
  }, []);

  return (
    <Page
      testID="getting-started"
      heading="Getting started"
      description="A few quick steps to get the most out of Zelk."
    >
      {isLoading && <Loading />}
      {isError && !data && (
        <ErrorState
          title="We couldn’t load your checklist"
          onRetry={() => void refetch()}
          isRetrying={isFetching}
          error={error}
        />
      )}
      {data?.canShowPage && <Steps {...data} />}
      {data && !data.canShowPage && <AllDone />}
    </Page>
  );
}
