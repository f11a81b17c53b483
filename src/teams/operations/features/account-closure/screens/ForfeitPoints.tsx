import { formatNumber } from '@core/services/format/shared-formatters';
import { useLoyaltyUser } from '@core/services-query/loyalty/user';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Display, Label } from '@kit/typography/families';
import { ClosureStep } from '../parts/ClosureStep';

export default function ForfeitPoints() {
  const { loyaltyUser, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  return (
    <ClosureStep
      testID="forfeit-points"
      title="Your points are lost"
      text="They can’t be paid out or moved afterwards. Use them first: they pay rent, flights, classes and dinners."
      next="ForfeitStatus"
    >
      {hasLoyaltyUserBasicError ? (
        <ErrorState title="Your points could not be read." onRetry={() => void refetch()} />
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
        </Box>
      )}
    </ClosureStep>
  );
}
