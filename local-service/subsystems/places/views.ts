/*
 * Shapes a directory place into the response formats of the place routes. The address lines and
 * the components are worked out once and shared, so the camelCase and snake_case details of a
 * place agree with each other.
 */
import type { AddressPrediction, PlaceSuggestion } from '@core/features/places/types';
import type { PlaceDetails } from '@core/features/residence/types';
import { COUNTRY_NAMES, STATE_NAMES } from '../town/cities.ts';
import type { Place } from './directory.ts';

/**
 * Empty parts are dropped together with their separator, so a city without a state leaves no stray
 * comma.
 */
const join = (separator: string, ...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(separator);
const countryOf = ({ city }: Place) => (city.countryCode === 'US' ? 'USA' : COUNTRY_NAMES[city.countryCode]);
/**
 * The zip code is the city's, so it is given only along with a street; a place without one shows
 * none.
 */
const zipCodeOf = ({ street, city }: Place) => street && city.zipCode;

/** "48 Alder Court, Brooklyn, NY 11201"; an airport or a sight has its name in place of the street. */
export function localAddressOf(place: Place): string {
  const { name, street, city, types } = place;
  // A city gets no first line, since its name follows anyway: "Brooklyn, NY" and not "Brooklyn,
  // Brooklyn, NY".
  const firstLine = street ?? (!types.includes('locality') && name);
  return join(', ', firstLine, city.name, join(' ', city.state, zipCodeOf(place)));
}

const fullAddressOf = (place: Place) => join(', ', localAddressOf(place), countryOf(place));

export const toSuggestion = (place: Place): PlaceSuggestion => ({
  name: place.name,
  fullAddress: fullAddressOf(place),
  locationProviderPlaceId: place.id,
  types: place.types,
  street: place.street,
  neighborhood: place.neighborhood,
  city: place.city.name,
  stateCode: place.city.state || undefined,
  zipCode: zipCodeOf(place),
  countryCode: place.city.countryCode,
});

export const toPrediction = (place: Place): AddressPrediction => ({
  place_id: place.id,
  description: fullAddressOf(place),
  structured_formatting: {
    main_text: place.name,
    secondary_text: join(', ', place.city.name, place.city.state, countryOf(place)),
  },
  types: place.types,
});

/**
 * "48 Alder Court" splits at its first space into number "48" and route "Alder Court". Without a
 * street both are empty, and the filter at the end removes every component that has no long text.
 */
function componentsOf(place: Place) {
  const { city, street = '' } = place;
  const [number, ...road] = street.split(' ');
  // The short text repeats the long one unless it is given, as it is for the state and the
  // country.
  const component = (type: string, longText = '', shortText = longText) => ({ longText, shortText, types: [type] });
  return [
    component('street_number', number),
    component('route', road.join(' ')),
    component('locality', city.name),
    component('administrative_area_level_1', STATE_NAMES[city.state], city.state),
    component('postal_code', zipCodeOf(place)),
    component('country', COUNTRY_NAMES[city.countryCode], city.countryCode),
  ].filter(({ longText }) => longText);
}

export const toPlacesDetails = (place: Place) => ({
  id: place.id,
  formattedAddress: fullAddressOf(place),
  addressComponents: componentsOf(place),
  location: { latitude: place.latitude, longitude: place.longitude },
  timeZoneId: place.city.timeZone,
  primaryType: place.types[0],
  types: place.types,
});

/**
 * The same components as in toPlacesDetails, under the snake_case names of this format.
 */
export const toPropertyDetails = (place: Place): PlaceDetails => ({
  result: {
    place_id: place.id,
    formatted_address: fullAddressOf(place),
    address_components: componentsOf(place).map(({ longText, shortText, types }) => ({
      long_name: longText,
      short_name: shortText,
      types,
    })),
    geometry: { location: { lat: place.latitude, lng: place.longitude } },
    types: place.types,
  },
});
