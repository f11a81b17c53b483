import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Amount } from '@kit/typography/Amount';
import { Label } from '@kit/typography/families';
import { type PointsWorth, usePointsWorth } from '../use-points-worth';
import { InverseCard } from './InverseCard';

/** Below this balance the card prices an example, which says more than a few cents would. */
const EXAMPLE_POINTS = 1000;

interface Props {
  points: number;
  pendingPoints: number;
  /** Of the credit toward the next housing payment, if that takes one. */
  creditName?: string;
  /** Only the home says whether there is such a credit. */
  isHomeAwaited: boolean;
}

/** The balance in dollars, compared across the ways to spend it. */
export function PointsWorthCard({ points, pendingPoints, creditName, isHomeAwaited }: Props) {
  const isExample = points < EXAMPLE_POINTS;
  const { uses, isLoading, refetch } = usePointsWorth(isExample ? EXAMPLE_POINTS : points, creditName);
  const subject = isExample
    ? `Every ${formatPoints(EXAMPLE_POINTS)} points you earn`
    : `Your ${formatPoints(points)} points`;
  return (
    <InverseCard testID="points-worth">
      {isHomeAwaited || isLoading ? (
        <Loading uses={creditName ? 3 : 2} />
      ) : (
        <Comparison subject={subject} uses={uses} onRetry={refetch} />
      )}
      {pendingPoints > 0 && (
        <Box alignSelf="flex-start">
          <Badge
            content={`${formatPoints(pendingPoints)} more on the way`}
            leftIcon="clock-regular"
            color="secondary"
            shape="rounded"
            size="small"
          />
        </Box>
      )}
    </InverseCard>
  );
}

/** As tall as the comparison: otherwise the links below would move from under the finger. */
const Loading = ({ uses }: { uses: number }) => (
  <LoadingState>
    <Skeleton width="60%" height={18} />
    <Skeleton width="50%" height={44} />
    <Skeleton height={uses * 42 - 12} />
  </LoadingState>
);

function Comparison({ subject, uses, onRetry }: { subject: string; uses: PointsWorth[]; onRetry: () => unknown }) {
  const [best] = uses;
  if (!best) {
    return (
      <Box role="alert" gap="between-md" alignItems="flex-start">
        <Secondary.Md>We couldn’t load what your points are worth.</Secondary.Md>
        <RetryButton size="small" onRetry={onRetry} />
      </Box>
    );
  }
  return (
    <>
      <Box gap="between-2xs">
        <Label.Md color={SECONDARY_COLOR}>{subject} are worth up to</Label.Md>
        <Amount>{toCurrencyString(best.dollars)}</Amount>
      </Box>
      <Box gap="between-md">
        {uses.map(({ label, dollars }) => (
          <Box key={label} gap="between-xs">
            <Box accessible flexDirection="row" flexWrap="wrap" justifyContent="space-between" gap="between-md">
              <Label.Sm color={SECONDARY_COLOR}>{label}</Label.Sm>
              <Label.Sm tabular>{toCurrencyString(dollars)}</Label.Sm>
            </Box>
            <Box aria-hidden>
              <ProgressBar progress={dollars / best.dollars} accessibilityLabel={label} />
            </Box>
          </Box>
        ))}
      </Box>
    </>
  );
}
