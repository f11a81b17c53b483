import { useWaitingPoints } from '@core/features/awards/requests';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatPoints } from '@core/services/format/amounts';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Display, Label } from '@kit/typography/families';
import { ClosureStep } from '../parts/ClosureStep';

export default function ForfeitPoints() {
  const { loyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  const waiting = useWaitingPoints();
  return (
    <ClosureStep
      testID="forfeit-points"
      title="You’ll lose your points"
      text="Points can’t be redeemed or transferred once your account closes. Use them first on rent, flights, classes, or dining."
      next="ForfeitStatus"
    >
      {hasLoyaltyUserBasicError ? (
        <ErrorState title="We couldn’t load your points" onRetry={() => void refetch()} error={loyaltyUserError} />
      ) : (
        <Box gap="between-2xs">
          <Label.Md color={SECONDARY_COLOR}>Zelk Points</Label.Md>
          {loyaltyUser ? (
            <Display.Md tabular isHeading={false}>
              {formatNumber(loyaltyUser.availablePoints)}
            </Display.Md>
          ) : (
            <Skeleton width={180} height={54} />
          )}
          {waiting > 0 && (
            <Secondary.Sm>{`Plus ${formatPoints(waiting)} from your property that you haven’t deposited`}</Secondary.Sm>
          )}
        </Box>
      )}
    </ClosureStep>
  );
}
