import { useTask } from '@app/shared/tasks/use-task';
import { useAppDispatch } from '@core/features/store/hooks';
import { isNotFound } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Icon } from '@kit/icons/Icon';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { TravelApiPattern } from '@travel/errors/codes';
import { useTravelError } from '@travel/errors/use-travel-error';
import { TravelTrackingEvents } from '@travel/events';
import { useRemoveImportedFlightMutation } from '@travel/flights/booking-requests';
import { flightImportStrings } from '@travel/texts/flights';
import { reloadTrips } from '@travel/trips/requests';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';

interface Props {
  bookingId: string;
  source?: 'flight-booking-screen' | (string & {});
}

const isOnBooking = (source: Props['source']) => source === 'flight-booking-screen';

interface ContentProps extends Props {
  onRemoved: () => void;
  onClose: () => void;
}

function RemovalContent({ bookingId, source, onRemoved, onClose }: ContentProps) {
  const { handleError } = useErrorHandler();
  const { getTravelError } = useTravelError({ apiPattern: TravelApiPattern.BOOKING_IMPORT });
  const [remove] = useRemoveImportedFlightMutation();
  const dispatch = useAppDispatch();
  const removal = useTask();
  const [state, setState] = useState<'SUCCESS' | 'ERROR'>();
  const [errorText, setErrorText] = useState<string>();

  async function confirm() {
    const { error: failure } = await remove({ bookingId });
    // It's gone already when the answer to an earlier try was lost.
    const error = isNotFound(failure) ? undefined : failure;
    // The page closes over a trip without it.
    if (!error) await dispatch(reloadTrips());
    setState(error ? 'ERROR' : 'SUCCESS');
    if (!error) return onRemoved();
    setErrorText(getTravelError({ err: error }).body);
    handleError({
      error,
      trackingCode: TravelTrackingEvents.FLIGHT_IMPORT_DELETE_ERROR,
      additionalMetadata: { bookingId },
      shouldShowToast: false,
    });
  }

  if (state === 'SUCCESS') {
    return (
      <Box gap="between-lg">
        <Box role="status" flexDirection="row" alignItems="center" gap="between-sm">
          <Icon token="check-circle-fill" size="content-md" color="validation/foreground/content/success" />
          <Heading.Sm style={{ flexShrink: 1 }}>{flightImportStrings.FLIGHT_REMOVED_TITLE}</Heading.Sm>
        </Box>
        <Body.Md>{flightImportStrings.FLIGHT_REMOVED_DESCRIPTION}</Body.Md>
        <Button
          content={isOnBooking(source) ? flightImportStrings.GO_BACK_TO_TRIP : flightImportStrings.DONE}
          size="small"
          behavior="fill"
          onPress={onClose}
        />
      </Box>
    );
  }
  return (
    <Box gap="between-lg">
      <Body.Md>{flightImportStrings.REMOVE_FLIGHT_CONFIRMATION}</Body.Md>
      {state === 'ERROR' && errorText && (
        <Body.Sm role="alert" color="validation/foreground/content/error">
          {errorText}
        </Body.Sm>
      )}
      <ButtonRow>
        <Button
          content={flightImportStrings.CANCEL}
          color="secondary"
          size="small"
          behavior="fill"
          isDisabled={removal.isRunning}
          onPress={onClose}
        />
        <Button
          content={flightImportStrings.REMOVE_FLIGHT}
          size="small"
          behavior="fill"
          isLoading={removal.isRunning}
          onPress={() => void removal.run(confirm)}
        />
      </ButtonRow>
    </Box>
  );
}

/** Takes a flight that was booked elsewhere off the member's trips. */
export function RemoveImportedFlightSheet({ ref, ...props }: Props & { ref: Ref<SheetHandle> }) {
  const sheet = useRef<SheetHandle>(null);
  const isRemoved = useRef(false);
  const goBack = useNavigationGoBack();
  useImperativeHandle(ref, () => sheet.current as SheetHandle);
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="Remove flight"
      // However it is closed: the flight's own page has nothing to show anymore.
      onClosed={() => isRemoved.current && isOnBooking(props.source) && goBack()}
    >
      <RemovalContent
        {...props}
        onRemoved={() => {
          isRemoved.current = true;
        }}
        onClose={() => sheet.current?.close()}
      />
    </SheetPartial>
  );
}
