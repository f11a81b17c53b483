import { useGetLyftBenefitQuery } from '@core/features/rides/link-requests';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useRideBenefitClaim } from './use-claim-benefit';

/** A gift from Lyft, which goes to the linked account. A member without one links it first. */
export function RideBenefit({ benefitType }: { benefitType: string }) {
  const { data: benefit } = useGetLyftBenefitQuery(benefitType);
  const { claim, isClaiming, refusal } = useRideBenefitClaim(benefitType, benefit?.title ?? '');
  if (benefit?.status !== 'AVAILABLE' && benefit?.status !== 'CLAIMED') return null;
  const { title, description, status } = benefit;

  return (
    <Box gap="between-xs">
      <RowGroup>
        <ItemRow
          icon="gift-regular"
          title={title}
          note={description}
          trailing={
            status === 'CLAIMED' ? (
              <Badge content="Claimed" size="small" />
            ) : (
              <Button
                content="Claim"
                accessibilityLabel={`Claim ${title}`}
                size="small"
                isLoading={isClaiming}
                onPress={claim}
              />
            )
          }
        />
      </RowGroup>
      {refusal && <ErrorText>{refusal}</ErrorText>}
    </Box>
  );
}
