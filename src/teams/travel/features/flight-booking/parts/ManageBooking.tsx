import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LinkRow, Rows } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { readAirportTime } from '@travel/dates';
import type { BookedFlight } from '@travel/flights/booking-requests';
import { FlightChangeStep, FlightChangeType } from '@travel/flights/change/enums';
import {
  formatFlightChangeRequest,
  getDatesFromBooking,
  getInitialFormValues,
  getPassengerCounts,
} from '@travel/flights/change/request';
import type { FlightChangeFormValues } from '@travel/flights/change/types';
import { formatIncludedServicesForBooking } from '@travel/flights/included-services';
import { getSliceDeparture } from '@travel/flights/itinerary';
import { FlightType } from '@travel/search/enums';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { FlightSearchForm } from '../../flight-search/parts/FlightSearchForm';
import { useCloseOnceCanceled } from '../../travel-checkout/parts/cancellation';
import { useFlightChangeSetup } from '../use-flight-change-setup';
import { Cancellation } from './Cancellation';

interface Props {
  booking: BookedFlight;
  onClose: () => void;
}

const TITLES: Record<FlightChangeStep, string> = {
  MODIFY_SELECTION: 'Manage booking',
  MODIFY_FORM: 'Change flight',
  CANCELLATION: 'Cancel flight',
};

/** Why a flight can't be changed here. Where the fare says nothing about changes, the airline answers the search. */
function getObstacle(booking: BookedFlight, type: FlightChangeType, now: number): string | undefined {
  if (!getInitialFormValues(type, booking.slices)) return 'Contact us to change this flight';
  const departure = getSliceDeparture(booking.slices?.[type === FlightChangeType.RETURN ? 1 : 0]);
  if (departure && departure.getTime() <= now) return 'Its departure time has passed';
  const isFixed = (booking.slices ?? []).some((_, index) => {
    const isChanged = type === FlightChangeType.BOTH || (type === FlightChangeType.DEPARTURE) === (index === 0);
    const { conditions } = formatIncludedServicesForBooking(booking, index === 0);
    return isChanged && conditions?.changeBeforeDeparture?.allowed === false;
  });
  return isFixed ? 'Your fare doesn’t allow changes' : undefined;
}

function Steps({ booking, onClose, setup }: Props & { setup: ReturnType<typeof useFlightChangeSetup> }) {
  const { navigateTo } = useZelkNavigation();
  const { step, changeType, selectFlightChangeType, startCancellation, onGoBack } = setup;
  const now = useTimestamp({ every: MINUTE_MS });
  useCloseOnceCanceled(booking, onClose);
  if (step === FlightChangeStep.CANCELLATION) {
    return <Cancellation booking={booking} onBack={onClose} onCanceled={onClose} />;
  }
  if (step === FlightChangeStep.MODIFY_FORM) {
    const initial = changeType && getInitialFormValues(changeType, booking.slices);
    if (!initial) return null;
    const { returnDate } = getDatesFromBooking(booking);
    const { arrivingAt, destination } = booking.slices?.[0]?.segments.at(-1) ?? {};
    const landingDay = arrivingAt && readAirportTime(arrivingAt, destination?.timeZone).format('YYYY-MM-DD');
    const isWholeRoundTrip = changeType === FlightChangeType.BOTH && initial.returnDate !== undefined;
    const search = (formData: FlightChangeFormValues) => {
      onClose();
      navigateTo('FlightChangeSearch', {
        changeType: changeType ?? FlightChangeType.BOTH,
        requestParams: formatFlightChangeRequest({ bookingId: booking.id, booking, formData, changeType }),
        origin: formData.from,
        destination: formData.to,
        departureDate: formData.departureDate,
        returnDate: isWholeRoundTrip ? formData.returnDate : undefined,
        ...getPassengerCounts(booking),
      });
    };
    return (
      <Box gap="between-md">
        <FlightSearchForm
          usecase="change"
          navigateTo={navigateTo}
          defaultTripType={isWholeRoundTrip ? FlightType.Round : FlightType.OneWay}
          defaultDepartureDate={initial.departureDate}
          defaultArrivalDate={initial.returnDate}
          defaultFromAirport={initial.from}
          defaultToAirport={initial.to}
          firstDay={changeType === FlightChangeType.RETURN ? landingDay : undefined}
          lastDay={changeType === FlightChangeType.DEPARTURE ? returnDate : undefined}
          onChange={search}
        />
        <ButtonLink content="Back" onPress={onGoBack} />
      </Box>
    );
  }

  const isRoundTrip = (booking.slices?.length ?? 0) > 1;
  const change = (type: FlightChangeType) => {
    const obstacle = getObstacle(booking, type, now);
    return { note: obstacle, isDisabled: obstacle !== undefined, onPress: () => selectFlightChangeType(type) };
  };
  return (
    <Rows>
      {isRoundTrip && (
        <LinkRow icon="airplane-takeoff-regular" title="Change departure" {...change(FlightChangeType.DEPARTURE)} />
      )}
      {isRoundTrip && (
        <LinkRow icon="airplane-landing-regular" title="Change return" {...change(FlightChangeType.RETURN)} />
      )}
      <LinkRow
        icon="swap-regular"
        title={isRoundTrip ? 'Change both flights' : 'Change flight'}
        {...change(FlightChangeType.BOTH)}
      />
      <LinkRow icon="x-circle-regular" title="Cancel flight" note="See your refund first" onPress={startCancellation} />
    </Rows>
  );
}

/** Changes or cancels a booked flight. It starts over each time it opens. */
export function ManageBookingSheet({ ref, booking }: { ref: Ref<Pick<SheetHandle, 'open'>>; booking: BookedFlight }) {
  const sheet = useRef<SheetHandle>(null);
  const setup = useFlightChangeSetup();
  useImperativeHandle(ref, () => ({
    open() {
      setup.onGoBack();
      sheet.current?.open();
    },
  }));
  const close = () => sheet.current?.close();
  const title = TITLES[setup.step];
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel={title}
      goBack={setup.step !== FlightChangeStep.MODIFY_SELECTION && setup.onGoBack}
    >
      <Box gap="between-md">
        <SheetCloseToolBar title={title} onClose={close} />
        <SpokenMessage text={title} />
        <Steps booking={booking} onClose={close} setup={setup} />
      </Box>
    </SheetPartial>
  );
}
