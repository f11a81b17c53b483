/*
 * Reads the texts about flights that editors keep in the content service: the benefits of booking
 * and the warning before a cancellation. Each hook runs one cached query on the flights
 * configuration and copes with a record or field that is null.
 */
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

/** What to know before canceling, on a record that has it. */
const FLIGHT_BOOKING_CANCELLATION_FRAGMENT = `
  fragment FlightBookingCancellation on FlightsConfigurationRecord {
    bookingCancellationCalloutTitle
    bookingCancellationCalloutMessage
  }
`;

export interface FlightBenefit {
  id: string;
  title: string | null;
  description: string | null;
  iconLink: { derizName: string | null } | null;
}

const FLIGHT_BENEFITS_QUERY = graphql<{ flightsConfiguration: { flightBenefits: FlightBenefit[] | null } | null }>(`
  query FlightBenefits {
    flightsConfiguration { flightBenefits { id title description iconLink { derizName } } }
  }
`);

export function useFlightBenefits(): { benefits: FlightBenefit[]; isLoading: boolean } {
  const { data, loading } = useContentQuery(FLIGHT_BENEFITS_QUERY, { useCache: true });
  // A missing record gives an empty list, so callers needn't check for null. Data that is already
  // there counts as loaded even while a request runs.
  return { benefits: data?.flightsConfiguration?.flightBenefits ?? [], isLoading: !data && loading };
}

interface CancellationCallout {
  bookingCancellationCalloutTitle: string | null;
  bookingCancellationCalloutMessage: string | null;
}

/**
 * The fragment's text has to be part of the same document as the query that spreads it, or the
 * query is invalid.
 */
const CANCELLATION_CALLOUT_QUERY = graphql<{ flightsConfiguration: CancellationCallout | null }>(`
  query FlightCancellationCallout {
    flightsConfiguration { ...FlightBookingCancellation }
  }
  ${FLIGHT_BOOKING_CANCELLATION_FRAGMENT}
`);

/** What to know before canceling a flight. */
export function useCancellationCallout() {
  // Undefined while loading and null without a record; either way both texts come out undefined.
  const configuration = useContentQuery(CANCELLATION_CALLOUT_QUERY, { useCache: true }).data?.flightsConfiguration;
  return {
    title: configuration?.bookingCancellationCalloutTitle,
    message: configuration?.bookingCancellationCalloutMessage,
  };
}
