import { useTask } from '@app/shared/tasks/use-task';
import { useToast } from '@app/teams/local-merchants/features/car-service/context/toast';
import { ButtonIconWithLoader } from '@app/teams/local-merchants/features/car-service/parts/controls';
import {
  failedToCancelCarService,
  failedToRemoveCarService,
} from '@app/teams/local-merchants/features/ride-booking/notices';
import {
  useCancelLyftConciergeScheduledBookingsPublicMutation,
  useDeleteBlacklaneBookingPublicMutation,
  useDeleteLyftConciergeBookingsPublicMutation,
} from '@core/features/rides/requests';
import type { BookingHandle } from '@core/features/rides/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { getQueryError } from '@core/services/errors/readers';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { wait } from '@core/services/utilities/wait';
import { Button } from '@kit/controls/buttons/Button';
import type { ButtonColor } from '@kit/controls/buttons/vocabulary';
import type { ToastRequest } from '@kit/toasts/show-toast';

interface RideButtonProps {
  bookingHandle: BookingHandle;
  color?: ButtonColor;
  onDone?: () => void;
}

interface Action {
  name: 'cancellation' | 'removal';
  send: (handle: BookingHandle) => Promise<unknown>;
  /** How long the button stays busy after success: until the next look at the ride shows the outcome. */
  holdMs: number;
  notice: (reason: string) => ToastRequest;
}

function useRideAction({ bookingHandle, onDone }: RideButtonProps, { name, send, holdMs, notice }: Action) {
  const { showToast } = useToast();
  const { isRunning, run } = useTask();
  const { submit } = useSubmission({
    name: `ride-${name}:${bookingHandle.bookingId}`,
    send: () => send(bookingHandle),
    readAnswer: acceptAnyAnswer,
    describe: () => `Ride ${name}`,
    // To cancel twice changes nothing, and a booking that is gone was removed by an earlier request.
    resends: 1,
    readError: (error) => (isNotFound(error) ? 'accepted' : undefined),
  });

  async function act() {
    const outcome = await submit({ bookingId: bookingHandle.bookingId });
    if (outcome.kind === 'refused') showToast(notice(getQueryError(outcome.error, 'Please try again.').message));
    if (outcome.kind === 'accepted') {
      await wait(holdMs);
      onDone?.();
    }
  }

  return { isLoading: isRunning, press: () => void run(act) };
}

const CANCEL = { name: 'cancellation', holdMs: 5000, notice: failedToCancelCarService } as const;

function CancelButton({
  label,
  color = 'secondary',
  action,
}: {
  label: string;
  color?: ButtonColor;
  action: ReturnType<typeof useRideAction>;
}) {
  return (
    <Button
      content="Cancel"
      size="XS"
      treatment="solid"
      behavior="hug"
      color={color}
      accessibilityLabel={label}
      isLoading={action.isLoading}
      onPress={action.press}
    />
  );
}

export function RideshareCancelButton(props: RideButtonProps) {
  const [cancel] = useCancelLyftConciergeScheduledBookingsPublicMutation();
  const action = useRideAction(props, { ...CANCEL, send: (handle) => cancel(handle).unwrap() });
  return <CancelButton label="cancel ride" color={props.color} action={action} />;
}

/** The chauffeur partner has no cancellation of its own: its booking is deleted. */
export function ChauffeurCancelButton(props: RideButtonProps) {
  const [remove] = useDeleteBlacklaneBookingPublicMutation();
  const action = useRideAction(props, { ...CANCEL, send: (handle) => remove(handle).unwrap() });
  return <CancelButton label="cancel scheduled ride" color={props.color} action={action} />;
}

/** Takes a ride that is over off the screen. */
export function ClearButton({ color = 'secondary', ...props }: RideButtonProps) {
  const [remove] = useDeleteLyftConciergeBookingsPublicMutation();
  const { isLoading, press } = useRideAction(props, {
    name: 'removal',
    send: (handle) => remove(handle).unwrap(),
    holdMs: 500,
    notice: failedToRemoveCarService,
  });
  return (
    <ButtonIconWithLoader
      icon="x-bold"
      size="XS"
      treatment="solid"
      color={color}
      accessibilityLabel="clear booking"
      isLoading={isLoading}
      onPress={press}
    />
  );
}
