import { graphql } from '@core/services/content/graphql';

/** The address of the benefits page's version for the app. */
export const FRAMER_APP_URL_QUERY = graphql<{ yourBenefitsPage?: { framerAppUrl?: string | null } | null }>(`
  query FramerAppUrlQuery {
    yourBenefitsPage {
      framerAppUrl
    }
  }
`);
