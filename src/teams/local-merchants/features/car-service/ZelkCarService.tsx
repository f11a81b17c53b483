import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useFeatureFlag } from '@core/features/flags/flag-client';
import { useRestoredRide } from '@core/features/rides/check-ride';
import { ZERO_CENTS } from '@core/services/format/money';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { GuestNeighborhoodCarService, MemberNeighborhoodCarService } from '../ride-booking/entries';
import { CheckCarService } from './CheckCarService';
import type { CheckRideProps, DiningContext } from './types';
import { useCampaignContext } from './use-campaign-context';

export const ZELK_CAR_SERVICE_MOBILE_CHECKOUT_FEATURE_FLAG =
  'local-merchants.feature.zelk-car-service-for-mobile-checkout';

interface Props extends CheckRideProps {
  diningContext: DiningContext;
}

/** Offers a ride with a restaurant's check. The flag chooses the block, restaurant by restaurant. */
export function ZelkCarService({ diningContext, ...props }: Props) {
  const { merchantId, orderId, orderAmountCents = ZERO_CENTS } = diningContext;
  const { ready, enabled } = useFeatureFlag(ZELK_CAR_SERVICE_MOBILE_CHECKOUT_FEATURE_FLAG, {
    properties: { merchantId },
  });
  useCampaignContext();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // The same check can be open above this one, where its number pays for it and for a ride of its own.
  const isInFront = useIsFocused();
  useRestoredRide(orderId ?? '', { isMember: isAuthenticated && !props.isGuest && isInFront });
  // Each update of the flags asks again. A diner who is filling in the form must not lose it meanwhile.
  const [isCurrentBlock, setIsCurrentBlock] = useState<boolean>();
  if (ready && isCurrentBlock === undefined) setIsCurrentBlock(enabled);

  if (isCurrentBlock === undefined) return null;
  if (isCurrentBlock) return <CheckCarService diningContext={diningContext} {...props} />;
  const Block = props.isGuest ? GuestNeighborhoodCarService : MemberNeighborhoodCarService;
  return <Block {...props} merchantId={merchantId} orderId={orderId} orderDetails={{ orderAmountCents }} />;
}

export default ZelkCarService;
