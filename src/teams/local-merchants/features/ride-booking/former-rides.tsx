import { useToast, withError } from '@app/teams/local-merchants/features/car-service/context/toast';
import { memberKey } from '@core/features/auth/member-keys';
import type { CheckRide } from '@core/features/rides/check-ride';
import { useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import type { BookingHandle } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { submit } from '@core/services/submission/submission';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import { useState } from 'react';

const nameOf = ({ bookingId }: BookingHandle) => `ride-removal:${bookingId}`;

/** Cancels a ride that hasn't begun, and takes it off the member's lists. */
export function useRemoveRide() {
  const [remove] = useDeleteLyftConciergeBookingsPublicMutation();
  return (bookingHandle: BookingHandle) =>
    submit(
      {
        name: nameOf(bookingHandle),
        send: () => remove(bookingHandle).unwrap(),
        readAnswer: acceptAnyAnswer,
        describe: () => 'Ride cancellation',
        // To cancel twice changes nothing.
        resends: 2,
      },
      { bookingId: bookingHandle.bookingId },
    );
}

/**
 * Changing a ride books a new one first, so that the diner is never left without a car. The former ones stay on the
 * device until their cancellation is confirmed: two cars must not come.
 */
export function useFormerRides(orderId: string) {
  const key = memberKey(`rides.replaced.${orderId}`);
  const [formerRides = []] = useZelkObject<CheckRide[]>(key);
  const remove = useRemoveRide();
  const { showToast } = useToast();

  async function cancelFormer(ride: CheckRide) {
    const { bookingId } = ride.bookingHandle;
    // Another change may have added a ride meanwhile.
    const others = () =>
      (zelkStorage.getObject<CheckRide[]>(key) ?? []).filter((known) => known.bookingHandle.bookingId !== bookingId);
    zelkStorage.setObject(key, [...others(), ride]);
    const outcome = await remove(ride.bookingHandle);
    if (outcome.kind === 'accepted') zelkStorage.setObject(key, others());
    if (outcome.kind !== 'refused') return;
    const reason = getErrorMessage(outcome.error, 'Please cancel it below.');
    showToast(withError({ title: `Your earlier ride is still booked\n${reason}` }));
  }

  return { formerRides, cancelFormer };
}

/** Says that a ride which was changed for another one couldn't be canceled, until it is. */
export function FormerRide({ ride, onCancel }: { ride: CheckRide; onCancel: () => void }) {
  const { isSubmitting } = useSubmissionStatus(nameOf(ride.bookingHandle));
  const [isShown, setIsShown] = useState(!isSubmitting);
  // While it is canceled for the first time there is nothing to tell.
  if (!isShown && !isSubmitting) setIsShown(true);
  if (!isShown) return null;
  return (
    <Box role="alert" gap="between-sm" p="padding-3xl" radius="radius-lg" bg="validation/background/warning-container">
      <Strong.Xxs>Your earlier ride is still booked</Strong.Xxs>
      <Secondary.Sm>Cancel the ride to {ride.rideDetails.destination.mainText}, or two cars will come.</Secondary.Sm>
      <Button
        content="Cancel earlier ride"
        size="small"
        color="secondary"
        isLoading={isSubmitting}
        onPress={onCancel}
        style={{ alignSelf: 'flex-start' }}
      />
    </Box>
  );
}
