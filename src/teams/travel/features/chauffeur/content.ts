import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

interface BlacklaneConfiguration {
  tosUrl?: string | null;
  meetAndGreetFull?: string | null;
}

export const BLACKLANE_CONFIGURATION_QUERY = graphql<{ blacklaneConfiguration: BlacklaneConfiguration | null }>(`
  query BlacklaneConfiguration { blacklaneConfiguration { tosUrl meetAndGreetFull } }
`);

export const useBlacklaneConfiguration = () =>
  useContentQuery(BLACKLANE_CONFIGURATION_QUERY, { useCache: true }).data?.blacklaneConfiguration;

interface SearchSheetContent {
  blacklaneLogoUrl?: string | null;
  /** Stands under the list of cars. */
  vehicleDisclaimer?: string | null;
}

const SEARCH_SHEET_QUERY = graphql<{ blacklaneSearchSheet: SearchSheetContent | null }>(`
  query BlacklaneSearchSheet { blacklaneSearchSheet { blacklaneLogoUrl vehicleDisclaimer } }
`);

/** The partner's logo and what is said about its cars. Empty until it has loaded. */
export const useBlacklaneSearchSheetContent = (): SearchSheetContent =>
  useContentQuery(SEARCH_SHEET_QUERY, { useCache: true }).data?.blacklaneSearchSheet ?? {};
