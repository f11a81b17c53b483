import { getSecondaryText } from '@core/features/places/rules';
import type { AddressPrediction, PlaceSuggestion } from '@core/features/places/types';
import type { PlaceDescription } from './PlaceSearchField';

export const describeSuggestion = (suggestion: PlaceSuggestion): PlaceDescription => ({
  id: suggestion.locationProviderPlaceId,
  title: suggestion.name,
  subtitle: getSecondaryText(suggestion),
  icon: suggestion.types?.includes('airport') ? 'airplane-tilt-regular' : 'map-pin-regular',
});

export const describePrediction = ({ place_id, structured_formatting }: AddressPrediction): PlaceDescription => ({
  id: place_id,
  title: structured_formatting.main_text,
  subtitle: structured_formatting.secondary_text,
});
