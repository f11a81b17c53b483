import { MAP_HEIGHT, MerchantMapViewLoader } from '@app/shared/maps/ride-maps';
import { OfferProvider } from '@app/teams/local-merchants/features/car-service/context/offer';
import { ToastProvider } from '@app/teams/local-merchants/features/car-service/context/toast';
import { RideWithoutForm } from '@app/teams/local-merchants/features/car-service/RideWithoutForm';
import type { CheckRideProps } from '@app/teams/local-merchants/features/car-service/types';
import { useDinersOffer } from '@app/teams/local-merchants/features/car-service/use-diners-offer';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { CardAddRide } from './CardAddRide';
import { NEIGHBORHOOD, NeighborhoodCarServiceProvider } from './context';

export interface NeighborhoodCarServiceProps extends CheckRideProps {
  merchantId: string;
  orderId?: string;
  orderDetails: { orderAmountCents: number };
}

/** Offers a ride home with a restaurant's check, in the neighborhood's own way. */
export function MemberNeighborhoodCarService({ merchantId, orderDetails, ...props }: NeighborhoodCarServiceProps) {
  const { isGuest } = props;
  const merchant = useGetMerchantQuery({ merchantId });
  const { rideShareOffer, isLoadingOffer, failedOffer } = useDinersOffer(merchantId, {
    isGuest,
    // This form books cars for right away alone.
    isUsable: ({ coversRidesNow }) => coversRidesNow,
  });
  if (merchant.isLoading || isLoadingOffer) return <MerchantMapViewLoader mapHeight={MAP_HEIGHT} />;
  // A car can't be sent to a restaurant whose place isn't known, nor be priced without its offer.
  if (merchant.data?.latitude === undefined || merchant.data.longitude === undefined || failedOffer)
    return <RideWithoutForm {...props} failed={failedOffer ?? merchant} />;
  return (
    <ThemeProvider colorOptions={NEIGHBORHOOD}>
      <ToastProvider>
        <OfferProvider offer={rideShareOffer?.offer ?? null}>
          <NeighborhoodCarServiceProvider merchant={merchant.data} isGuest={isGuest}>
            <CardAddRide
              {...props}
              merchantId={merchantId}
              orderAmountCents={orderDetails.orderAmountCents}
              rideshareOfferCode={rideShareOffer?.data.rideshareOfferCode}
            />
          </NeighborhoodCarServiceProvider>
        </OfferProvider>
      </ToastProvider>
    </ThemeProvider>
  );
}

export const GuestNeighborhoodCarService = (props: NeighborhoodCarServiceProps) => (
  <MemberNeighborhoodCarService {...props} isGuest />
);
