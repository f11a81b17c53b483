import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { formatTravelTime } from '@travel/dates';
import { useState } from 'react';
import { View } from 'react-native';
import { SheetView, type UpcomingFlight, useFlightSelector, useUpcomingFlights } from '../use-flight-selector';

function FlightOption({ flight, onPress }: { flight: UpcomingFlight; onPress: () => void }) {
  const styles = useThemedStyles(themedStyles);
  const { origin, destination, segments } = flight.slice;
  return (
    <PressTarget role="button" onPress={onPress} style={styles.option} pressedStyle={styles.pressed}>
      <View style={styles.row}>
        <View style={styles.name}>
          <Strong.Xxs>{flight.flightNumber}</Strong.Xxs>
          <Secondary.Xs>
            {origin.cityName || origin.iataCode} to {destination.cityName || destination.iataCode}
          </Secondary.Xs>
        </View>
        <Secondary.Xs style={styles.end}>{formatTravelTime(segments[0]?.departingAt, 'ddd, MMM D')}</Secondary.Xs>
      </View>
      <Secondary.Xs>
        {formatTravelTime(segments[0]?.departingAt, 'h:mm A')} {origin.iataCode} –{' '}
        {formatTravelTime(segments.at(-1)?.arrivingAt, 'h:mm A')} {destination.iataCode}
      </Secondary.Xs>
    </PressTarget>
  );
}

interface ContentProps {
  airportCode: string;
  selector: ReturnType<typeof useFlightSelector>;
  hasFlight: boolean;
  onSelect: (flightNumber: string) => void;
}

function SheetContent({ airportCode, selector, hasFlight, onSelect }: ContentProps) {
  const { flights, isError, error, isFetching, refetch } = useUpcomingFlights({ airportCode });
  const [wasLeft, setWasLeft] = useState(false);
  const isLoading = isFetching && flights.length === 0;
  const isWaiting = useBriefWait(isLoading);

  if (selector.sheetView === SheetView.FREE_FORM_INPUT) {
    const { flightNumber, isFlightNumberValid } = selector;
    const isInvalid = wasLeft && flightNumber.trim() !== '' && !isFlightNumberValid;
    const save = () => onSelect(`${selector.parsedAirline} ${selector.parsedFlightNumber}`);
    return (
      <Box gap="between-lg">
        <TextEntry
          label="Flight number"
          placeholder="UA 1234"
          autoCapitalize="characters"
          autoFocus
          value={flightNumber}
          onChangeText={selector.onFlightNumberChange}
          onBlur={() => setWasLeft(true)}
          onSubmitEditing={() => isFlightNumberValid && save()}
          hasError={isInvalid}
        />
        <Button
          content="Save flight"
          size="large"
          behavior="fill"
          offReason={!isFlightNumberValid && 'Enter the airline’s two-letter code and the number, as in UA 1234'}
          onPress={save}
        />
        <ButtonLink content="Choose from your flights" onPress={selector.goToSelection} />
      </Box>
    );
  }

  return (
    <Box gap="between-lg">
      {isLoading && <LoadingRows count={2} />}
      {isError && !isLoading && <ErrorState title="We couldn’t load your flights" onRetry={refetch} error={error} />}
      {!isLoading && !isError && flights.length === 0 && (
        <EmptyState
          icon="airplane-tilt-regular"
          title="No upcoming flights"
          text={`Flights that you book with us from or to ${airportCode} show up here.`}
        />
      )}
      {flights.map((flight) => (
        <FlightOption
          key={`${flight.slice.segments[0]?.departingAt} ${flight.flightNumber}`}
          flight={flight}
          onPress={() => onSelect(flight.flightNumber)}
        />
      ))}
      {!isWaiting && (
        <>
          <Button
            content="Enter a flight number"
            size="large"
            behavior="fill"
            color="secondary"
            onPress={selector.openFreeFormInput}
          />
          {hasFlight && <ButtonLink content="Remove flight" onPress={() => onSelect('')} />}
        </>
      )}
    </Box>
  );
}

interface Props {
  /** The member's flights from and to this airport are offered. */
  airportCode: string;
  /** Empty without a flight. */
  flightNumber: string;
  setFlightNumber: (flightNumber: string) => void;
  /** Says what the flight is needed for. */
  descriptionLabel: string;
  isDisabled?: boolean;
}

/** The row that attaches an airline flight to a ground booking, for a `RowGroup`. */
export function FlightSelector({
  airportCode,
  flightNumber,
  setFlightNumber,
  descriptionLabel,
  isDisabled = false,
}: Props) {
  const sheet = useZelkSheet();
  const selector = useFlightSelector();
  // Before the sheet opens: while that grows, a press on “Close” would choose a flight.
  useUpcomingFlights({ airportCode });
  const isTyping = selector.sheetView === SheetView.FREE_FORM_INPUT;
  return (
    <>
      <LinkRow
        icon="airplane-tilt-regular"
        title={flightNumber || 'Add your flight'}
        note={descriptionLabel}
        isDisabled={isDisabled}
        onPress={() => {
          selector.goToSelection();
          selector.reset(flightNumber);
          sheet.open();
        }}
      />
      <SheetPartial
        ref={sheet.ref}
        accessibilityLabel={isTyping ? 'Flight number' : 'Your flight'}
        goBack={isTyping && selector.goToSelection}
        head={<SheetCloseToolBar title="Your flight" onClose={sheet.close} />}
      >
        <SheetContent
          airportCode={airportCode}
          selector={selector}
          hasFlight={flightNumber !== ''}
          onSelect={(selected) => {
            setFlightNumber(selected);
            sheet.close();
          }}
        />
      </SheetPartial>
    </>
  );
}

const themedStyles = createThemedStyleSheet({
  option: {
    gap: 8,
    padding: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.7 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: { width: '66%' },
  end: { flexShrink: 1, textAlign: 'right' },
});
