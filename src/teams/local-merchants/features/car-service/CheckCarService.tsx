import { MAP_HEIGHT, MerchantMapView, MerchantMapViewLoader } from '@app/shared/maps/ride-maps';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import type { CheckRide } from '@core/features/rides/check-ride';
import { merchantToCarServiceConfig } from '@core/features/rides/merchant-config';
import { Button } from '@kit/controls/buttons/Button';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { useGatedCarServiceConfig, useTrackZelkCarServiceViewed } from './accessors';
import { useZelkCarServiceContext, ZelkCarServiceProvider } from './context/dining-check';
import { OfferProvider, useOffer } from './context/offer';
import { ToastProvider } from './context/toast';
import { ZelkCarServiceExperience } from './events';
import { FollowedRide } from './FollowedRide';
import { useRideSubmission } from './form/booking';
import { LyftRideSheet } from './form/LyftRideSheet';
import { RideAttemptNotice } from './form/RideAttemptNotice';
import { FormerRides, useRideReplacement } from './former-rides';
import { OfferDetails } from './parts/OfferDetails';
import { RideWithoutForm } from './RideWithoutForm';
import type { CheckRideProps, DiningContext } from './types';
import { useDinersOffer } from './use-diners-offer';

const SURFACE = 'diningCheckout';
const NEIGHBORHOOD = { context: 'neighborhood' } as const;

function RideCard({ isGuest, ride, onRideAdded, onRideRemoved }: CheckRideProps) {
  const { merchant, diningContext, rideShareOffer } = useZelkCarServiceContext();
  const { offer } = useOffer();
  const [isOpen, setIsOpen] = useState(false);
  /** As of when the form opened: a booking replaces the ride before the form has closed. */
  const [editedRide, setEditedRide] = useState<CheckRide>();
  /** The next passenger may be somebody else, and what wasn't booked is no part of a ride that is. */
  const [forms, setForms] = useState(0);
  const { orderId = '' } = diningContext;
  const keepRide = useRideReplacement(orderId, ride, onRideAdded);

  function open() {
    if (ride) setForms(forms + 1);
    setEditedRide(ride);
    setIsOpen(true);
  }
  function clear() {
    setForms(forms + 1);
    onRideRemoved();
  }
  const submission = useRideSubmission({ orderId, isGuest, ride, onBooked: keepRide });
  const config = useGatedCarServiceConfig(
    {
      ...merchantToCarServiceConfig({ merchant, direction: 'FROM_MERCHANT' }),
      ...(rideShareOffer && {
        hiddenFields: rideShareOffer.getHiddenFields(),
        defaultFormConfig: rideShareOffer.getDefaultFormConfig(),
      }),
    },
    SURFACE,
  );
  useTrackZelkCarServiceViewed({ experience: ZelkCarServiceExperience.DiningCheckout });
  const { origin } = config.defaultFormValues ?? {};

  return (
    <Box testID="ride-home" gap="between-sm">
      <SectionHeading title="Your ride" />
      {/* The form closes without a word, and the button that opened it is gone by then. */}
      <SpokenMessage id={ride?.bookingHandle.bookingId} text={ride ? 'Your ride is booked' : 'No ride is booked'} />
      <RideAttemptNotice submission={submission} ride={ride} />
      <FormerRides orderId={orderId} />
      {ride ? (
        <FollowedRide ride={ride} onCleared={clear} onEdit={open} />
      ) : (
        <Card layout="dense" shadowMode="xSmallBottom">
          <Box gap="between-md">
            {origin && <MerchantMapView type="Restaurant" label={origin.mainText} location={origin} />}
            <OfferDetails
              title={offer?.title ?? 'Get a ride'}
              subtitle={offer?.description ?? 'Your car comes once you’ve paid your check.'}
            />
            <Button content="Get a ride" color="secondary" behavior="fill" onPress={open} />
          </Box>
        </Card>
      )}
      <LyftRideSheet
        key={`${forms} ${editedRide?.bookingHandle.bookingId}`}
        isOpen={isOpen}
        ride={editedRide}
        isBooked={ride !== undefined && ride.bookingHandle.bookingId !== editedRide?.bookingHandle.bookingId}
        onClosed={() => setIsOpen(false)}
        config={config}
        isGuest={isGuest}
        onRideAdded={keepRide}
      />
    </Box>
  );
}

/** A ride from the restaurant, with what the restaurant adds to it. */
export function CheckCarService({ diningContext, ...props }: CheckRideProps & { diningContext: DiningContext }) {
  const { merchantId } = diningContext;
  const merchant = useGetMerchantQuery({ merchantId });
  const { rideShareOffer, isLoadingOffer, failedOffer } = useDinersOffer(merchantId, {
    isGuest: props.isGuest,
    // One that has not begun must not hold the ride to its hours, and the form books no chauffeurs.
    isUsable: ({ data, beginsAtMs }) => data.provider === 'lyft' && !beginsAtMs,
  });
  const { name, address = '', latitude, longitude } = merchant.data ?? {};
  const place = name !== undefined &&
    latitude !== undefined &&
    longitude !== undefined && { name, address, latitude, longitude };
  if (merchant.isLoading || isLoadingOffer) return <MerchantMapViewLoader mapHeight={MAP_HEIGHT} />;
  if (!place || failedOffer) {
    return <RideWithoutForm {...props} orderId={diningContext.orderId} failed={failedOffer ?? merchant} />;
  }
  return (
    <ThemeProvider colorOptions={NEIGHBORHOOD}>
      <ToastProvider>
        <ZelkCarServiceProvider merchant={place} diningContext={diningContext} rideShareOffer={rideShareOffer}>
          <OfferProvider offer={rideShareOffer?.offer ?? null}>
            <RideCard {...props} />
          </OfferProvider>
        </ZelkCarServiceProvider>
      </ToastProvider>
    </ThemeProvider>
  );
}
