import type { AddressPrediction, PlaceSuggestion } from './types';

const ZIP_BEFORE_COMMA = /,?\s+\d{5}(-\d{4})?(?=,)/;

/** The line under a suggestion's name: "Brooklyn, NY, USA". */
export function getSecondaryText({ name, fullAddress }: PlaceSuggestion): string {
  if (!fullAddress) return '';
  const rest = fullAddress.startsWith(name) ? fullAddress.slice(name.length).replace(/^,\s*/, '') : fullAddress;
  return rest.replace(ZIP_BEFORE_COMMA, '');
}

export const toAddressPrediction = (suggestion: PlaceSuggestion): AddressPrediction => ({
  place_id: suggestion.locationProviderPlaceId,
  description: suggestion.fullAddress || suggestion.name,
  structured_formatting: { main_text: suggestion.name, secondary_text: getSecondaryText(suggestion) },
  types: suggestion.types ?? [],
});

export const isAirport = (place?: { primaryType?: string; types?: string[] } | null): boolean =>
  place?.primaryType === 'airport' || (place?.types?.includes('airport') ?? false);
