import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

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

export const useFlightBenefits = (): FlightBenefit[] =>
  useContentQuery(FLIGHT_BENEFITS_QUERY, { useCache: true }).data?.flightsConfiguration?.flightBenefits ?? [];
