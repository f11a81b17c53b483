import { DEFAULT_COMMITMENT } from '@core/features/gym/constants';
import { getDisplayPlans, toSelectedMembership } from '@core/features/gym/order';
import { useGetMembershipPlansQuery } from '@core/features/gym/requests';
import type { MembershipPlan } from '@core/features/gym/types';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { skipToken } from '@reduxjs/toolkit/query';
import { useRef } from 'react';
import { getStartDate, useEquinoxSignUpData } from '../flow/sign-up-data';
import { MembershipCard } from '../parts/MembershipCard';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

export const DEFAULT_PRICE_LABEL = 'per month';

/** "$245.5": the partner writes its fees without padding. */
export const formatMonthlyFee = (fee?: number) => (fee ? `$${fee}` : '-');

/** Changes the plan of the sign-up. */
export function EditMembershipSheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { stepData, setSelectedMembership } = useEquinoxSignUpData();
  const { selectedLocation, selectedMembership } = stepData;
  const query = useGetMembershipPlansQuery(
    selectedLocation ? { facilityId: selectedLocation.id, startDate: getStartDate(stepData) } : skipToken,
  );
  const plans = getDisplayPlans(query.currentData);

  function select(plan: MembershipPlan) {
    setSelectedMembership(toSelectedMembership(plan));
    sheet.current?.close();
  }

  function renderPlans() {
    if (query.isFetching && !query.currentData) {
      return (
        <LoadingState label="Loading memberships">
          <Skeleton height={132} borderRadius={16} />
          <Skeleton height={132} borderRadius={16} />
        </LoadingState>
      );
    }
    if (query.isError && !query.currentData)
      return <ErrorState title="We couldn’t load memberships" onRetry={query.refetch} error={query.error} />;
    if (plans.length === 0) return <EmptyState icon="barbell-regular" title="This club has no memberships right now" />;
    return plans.map((plan) => (
      <MembershipCard
        key={plan.id ?? plan.name}
        title={plan.name}
        description={plan.planDescription}
        price={formatMonthlyFee(plan.planProperties.firstMonth.monthlyFee)}
        priceLabel={DEFAULT_PRICE_LABEL}
        commitment={DEFAULT_COMMITMENT}
        isSelected={(plan.id ?? plan.name) === selectedMembership?.id}
        onSelect={() => select(plan)}
      />
    ));
  }

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel="Choose a membership" onClosed={onClosed}>
      <Box gap="between-lg">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-2xs">
          <Heading.Md>Choose a membership</Heading.Md>
          <Secondary.Md>{selectedLocation?.name}</Secondary.Md>
        </Box>
        <Box gap="between-md">{renderPlans()}</Box>
      </Box>
    </SheetPartial>
  );
}
