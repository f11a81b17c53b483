import type { AddressRecord, LandlordAddress, PlaceComponent, PlaceDetails, PlacesServiceDetails } from './types';

type Field = 'lineTwo' | 'streetNumber' | 'zip' | 'street' | 'state' | 'city' | 'country';

const FIELD_TYPES: Record<Field, string[]> = {
  lineTwo: ['subpremise'],
  streetNumber: ['street_number'],
  zip: ['postal_code'],
  street: ['street_address', 'route'],
  state: [1, 2, 3, 4, 5].map((level) => `administrative_area_level_${level}`),
  city: [
    'locality',
    'sublocality',
    ...[1, 2, 3, 4].map((level) => `sublocality_level_${level}`),
    'neighborhood',
    'political',
  ],
  country: ['country'],
};

const SHORT_FIELDS = new Set<Field>(['state', 'country']);

/** An address from a place's components; the first type of a component says what it is, a later one wins. */
export function getAddressObject(
  components: PlaceComponent[],
  { includeLineTwo = false }: { includeLineTwo?: boolean } = {},
): AddressRecord {
  const found: Record<Field, string> = {
    lineTwo: '',
    streetNumber: '',
    zip: '',
    street: '',
    state: '',
    city: '',
    country: '',
  };
  for (const { types = [], long_name, short_name } of components) {
    const type = types[0]?.toLowerCase();
    if (!type) continue;
    for (const field of Object.keys(FIELD_TYPES) as Field[]) {
      if (field === 'lineTwo' && !includeLineTwo) continue;
      if (FIELD_TYPES[field].includes(type)) found[field] = SHORT_FIELDS.has(field) ? short_name : long_name;
    }
  }
  const { streetNumber, street, city, state, zip, country, lineTwo } = found;
  return { lineOne: `${streetNumber} ${street}`, city, state, zip, country, lineTwo };
}

/** The "Flatiron Building" of "Flatiron Building 175 5th Ave" has no number. */
const UNIT_WORD = String.raw`\b(apartment|apt|unit|suite|ste|room|rm|floor|(?<!^\D+ )building|bldg|lot|space|spc|pmb|penthouse|ph)(?![a-z])[.:]?( *no\b[.:]?)?`;
/** Has a digit in it, as in "B-204", "B 204", "5 B" and "3 1/2", or is one letter. */
const UNIT_NUMBER = String.raw`([a-z] \d{1,4}(?= *(,|$))|[a-z-]*\d[\w/-]*( 1/2| [a-z])?|[a-z])(?![\w/-])`;
const UNIT = String.raw`((#|${UNIT_WORD})\s*#?\s*${UNIT_NUMBER}|\b\d+(st|nd|rd|th) fl(oor)?\b|\b(rear|basement|penthouse)\b)`;
/** Without "road": "County Road 12A" ends in no unit. */
const STREET = String.raw`\b(avenue|ave|boulevard|blvd|court|ct|drive|dr|lane|ln|parkway|pkwy|place|pl|street|st|terrace|ter)\b\.?( [nsew]{1,2}\b)?`;
/** "5B" of "48 Alder Court 5B" and "48 Alder Court, 5B". Digits alone may begin a ZIP code, and "Avenue J-8" is a street. */
const BARE_UNIT = String.raw`((?<=(,|${STREET}) *)\d{1,4}-?[a-z]|(?<=, *)[a-z]-?\d{1,4})(?![\w-])`;
const TYPED_UNIT = new RegExp(String.raw`${UNIT}([\s,]+${UNIT})*|${BARE_UNIT}`, 'i');

/** "48½" is "48 1/2" to the post office, the places service and the card's issuer. */
export const writeOutHalves = (address: string) => address.replace(/ ?½/g, ' 1/2');

/** "Apt 5B" of "48 Alder Court Apt: 5B". The place that such a text finds is the building. */
export const findTypedUnit = (address: string): string | undefined =>
  // The card's issuer takes no colon.
  TYPED_UNIT.exec(writeOutHalves(address))?.[0].replaceAll(':', '');

export const withoutTypedUnit = (address: string) => address.replace(TYPED_UNIT, '');

const ONE_LINE =
  /^(?<lineOne>[^,]+), *(?<city>[\p{L}\p{M}\s'’-]+), *(?<state>[A-Z]{2}) *(?<zip>\d{5}), *(?<country>.+)$/u;

/** "48 Alder Court, Brooklyn, NY 11201, USA" */
export function parseFormattedAddress(text: string) {
  const parts = text.match(ONE_LINE)?.groups;
  if (!parts) return null;
  const { lineOne = '', city = '', state = '', zip = '', country = '' } = parts;
  return { lineOne, city, state, zip, country };
}

/** "5B" speaks for itself, a bare number doesn't: "Unit 2". */
export const formatUnit = (name = '') => (/^\d+$/.test(name) ? `Unit ${name}` : name);

/** "Unit 5B", for where no street stands beside it. "2ND FLOOR" has a word of its own. */
export const titleUnit = (name: string) => (/\p{L}{3}/u.test(name) ? name : `Unit ${name}`);

/** "48 Alder Court, 5B" */
export const formatHome = (street?: string, unitName?: string) =>
  [street, formatUnit(unitName)].filter(Boolean).join(', ');

/** "163 Mill Street, 1F, Brooklyn, NY 11201" */
export const formatLandlordAddress = ({ lineOne, lineTwo, city, state, zip }: LandlordAddress) =>
  [lineOne, lineTwo, city, `${state} ${zip}`].filter(Boolean).join(', ');

export function mapPlaceDetailsToGooglePlace(details: PlacesServiceDetails): PlaceDetails {
  const { id, formattedAddress = '', addressComponents = [], location, types = [] } = details;
  return {
    result: {
      place_id: id,
      id,
      reference: id,
      formatted_address: formattedAddress,
      description: formattedAddress,
      address_components: addressComponents.map(({ longText = '', shortText = '', types: kinds = [] }) => ({
        long_name: longText,
        short_name: shortText,
        types: kinds,
      })),
      geometry: { location: location ? { lat: String(location.latitude), lng: String(location.longitude) } : {} },
      types,
      structured_formatting: { main_text: '', main_text_matched_substrings: [], secondary_text: '' },
      matched_substrings: [],
      terms: [],
    },
  };
}

export interface LatLng {
  lat: number;
  lng: number;
}

/** Reads "(40.69,-73.99)"; nothing when a part is no number. */
export function parseLatitudeLongitude(text: string): LatLng | undefined {
  const [lat = Number.NaN, lng = Number.NaN] = text.replace(/[()]/g, '').split(',').map(Number.parseFloat);
  return Number.isNaN(lat) || Number.isNaN(lng) ? undefined : { lat, lng };
}

/** A place's location as numbers; nothing when a part is missing, empty or zero. */
export function locationOf({ result }: PlaceDetails): LatLng | undefined {
  const { lat, lng } = result.geometry?.location ?? {};
  const numbers = { lat: Number(lat || Number.NaN), lng: Number(lng || Number.NaN) };
  return numbers.lat && numbers.lng ? numbers : undefined;
}
