/** One result of the places service's autocomplete. */
export interface PlaceSuggestion {
  /** A street address, or the name of a venue, city or airport. */
  name: string;
  fullAddress?: string;
  /** The key of the place-details look-up. */
  locationProviderPlaceId: string;
  types?: string[];
  street?: string;
  neighborhood?: string;
  city?: string;
  stateCode?: string;
  zipCode?: string;
  countryCode?: string;
}

/** What address lists show, whichever service it came from. `getAddressDetails` takes its `place_id`. */
export interface AddressPrediction {
  place_id: string;
  description: string;
  structured_formatting: { main_text: string; secondary_text: string };
  types: string[];
}
