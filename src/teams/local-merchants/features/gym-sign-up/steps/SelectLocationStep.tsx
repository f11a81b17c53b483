import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { toSelectedMembership } from '@core/features/gym/order';
import { useGetMembershipPlansQuery } from '@core/features/gym/requests';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { getMerchantPosition } from '@core/features/merchants/rules';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { findMerchantClub, toSelectedLocation, useEffectiveCoordinates, useFitnessLocations } from '../../gym/clubs';
import { useEquinoxFlow } from '../../gym/flow/flow';
import { getStartDate, todayAtClub } from '../../gym/flow/sign-up-data';
import { selectSignUpMerchant } from '../../gym/flow/sign-up-origin';
import { NearestLocationCard, NearestLocationCardSkeleton } from '../parts/NearestLocationCard';
import { SelectedMembershipCard, SelectedMembershipCardSkeleton } from '../parts/SelectedMembershipCard';
import { CHECKING_ADVICE, findPlan, planIdOf, useMembershipLookUp } from '../use-join-gym';
import { StepPage } from './StepPage';

/** Starts with the club whose page led here, or else the nearest. The member's own choice is never replaced. */
function useSuggestedClub() {
  const { stepData, setSelectedLocation } = useEquinoxFlow();
  const merchant = useSelector(selectSignUpMerchant);
  const merchantPosition = merchant && getMerchantPosition(merchant);
  const location = useEffectiveLocation();
  // Until the position is known, the list is around New York.
  const isLocating = location.isLocating && !merchantPosition;
  const { effectiveCoords } = useEffectiveCoordinates();
  const clubs = useFitnessLocations(merchantPosition ?? effectiveCoords);
  const { nearestLocations, isLoadingLocations, isError, error, refetch } = clubs;
  const suggested = toSelectedLocation(findMerchantClub(nearestLocations, merchant) ?? nearestLocations[0]?.location);
  const name = suggested?.name.trim();
  const isNeeded = Boolean(name) && !isLocating && !stepData.selectedLocation?.id;
  const suggest = useEffectEvent(() => {
    if (suggested && name) setSelectedLocation({ ...suggested, name });
  });
  useEffect(() => {
    if (isNeeded) suggest();
  }, [isNeeded]);
  const isSuggesting = !stepData.selectedLocation && (isLocating || isLoadingLocations || isNeeded);
  return { isSuggesting, isError, error, refetch };
}

export function SelectLocationStep() {
  const { stepData, setSelectedMembership, goToNextStep } = useEquinoxFlow();
  const { openEditSheet } = useEquinoxSignUpState();
  const { selectedLocation, selectedMembership } = stepData;
  const today = useClock(() => todayAtClub(selectedLocation));
  const startDate = useClock(() => getStartDate(stepData));
  const lookUp = useMembershipLookUp();
  const { isSuggesting, isError, error, refetch } = useSuggestedClub();
  const plans = useGetMembershipPlansQuery(
    { facilityId: selectedLocation?.id ?? '', startDate },
    { skip: !selectedLocation },
  );

  const havePlansFailed = plans.isError && !plans.currentData;
  const plan = findPlan(plans.currentData, selectedMembership);
  const needsPlan = plan !== undefined && planIdOf(plan) !== selectedMembership?.id;
  const choosePlan = useEffectEvent(() => {
    if (plan) setSelectedMembership(toSelectedMembership(plan));
  });
  useEffect(() => {
    if (needsPlan) choosePlan();
  }, [needsPlan]);

  function renderMembershipContent() {
    if (!selectedLocation || plans.isLoading || (plans.isFetching && !plans.currentData)) {
      return <SelectedMembershipCardSkeleton />;
    }
    if (havePlansFailed) {
      return (
        <PressTarget role="button" onPress={() => void plans.refetch()}>
          <Body.Md>Failed to load memberships</Body.Md>
          <Secondary.Sm>Tap to retry</Secondary.Sm>
        </PressTarget>
      );
    }
    if (!plan) return null;
    // The price that was chosen may be another club's.
    const { name, description, pricePerMonth, commitment } = toSelectedMembership(plan);
    return (
      <SelectedMembershipCard
        title={name}
        description={description}
        price={pricePerMonth ? `$${pricePerMonth}` : '-'}
        commitment={commitment}
        onEdit={() => openEditSheet('membership')}
      />
    );
  }

  function renderClub() {
    const change = () => openEditSheet('club');
    if (selectedLocation) return <NearestLocationCard club={selectedLocation} onChange={change} />;
    if (isSuggesting) return <NearestLocationCardSkeleton />;
    if (isError) return <ErrorState title="We couldn’t load the clubs" onRetry={refetch} error={error} />;
    return (
      <EmptyState
        icon="map-pin-regular"
        title="No club selected"
        text="Pick the club where you’ll work out most."
        action={{ label: 'Choose a club', onPress: change }}
      />
    );
  }

  return (
    <StepPage
      heading="Choose your membership"
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          isLoading={isSuggesting || (plans.isFetching && !plans.currentData) || needsPlan}
          offReason={
            (!selectedLocation && 'Choose a club') ||
            (havePlansFailed && 'Try again to see the memberships') ||
            (!plan && 'This club has no memberships right now. Choose another club.')
          }
          onPress={goToNextStep}
        />
      }
    >
      <OpenAttemptNotice submission={lookUp} noun="membership" advice={CHECKING_ADVICE} />
      <Box gap="between-sm">
        <SectionHeading title="Club" />
        {renderClub()}
      </Box>
      {(selectedLocation || isSuggesting) && (
        <Box gap="between-sm">
          <SectionHeading title="Membership" />
          {renderMembershipContent()}
        </Box>
      )}
      <RowGroup title="Start date">
        <ItemRow
          icon="calendar-blank-regular"
          title={startDate === today ? 'Today' : formatCalendarDate(startDate, 'dddd, MMMM D')}
          note={startDate === today ? formatCalendarDate(startDate, 'dddd, MMMM D') : undefined}
          trailing={
            <ButtonLink
              content="Change"
              accessibilityLabel="Change start date"
              onPress={() => openEditSheet('startDate')}
            />
          }
        />
      </RowGroup>
    </StepPage>
  );
}
