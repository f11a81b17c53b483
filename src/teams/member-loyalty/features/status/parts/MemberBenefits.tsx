import { useBenefitDetails } from '@app/shared/loyalty/use-record-sheet';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useTier } from '@core/features/loyalty/use-tier';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { getAddedBenefits } from '../rules';
import { useBenefitLevels } from '../use-benefit-levels';
import { StatusBenefitsGrid, StatusBenefitsList } from './StatusBenefitsList';

/** The benefits of the member's tier, then those that the next one adds. */
export function MemberBenefits() {
  const { ownTier } = useTier();
  const { loyaltyUser } = useLoyaltyUser();
  const query = useBenefitLevels();
  const { sheet, openBenefit } = useBenefitDetails();
  if (!ownTier) return null;

  const { benefits = [] } = ownTier;
  // Not the next level of the list, which may be one that nobody can earn.
  const nextTier = query.currentData?.find(({ statusName }) => statusName === loyaltyUser?.nextTierName);
  const added = nextTier ? getAddedBenefits(nextTier, ownTier) : [];
  return (
    <QueryView query={query} errorTitle="We couldn’t load your benefits" loading={<LoadingRowGroup count={3} />}>
      {() => (
        <>
          {benefits.length > 0 && (
            <Box gap="between-sm">
              <SectionHeading title="Your benefits" />
              <StatusBenefitsGrid benefits={benefits} onBenefitPress={openBenefit} />
            </Box>
          )}
          {added.length > 0 && (
            <Box gap="between-sm">
              <SectionHeading title={`Unlock with ${nextTier?.displayName}`} />
              <StatusBenefitsList benefits={added} onBenefitPress={openBenefit} />
            </Box>
          )}
          {sheet}
        </>
      )}
    </QueryView>
  );
}
