import { useGetHouseholdInformationByLeaseIdQuery } from '@core/features/lease-management/requests';
import type { HouseholdInformation } from '@core/features/lease-management/types';
import { getFormattedResidentNames } from '@core/features/leases/rules';
import type { ResidentUnit } from '@core/features/residence/types';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { InnerContainer } from './layout';

const Info = ({ label, value, mode }: { label: string; value: string } & Pick<TokenTextProps, 'mode'>) => (
  <Box accessible>
    <Body.Md mode={mode}>{value}</Body.Md>
    <Secondary.Sm>{label}</Secondary.Sm>
  </Box>
);

interface ContentProps {
  isCurrentLeaseInfoCard: boolean;
  data: HouseholdInformation;
  propertyUnitData?: ResidentUnit;
}

export function UnitOverviewCardContent({ isCurrentLeaseInfoCard, data, propertyUnitData }: ContentProps) {
  const { numberOfBedrooms: beds, numberOfBathrooms: baths, squareFeet, roommates } = data;
  const manager = isCurrentLeaseInfoCard ? propertyUnitData?.propertyManagerName : undefined;
  return (
    <InnerContainer>
      <Box flexDirection="row" flexWrap="wrap" columnGap="between-3xl">
        {beds === 0 && <Info label="Floor plan" value="Studio" />}
        {beds ? <Info label={beds > 1 ? 'Bedrooms' : 'Bedroom'} value={String(beds)} /> : null}
        {baths !== undefined && <Info label={baths > 1 ? 'Bathrooms' : 'Bathroom'} value={String(baths)} />}
        {squareFeet !== undefined && <Info label="Sq ft" value={formatNumber(squareFeet)} />}
      </Box>
      {roommates.length > 0 && <Info label="On the lease" value={getFormattedResidentNames(roommates)} />}
      {manager && <Info label="Property manager" value={manager} />}
    </InnerContainer>
  );
}

export function UnitOverviewCard({
  isCurrentLeaseInfoCard,
  leaseId,
}: {
  isCurrentLeaseInfoCard: boolean;
  leaseId?: string;
}) {
  const { unit, loading } = useCurrentUnit();
  const id = leaseId ?? unit?.leaseId ?? '';
  const { currentData, isLoading } = useGetHouseholdInformationByLeaseIdQuery(
    { leaseId: id },
    { skip: loading || !id },
  );
  const color = useZelkTheme().newTheme.color['element/background/container-lowest'];
  if (loading || isLoading) {
    return (
      <Box h={166.67}>
        <Skeleton width="100%" height={150} borderRadius={8} colors={[color, color]} duration={2000} />
      </Box>
    );
  }
  if (!unit?.inNetwork) return <Heading.Xs>Your lease is outside the Zelk network.</Heading.Xs>;
  return currentData ? (
    <UnitOverviewCardContent
      isCurrentLeaseInfoCard={isCurrentLeaseInfoCard}
      data={currentData}
      propertyUnitData={unit}
    />
  ) : null;
}
