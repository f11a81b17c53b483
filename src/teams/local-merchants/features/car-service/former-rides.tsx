import { type CheckRide, formerRidesKey, useCheckRide, useCheckRideStatus } from '@core/features/rides/check-ride';
import { nameWayTo } from '@core/features/rides/places';
import { useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import type { BookingHandle } from '@core/features/rides/types';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { submit } from '@core/services/submission/submission';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useState } from 'react';
import { withError } from './context/toast';

const nameOf = ({ bookingId }: BookingHandle) => `ride-removal:${bookingId}`;

/** Cancels a ride that hasn't begun, and takes it off the member's lists. */
export function useRemoveRide() {
  const [remove] = useDeleteLyftConciergeBookingsPublicMutation();
  return (bookingHandle: BookingHandle, onAccepted?: () => void) =>
    submit(
      {
        name: nameOf(bookingHandle),
        send: () => remove(bookingHandle).unwrap(),
        readAnswer: acceptAnyAnswer,
        describe: () => 'Ride cancellation',
        // To cancel twice changes nothing, and a ride that is gone was canceled by an earlier request.
        resends: 2,
        readError: (error) => (isNotFound(error) ? 'accepted' : undefined),
        onAccepted,
      },
      { bookingId: bookingHandle.bookingId },
    );
}

const readFormer = (orderId: string) => zelkStorage.getObject<CheckRide[]>(formerRidesKey(orderId)) ?? [];

// Read again at each change: another one may have added or removed a ride meanwhile.
const storeWithout = (orderId: string, { bookingHandle }: CheckRide, ...more: CheckRide[]) =>
  zelkStorage.setObject(formerRidesKey(orderId), [
    ...readFormer(orderId).filter((known) => known.bookingHandle.bookingId !== bookingHandle.bookingId),
    ...more,
  ]);

/** Cancels a ride that was changed for another one. */
function useCancelFormerRide(orderId: string) {
  const remove = useRemoveRide();
  return async (ride: CheckRide) => {
    storeWithout(orderId, ride, ride);
    // A ride that is still stored when the submission ends is shown as still booked.
    const outcome = await remove(ride.bookingHandle, () => storeWithout(orderId, ride));
    if (outcome.kind !== 'refused') return;
    const reason = getErrorMessage(outcome.error, 'Please cancel it below.');
    showToast(withError({ title: `Your earlier ride is still booked\n${reason}` }));
  };
}

/** Takes over a ride that was booked, in place of the former one if there was any. */
export function useRideReplacement(
  orderId: string,
  ride: CheckRide | undefined,
  onRideAdded: (next: CheckRide) => void,
) {
  const cancelFormer = useCancelFormerRide(orderId);
  return (next: CheckRide) => {
    onRideAdded(next);
    if (ride && ride.bookingHandle.bookingId !== next.bookingHandle.bookingId) void cancelFormer(ride);
  };
}

const POLLING = { pollingInterval: 10_000, skipPollingIfUnfocused: true } as const;

function FormerRide({ orderId, ride }: { orderId: string; ride: CheckRide }) {
  const cancel = useCancelFormerRide(orderId);
  const { isSubmitting } = useSubmissionStatus(nameOf(ride.bookingHandle));
  const [isShown, setIsShown] = useState(!isSubmitting);
  // While it is canceled for the first time there is nothing to tell.
  if (!isShown && !isSubmitting) setIsShown(true);
  const isOver = isLyftRideTerminal(useCheckRideStatus(ride.bookingHandle, POLLING));
  useEffect(() => {
    if (isOver) storeWithout(orderId, ride);
  }, [isOver]);
  if (!isShown || isOver) return null;
  return (
    <Box role="alert" gap="between-sm" p="padding-3xl" radius="radius-lg" bg="validation/background/warning-container">
      <Strong.Xxs>Your earlier ride is still booked</Strong.Xxs>
      <Secondary.Sm>
        Cancel the ride {nameWayTo(ride.rideDetails.destination.mainText)}, or two cars will come.
      </Secondary.Sm>
      <Button
        content="Cancel earlier ride"
        size="small"
        color="secondary"
        isLoading={isSubmitting}
        onPress={() => void cancel(ride)}
        style={{ alignSelf: 'flex-start' }}
      />
    </Box>
  );
}

/** Says which rides were changed for another one and couldn't be canceled. */
export const FormerRides = ({ orderId }: { orderId: string }) =>
  useCheckRide(orderId).formerRides.map((ride) => (
    <FormerRide key={ride.bookingHandle.bookingId} orderId={orderId} ride={ride} />
  ));
