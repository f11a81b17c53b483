import { useTask } from '@app/shared/tasks/use-task';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { type FlightImportRoute, useLazyGetFlightLookupQuery } from '@travel/itinerary/flight-lookup';
import { FLIGHT_IMPORT_DATE_FORMAT, parseFlightNumber } from '@travel/itinerary/flight-number';
import { flightImportStrings } from '@travel/texts/flights';
import { tripPlannerStrings } from '@travel/texts/trips';
import { reloadTrips } from '@travel/trips/requests';
import type { Trip } from '@travel/trips/types';
import { type RefObject, useRef, useState } from 'react';
import { useFlightImportConfig, useImportFlightMutation } from '../requests';
import { ImportDateSelectorView, SelectRouteView } from './flight-import-steps';
import { FanWrapper, ImageFan } from './ImageFan';
import { StackedIconButton } from './StackedIconButton';

type Step = 'number' | 'date' | 'route';

/** The chosen day is midnight in UTC. */
const formatDay = (date: Date, pattern: string) => formatDate(parseInTimezone(date, 'UTC'), pattern);

interface SheetProps {
  sheet: RefObject<SheetHandle | null>;
  trip: Trip;
  onClosed: () => void;
}

/** Finds a flight by its number and its day, and adds it to the trip. */
function FlightImportSheet({ sheet, trip, onClosed }: SheetProps) {
  const [step, setStep] = useState<Step>('number');
  const [number, setNumber] = useState('');
  const [problem, setProblem] = useState<string>();
  const [found, setFound] = useState<{ departureDate: string; routes: FlightImportRoute[] }>();
  const [lookUp, { isFetching }] = useLazyGetFlightLookupQuery();
  const [importFlight] = useImportFlightMutation();
  const dispatch = useAppDispatch();
  const { isRunning: isImporting, run } = useTask();
  const { handleError } = useErrorHandler();
  const images = (useFlightImportConfig().flightImportConfig?.flightImages ?? []).flatMap(({ url }) => url ?? []);
  const flight = parseFlightNumber(number);
  const flightText = flight ? `${flight.airline} ${flight.flightNumber}` : number;
  const close = () => sheet.current?.close();

  function show(next: Step) {
    setStep(next);
    setProblem(undefined);
  }

  function confirmNumber() {
    if (flight) show('date');
    else setProblem(flightImportStrings.NUMBER_INVALID);
  }

  async function selectDate(date: Date) {
    if (!flight || isFetching) return;
    setProblem(undefined);
    const departureDate = formatDay(date, FLIGHT_IMPORT_DATE_FORMAT);
    const { data, error } = await lookUp({ ...flight, departureDate }, true);
    if (error || !data) return setProblem(getErrorMessage(error, flightImportStrings.LOOKUP_FAILED));
    if (data.flights.length === 0) {
      return setProblem(flightImportStrings.NOT_FOUND(flightText, formatDay(date, 'ddd, MMM D')));
    }
    // The trip takes a flight by its airports.
    const routes = data.flights.filter(({ origin, destination }) => origin && destination);
    if (routes.length === 0) return setProblem(flightImportStrings.LOOKUP_FAILED);
    setFound({ departureDate, routes });
    show('route');
  }

  async function selectRoute({ origin = '', destination = '' }: FlightImportRoute) {
    if (!flight || !found) return;
    setProblem(undefined);
    const { departureDate } = found;
    const { error } = await importFlight({ tripId: trip.id, ...flight, departureDate, origin, destination });
    if (error) {
      const [trackingCode, trackingScreen] = [TravelTrackingEvents.TRIP_ERROR, TravelTrackingScreens.TRIP];
      const errorMessage = getErrorMessage(error, flightImportStrings.IMPORT_FAILED);
      setProblem(errorMessage);
      return handleError({ error, errorMessage, trackingCode, trackingScreen });
    }
    // The sheet closes over an itinerary that lists it.
    await dispatch(reloadTrips());
    showToast({ type: 'positive', animationType: 'TOP', title: flightImportStrings.FLIGHT_ADDED });
    close();
  }

  // An answer must not arrive for a flight that the member has changed in the meantime.
  const canGoBack = step !== 'number' && !isFetching && !isImporting;
  const goBack = () => show(step === 'route' ? 'date' : 'number');
  const { NUMBER_TITLE, DATE_TITLE, ROUTE_TITLE, ROUTES_TITLE } = flightImportStrings;
  const titles = {
    number: NUMBER_TITLE,
    date: DATE_TITLE,
    route: found?.routes.length === 1 ? ROUTE_TITLE : ROUTES_TITLE,
  };
  return (
    <SheetPartial
      ref={sheet}
      index={0}
      accessibilityLabel={titles[step]}
      goBack={canGoBack && goBack}
      toolbar={{
        hasBorder: false,
        actionLeft: canGoBack && (
          <ButtonIcon icon="arrow-left-regular" color="secondary" accessibilityLabel="Previous step" onPress={goBack} />
        ),
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={close} />,
      }}
      onClosed={onClosed}
    >
      {step === 'number' && (
        <Box gap="between-lg">
          {images.length > 0 && (
            <FanWrapper shadowMode="none">
              <ImageFan images={images} />
            </FanWrapper>
          )}
          <Box gap="between-2xs">
            <Heading.Md>{NUMBER_TITLE}</Heading.Md>
            <Secondary.Md>{flightImportStrings.NUMBER_DESCRIPTION}</Secondary.Md>
          </Box>
          <TextEntry
            label="Flight number"
            placeholder="UA 1234"
            autoCapitalize="characters"
            value={number}
            onChangeText={(text) => {
              setNumber(text);
              setProblem(undefined);
            }}
            hasError={problem !== undefined}
            helperText={problem}
            onSubmitEditing={confirmNumber}
          />
          <Button content="Continue" size="large" behavior="fill" onPress={confirmNumber} />
        </Box>
      )}
      {step === 'date' && (
        <Box gap="between-md">
          <ImportDateSelectorView
            description={flightImportStrings.DATE_DESCRIPTION(flightText)}
            suggestedDates={[...new Set([trip.departureDate, trip.returnDate])]}
            imageUrl={images[0]}
            disabled={isFetching}
            onSelectDate={(date) => void selectDate(date)}
          />
          {isFetching && <Secondary.Sm aria-live="polite">{flightImportStrings.LOOKING_UP(flightText)}</Secondary.Sm>}
          <ErrorText>{problem}</ErrorText>
        </Box>
      )}
      {step === 'route' && found && (
        <Box gap="between-md">
          <SelectRouteView
            candidateRoutes={found.routes}
            disabled={isImporting}
            onRouteSelected={(route) => void run(() => selectRoute(route))}
          />
          <ErrorText>{problem}</ErrorText>
        </Box>
      )}
    </SheetPartial>
  );
}

export function FlightImportButton({ trip }: { trip: Trip }) {
  const sheet = useRef<SheetHandle>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <StackedIconButton
        icon="upload-regular"
        label={tripPlannerStrings.IMPORT_BOOKING}
        accessibilityHint="Import a flight to your trip"
        onPress={() => setIsOpen(true)}
      />
      {isOpen && <FlightImportSheet sheet={sheet} trip={trip} onClosed={() => setIsOpen(false)} />}
    </>
  );
}
