import { getNextTier } from '@core/features/loyalty/next-tier';
import type { LoyaltyUser } from '@core/features/loyalty/types';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { describeDistance, describeSpendAlternative } from '../texts';

/** The way to the next tier in one row. Nothing at the highest tier. */
export function NextTierCard({ member, onPress }: { member: LoyaltyUser; onPress: () => void }) {
  const next = getNextTier(member);
  if (!next) return null;
  return (
    <RowGroup>
      <LinkRow
        leading={
          <Thumbnail variant="custom">
            <ZelkTiersBrick tier={member.nextTierId ?? 0} width={24} height={24} />
          </Thumbnail>
        }
        title={describeDistance(next)}
        note={describeSpendAlternative(next)}
        chin={
          <Box aria-hidden mt="between-md" mb="between-xs">
            <ProgressBar progress={(next.points ?? next.spend)?.progress ?? 0} accessibilityLabel={next.name} />
          </Box>
        }
        onPress={onPress}
      />
    </RowGroup>
  );
}
