import { MAP_HEIGHT, MerchantMapViewLoader } from '@app/shared/maps/ride-maps';
import { OfferProvider } from '@app/teams/local-merchants/features/car-service/context/offer';
import { ToastProvider } from '@app/teams/local-merchants/features/car-service/context/toast';
import { RideWithoutForm } from '@app/teams/local-merchants/features/car-service/RideWithoutForm';
import type { CheckRideProps } from '@app/teams/local-merchants/features/car-service/types';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import { useAuthAwareRideShareOffer } from '@core/features/rides/fares';
import { RideShareOfferData } from '@core/features/rides/offer-data';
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
  const { data, isLoading, error } = useAuthAwareRideShareOffer({ merchantId }, { isAuthenticated: !isGuest });
  // An offer that failed is asked for again while the member fills in the form.
  if (merchant.isLoading || (isLoading && !error)) return <MerchantMapViewLoader mapHeight={MAP_HEIGHT} />;
  if (!merchant.data) return <RideWithoutForm {...props} restaurant={merchant} />;

  // This form books cars for right away alone.
  const offerData = data ? new RideShareOfferData(data) : undefined;
  const offer = offerData?.coversRidesNow ? offerData.offer : null;
  return (
    <ThemeProvider colorOptions={NEIGHBORHOOD}>
      <ToastProvider>
        <OfferProvider offer={offer}>
          <NeighborhoodCarServiceProvider merchant={merchant.data} isGuest={isGuest}>
            <CardAddRide
              {...props}
              merchantId={merchantId}
              orderAmountCents={orderDetails.orderAmountCents}
              rideshareOfferCode={offer ? data?.rideshareOfferCode : undefined}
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
