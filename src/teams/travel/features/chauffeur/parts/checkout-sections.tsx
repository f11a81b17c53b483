import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { formatAmount } from '@travel/amounts';
import type { BlacklaneCheckoutLedger } from '@travel/blacklane/ledger';
import type { FlightImportRoute } from '@travel/itinerary/flight-lookup';
import { formatScheduledTime, getAirlineLogoUrl } from '@travel/itinerary/flight-number';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { StyleSheet, View } from 'react-native';
import { CarrierImage } from '../../../parts/CarrierImage';
import { FlightSelector } from '../../helicopter/parts/FlightSelector';
import { TravelCheckoutFooter } from '../../travel-checkout/parts/TravelCheckoutFooter';
import { useBlacklaneConfiguration } from '../content';

const LOGO = 40;

/** The flight that was found for the number. */
export function FlightRow({ flight }: { flight: FlightImportRoute }) {
  const { airline, origin, destination, departureTime, arrivalTime } = flight;
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md" py="padding-3xl">
      <CarrierImage url={getAirlineLogoUrl(airline)} width={LOGO} height={LOGO} />
      <View>
        <Strong.Xxs>{origin}</Strong.Xxs>
        <Secondary.Xs>{formatScheduledTime(departureTime)}</Secondary.Xs>
      </View>
      <Box flexGrow={1} alignItems="center">
        <Secondary.Xs>to</Secondary.Xs>
      </Box>
      <Box alignItems="flex-end" style={styles.arrival}>
        <Strong.Xxs>{destination}</Strong.Xxs>
        <Secondary.Xs>{formatScheduledTime(arrivalTime)}</Secondary.Xs>
      </Box>
    </Box>
  );
}

interface FlightProps {
  airportCode: string;
  flightNumber: string;
  setFlightNumber: (flightNumber: string) => void;
  flight: FlightImportRoute | null;
  isDisabled?: boolean;
}

export const FlightInformation = ({ flight, ...selector }: FlightProps) => (
  <RowGroup title={blacklaneStrings.FLIGHT_INFORMATION}>
    <FlightSelector {...selector} descriptionLabel={blacklaneStrings.FLIGHT_NUMBER_REQUIRED} />
    {flight && <FlightRow flight={flight} />}
  </RowGroup>
);

interface TermsProps {
  isAccepted: boolean;
  onAcceptChange: (isAccepted: boolean) => void;
}

/** The text opens the terms; only the checkbox accepts them. */
export function BlacklaneCheckoutTerms({ isAccepted, onAcceptChange }: TermsProps) {
  const tosUrl = useBlacklaneConfiguration()?.tosUrl;
  const text = (
    <Body.Sm color={SECONDARY_COLOR} style={tosUrl && styles.link}>
      {blacklaneStrings.TERMS_AGREEMENT}
    </Body.Sm>
  );
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="between-sm"
      pl="padding-3xl"
      py="padding-md"
      radius="radius-lg"
      bg="element/background/container-lowest"
      borderColor="element/foreground/contour/outline-alternate"
      style={styles.terms}
    >
      {tosUrl ? (
        <PressTarget role="link" onPress={() => void openLink(tosUrl)} style={styles.text}>
          {text}
        </PressTarget>
      ) : (
        <View style={styles.text}>{text}</View>
      )}
      <Checkbox
        color="context"
        isSelected={isAccepted}
        accessibilityLabel={blacklaneStrings.TERMS_AGREEMENT}
        onPress={() => onAcceptChange(!isAccepted)}
      />
    </Box>
  );
}

interface FooterProps {
  /** Undefined while no car is chosen that can be had. */
  ledger?: BlacklaneCheckoutLedger;
  estimatedPoints: number;
  /** What is missing; the button says it and can't be pressed. */
  validationHint?: string;
  isLoading: boolean;
  error?: string;
  onConfirm: () => void;
}

export function CheckoutFooter({ ledger, estimatedPoints, validationHint, isLoading, error, onConfirm }: FooterProps) {
  const totalText = ledger ? formatAmount(ledger.total, ledger.currency) : '—';
  return (
    <TravelCheckoutFooter
      totalCostText={totalText}
      pointsEarned={estimatedPoints}
      showPointsEarned={ledger !== undefined && estimatedPoints > 0}
      error={error}
      buttonProps={{
        label: validationHint ?? blacklaneStrings.CONFIRM_BOOKING_WITH_AMOUNT(totalText),
        disabled: validationHint !== undefined || isLoading,
        loading: validationHint === undefined && isLoading,
        onPress: onConfirm,
      }}
    />
  );
}

const styles = StyleSheet.create({
  terms: { borderWidth: StyleSheet.hairlineWidth },
  text: { flex: 1 },
  arrival: { marginLeft: 'auto' },
  link: { textDecorationLine: 'underline' },
});
