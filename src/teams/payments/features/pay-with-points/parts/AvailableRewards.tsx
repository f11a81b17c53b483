import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import { MIN_POINTS } from '@app/teams/payments/features/pay-with-points/rules';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useLimitToAvailablePoints } from '../use-housing-pay-with-points';
import { PayWithPointsBlock } from './PayWithPointsBlock';

interface Props extends ComponentProps<typeof PayWithPointsBlock> {
  style?: StyleProp<ViewStyle>;
  /** From the press on, the balance goes down because of this payment. */
  isPaying: boolean;
}

/** What the member has that can pay part of the rent. Too few points are nothing to speak of. */
export function AvailableRewards({ style, isPaying, ...points }: Props) {
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const hasFailed = !loyaltyUser && hasLoyaltyUserBasicError;
  // Beneath another payment the form holds that one's points, which its own review looks after.
  const isCovered = !useIsFocused();
  useLimitToAvailablePoints(isPaying || isCovered);
  if (!hasFailed && availablePoints < MIN_POINTS) return null;
  return (
    <Box gap="between-sm" style={style}>
      <Heading.Xxs color={SECONDARY_COLOR}>Available rewards</Heading.Xxs>
      {hasFailed ? (
        <RowGroup>
          <BalanceNotLoaded balance="points" title="Use points" onRetry={refetch} />
        </RowGroup>
      ) : (
        <PayWithPointsBlock {...points} />
      )}
    </Box>
  );
}
