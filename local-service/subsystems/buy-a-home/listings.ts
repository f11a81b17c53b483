import { type PictureKind, pictureUrl } from '../pictures/catalog.ts';
import { addressNear, type StreetAddress } from '../town/addresses.ts';
import { type City, cityNamed } from '../town/cities.ts';
import { noise, pick, range } from '../town/random.ts';

export interface Listing extends StreetAddress {
  id: string;
  city: City;
  propertyType: 'Condo' | 'Townhouse' | 'House';
  listPrice: number;
  livingArea: number;
  bedroomsTotal: number;
  bathroomsTotal: number;
  yearBuilt: number;
  hasPool: boolean;
  hasGarage: boolean;
  hasBasement: boolean;
  monthlyHoa: number;
  status: 'Active' | 'Closed';
  description: string;
  photos: { url: string; label: string }[];
}

type HomePicture = PictureKind<'home'>;

const ROW_HOUSES: HomePicture[] = [
  'building',
  'townhouse',
  'townhouse',
  'townhouse',
  'building',
  'townhouse',
  'townhouse',
];
const DETACHED: HomePicture[] = ['building', 'townhouse', 'house', 'cottage', 'building', 'house', 'cottage'];

export const MARKETS = [
  { city: cityNamed('Brooklyn'), count: 90, pricePerSquareFoot: 410, exteriors: ROW_HOUSES },
  { city: cityNamed('Chicago'), count: 28, pricePerSquareFoot: 290, exteriors: ROW_HOUSES },
  { city: cityNamed('Austin'), count: 16, pricePerSquareFoot: 270, exteriors: DETACHED },
  { city: cityNamed('Denver'), count: 16, pricePerSquareFoot: 310, exteriors: DETACHED },
];

/** The first listings of each city share a building, so their markers share a position. */
const UNITS_IN_ONE_BUILDING = 3;

const TYPES: Partial<Record<HomePicture, Listing['propertyType']>> = { building: 'Condo', townhouse: 'Townhouse' };
const OPENINGS = ['Sunny', 'Freshly renovated', 'Quiet, light-filled', 'Move-in ready', 'Charming', 'Spacious'];
const HIGHLIGHTS = [
  'an open kitchen with stone counters',
  'original hardwood floors',
  'ten-foot ceilings and oversized windows',
  'a working fireplace',
  'a nook that makes a great home office',
  'a new washer and dryer and plenty of closets',
];
const CLOSINGS = [
  'It’s a short walk to the park and the train.',
  'Cafes and a grocery store are right around the corner.',
  'The block is lined with old trees.',
  'The roof and windows were replaced last year.',
];

const photo = (kind: HomePicture, label: string, seed: string) => ({ url: pictureUrl('home', kind, seed), label });

function createListing({ city, pricePerSquareFoot, exteriors }: (typeof MARKETS)[number], index: number): Listing {
  const id = `${city.state.toLowerCase()}-${1001 + index}`;
  const roll = (what: string) => noise(id, what);
  const isInSharedBuilding = index < UNITS_IN_ONE_BUILDING;
  const address = isInSharedBuilding
    ? addressNear(city, 0.9, city.name)
    : addressNear(city, 0.25 + 3.4 * Math.sqrt(roll('distance')), id);
  const exterior = isInSharedBuilding ? 'building' : pick(exteriors, id, 'exterior');
  const propertyType = TYPES[exterior] ?? 'House';
  const isCondo = propertyType === 'Condo';
  const bedroomsTotal = (isCondo ? 1 : 2) + Math.floor(roll('bedrooms') * 3);
  const livingArea = Math.round((280 + bedroomsTotal * 290 + roll('area') * 300) / 10) * 10;
  const outside = photo(exterior, 'Exterior', isInSharedBuilding ? city.name : id);
  const livingRoom = photo('living-room', 'Living room', id);
  const highlight = pick(HIGHLIGHTS, id, 'highlight');
  return {
    ...address,
    id,
    city,
    street: isCondo ? `${address.street}, #${2 + (index % 7)}${pick(['A', 'B', 'C'], id)}` : address.street,
    propertyType,
    listPrice: Math.round((livingArea * pricePerSquareFoot * (0.8 + roll('price') * 0.45)) / 1000) * 1000,
    livingArea,
    bedroomsTotal,
    bathroomsTotal: Math.max(1, Math.min(bedroomsTotal, 3) - Math.floor(roll('bathrooms') * 2)),
    yearBuilt: isInSharedBuilding ? 2018 : 2022 - Math.floor(roll('year built') ** 2 * 105),
    hasPool: propertyType !== 'Townhouse' && !isInSharedBuilding && roll('pool') < 0.25,
    hasGarage: roll('parking') < (isCondo ? 0.2 : 0.5),
    hasBasement: !isCondo && roll('basement') < 0.5,
    monthlyHoa: isCondo ? 180 + Math.floor(roll('hoa') * 28) * 10 : 0,
    status: index === 13 ? 'Closed' : 'Active',
    description: `${pick(OPENINGS, id, 'opening')} ${bedroomsTotal}-bedroom ${propertyType.toLowerCase()} in ${address.neighborhood}, with ${highlight}. ${pick(CLOSINGS, id, 'closing')}`,
    photos: [
      ...(isInSharedBuilding || roll('cover') < 0.3 ? [livingRoom, outside] : [outside, livingRoom]),
      photo('kitchen', 'Kitchen', id),
      photo('bedroom', 'Bedroom', id),
      ...(isCondo ? [photo('rooftop', 'Roof deck', id)] : []),
    ],
  };
}

let created: Listing[] | undefined;

export function allListings(): Listing[] {
  created ??= MARKETS.flatMap((market) => range(0, market.count - 1).map((index) => createListing(market, index)));
  return created;
}

const SCHOOLS = [
  { kind: 'Elementary School', gradeLow: 'K', gradeHigh: '5' },
  { kind: 'Middle School', gradeLow: '6', gradeHigh: '8' },
  { kind: 'High School', gradeLow: '9', gradeHigh: '12' },
];

export const schoolsOf = ({ id, neighborhood }: Listing) =>
  SCHOOLS.map(({ kind, ...grades }, index) => ({
    ...grades,
    schoolName: `${neighborhood} ${kind}`,
    distance: Math.round((0.2 + index * 0.3 + noise(id, kind) * 0.4) * 10) / 10,
    rating: 5 + Math.floor(noise(neighborhood, kind) * 6),
  }));
