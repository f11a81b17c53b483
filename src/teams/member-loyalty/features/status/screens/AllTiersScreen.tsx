import { useTier } from '@core/features/loyalty/use-tier';
import { loadingStatusLevelSelector } from '@core/features/status-tracking/state';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import type { StatusLevelRecord } from '@core/services/content/records';
import { formatPoints } from '@core/services/format/amounts';
import { useLoyaltyUser } from '@core/services-query/loyalty/user';
import { Badge } from '@kit/controls/badges/Badge';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useSelector } from 'react-redux';
import { TierProgress } from '../parts/TierProgress';
import { formatWholeDollars } from '../texts';

/** Every tier with what it takes and what it gives. */
export default function AllTiersScreen() {
  const levels = useStatusLevels();
  const isLoading = useSelector(loadingStatusLevelSelector);
  const { currentTier } = useTier();
  const hasRecord = useLoyaltyUser().loyaltyUser !== undefined;
  return (
    <Page title="All tiers">
      {hasRecord && <TierProgress />}
      {isLoading ? (
        <LoadingRowGroup count={4} />
      ) : (
        levels.map((level) => (
          <LevelCard key={level.id} level={level} isCurrent={hasRecord && level.id === currentTier.id} />
        ))
      )}
    </Page>
  );
}

function describeThreshold({ statusThreshold, statusThresholdSpend }: StatusLevelRecord): string {
  if (statusThreshold === 0) return 'Free for every member';
  const points = `${formatPoints(statusThreshold)} points`;
  return statusThresholdSpend ? `${points} or ${formatWholeDollars(statusThresholdSpend)} card spend` : points;
}

function LevelCard({ level, isCurrent }: { level: StatusLevelRecord; isCurrent: boolean }) {
  return (
    <Card layout="dense">
      <Box gap="between-md">
        <Box flexDirection="row" alignItems="center" gap="between-md">
          <ZelkTiersBrick tier={level.order} width={36} height={36} />
          <Box flex={1}>
            <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-sm">
              <Heading.Sm>{level.displayName}</Heading.Sm>
              {isCurrent && <Badge content="Your tier" color="status" size="XS" shape="rounded" />}
            </Box>
            <Secondary.Xs>{describeThreshold(level)}</Secondary.Xs>
          </Box>
        </Box>
        {level.benefits.length > 0 && (
          <Box gap="between-2xs">
            {level.benefits.map(({ id, benefitName }) => (
              <Secondary.Md key={id}>{`• ${benefitName}`}</Secondary.Md>
            ))}
          </Box>
        )}
      </Box>
    </Card>
  );
}
