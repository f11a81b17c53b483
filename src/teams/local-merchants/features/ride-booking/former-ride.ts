import { useToast, withError } from '@app/teams/local-merchants/features/car-service/context/toast';
import { memberKey } from '@core/features/auth/member-keys';
import type { CheckRide } from '@core/features/rides/check-ride';
import { useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import type { BookingHandle } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { useZelkObject } from '@platform/key-value/zelk-storage';
import { useState } from 'react';

/** Cancels a ride that hasn't begun, and takes it off the member's lists. */
export function useRideRemoval(name: string) {
  const [remove] = useDeleteLyftConciergeBookingsPublicMutation();
  return useSubmission({
    name: `ride-removal:${name}`,
    send: (handle: BookingHandle) => remove(handle).unwrap(),
    readAnswer: acceptAnyAnswer,
    describe: () => 'Ride cancellation',
    // To cancel twice changes nothing.
    resends: 2,
  });
}

/**
 * Changing a ride books a new one first, so that the diner is never left without a car. The former one is kept on the
 * device until its cancellation is confirmed: two cars must not come.
 */
export function useFormerRide(orderId: string) {
  const [former, setFormer] = useZelkObject<CheckRide>(memberKey(`rides.replaced.${orderId}`));
  const { showToast } = useToast();
  const { submit, isSubmitting } = useRideRemoval(`former-${orderId}`);
  const [hasFailed, setHasFailed] = useState(false);

  async function cancelFormer(ride: CheckRide) {
    setFormer(ride);
    const outcome = await submit(ride.bookingHandle);
    if (outcome.kind === 'accepted') setFormer(undefined);
    setHasFailed(outcome.kind !== 'accepted');
    if (outcome.kind !== 'refused') return;
    const reason = getErrorMessage(outcome.error, 'Please cancel it below.');
    showToast(withError({ title: `Your earlier ride is still booked\n${reason}` }));
  }

  // While it is canceled for the first time there is nothing to tell.
  return { former: isSubmitting && !hasFailed ? undefined : former, cancelFormer, isCanceling: isSubmitting };
}
