/*
 * Reads the landing page's and restaurant selection's texts from the content service, with a set
 * of fixed texts beside them for when there are none. The query, its type and the fixed texts name
 * the same six fields, so a new text has to be added to each of the three.
 */
import type { ContentClient } from '@core/services/content/content-client';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

export interface GuestCheckoutTexts {
  landingPageTitle: string;
  landingPageDescription: string;
  checkNumberInputCaption: string;
  landingPageButtonLabel: string;
  restaurantSelectionCaption: string;
  restaurantSelectionButtonLabel: string;
}

export const GUEST_CHECKOUT_CMS_QUERY = graphql<{ guestCheckout: GuestCheckoutTexts }>(`
  query GuestCheckout {
    guestCheckout {
      landingPageTitle
      landingPageDescription
      checkNumberInputCaption
      landingPageButtonLabel
      restaurantSelectionCaption
      restaurantSelectionButtonLabel
    }
  }
`);

export function useGuestCheckoutCmsData(client?: ContentClient) {
  const { data, loading, error } = useContentQuery(GUEST_CHECKOUT_CMS_QUERY, { client, useCache: true });
  // `data` is undefined until an answer is there, so a caller has to choose the fixed texts
  // itself.
  return { data: data?.guestCheckout, loading, error };
}

/** While the editors' texts load, and without them. */
export const USUAL_TEXTS: GuestCheckoutTexts = {
  landingPageTitle: 'Pay your check',
  landingPageDescription: 'Choose your restaurant and enter your check number.',
  checkNumberInputCaption: 'Check number',
  landingPageButtonLabel: 'View check',
  restaurantSelectionCaption: 'Where are you dining?',
  restaurantSelectionButtonLabel: 'Choose restaurant',
};
