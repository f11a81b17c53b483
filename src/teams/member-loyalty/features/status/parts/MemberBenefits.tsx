import { useBenefitDetails } from '@app/shared/loyalty/use-record-sheet';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useTier } from '@core/features/loyalty/use-tier';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { getAddedBenefits } from '../rules';
import { StatusBenefitsGrid, StatusBenefitsList } from './StatusBenefitsList';

/** The benefits of the member's tier, then those that the next one adds. */
export function MemberBenefits() {
  const { ownTier } = useTier();
  const { loyaltyUser } = useLoyaltyUser();
  // Not the next level of the list, which may be one that nobody can earn.
  const nextTier = useStatusLevels().find(({ statusName }) => statusName === loyaltyUser?.nextTierName);
  const { sheet, openBenefit } = useBenefitDetails();
  if (!ownTier) return null;

  const { benefits = [] } = ownTier;
  const added = nextTier ? getAddedBenefits(nextTier, ownTier) : [];
  return (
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
  );
}
