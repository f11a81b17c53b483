import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { nameRideSubmission, useCheckRide } from '@core/features/rides/check-ride';
import type { Cents } from '@core/services/format/money';
import { lazyPart, untilLoaded } from '@core/services/navigation/lazy-screen';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { lazy, Suspense, useState } from 'react';

const loadDetails = untilLoaded(() => import('@app/teams/local-merchants/features/car-service/RideAfterMeal'));

const ZelkCarService = lazyPart(() => {
  // The receipt shows the ride, also if the connection goes down right after the payment.
  void loadDetails();
  return import('@app/teams/local-merchants/features/car-service/ZelkCarService');
});

interface Props {
  merchantId: string;
  orderId: string;
  orderAmountCents: Cents;
  isGuest?: boolean;
}

/** Offers a ride home with the check, and shows the one that was booked. */
export const RideHome = withWidgetBoundary(function RideHome({ isGuest, ...diningContext }: Props) {
  const { ride, setRide, removeRide } = useCheckRide(diningContext.orderId);
  return (
    <Suspense>
      <ZelkCarService
        diningContext={diningContext}
        isGuest={isGuest}
        ride={ride}
        onRideAdded={setRide}
        onRideRemoved={removeRide}
      />
    </Suspense>
  );
});

const RideDetails = lazy(loadDetails);

/** The ride that was booked with a check, once the check is paid. Also one that was changed but is still booked. */
export const RideAfterMeal = withWidgetBoundary(function RideAfterMeal({ orderId }: { orderId: string }) {
  const { ride, formerRides } = useCheckRide(orderId);
  const { openAttempts } = useSubmissionStatus(nameRideSubmission(orderId));
  // What became of it is said here, also that there is no ride.
  const [wasUnclear] = useState(openAttempts.length > 0);
  if (!ride && formerRides.length === 0 && !wasUnclear) return null;
  return (
    <Suspense>
      <RideDetails orderId={orderId} />
    </Suspense>
  );
});
