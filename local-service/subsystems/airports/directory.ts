import type { Point } from '@core/features/location/distance';
import { allCountries, matchingCountries } from '@core/services/format/countries';
import { hasWords, wordsOf } from '@core/services/text/words';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import { loungesOf } from '../lounges/directory.ts';
import { STATE_NAMES } from '../town/cities.ts';
import { distanceKm, within } from '../town/geo.ts';

export type Region = 'north-america' | 'europe' | 'middle-east' | 'asia' | 'oceania' | 'south-america' | 'africa';

export interface Airport extends Point {
  code: string;
  name: string;
  city: string;
  country: string;
  region: Region;
  timeZone: string;
  /** Airlines from overseas fly here too. */
  isGateway: boolean;
}

interface Metro {
  code: string;
  city: string;
  country: string;
  airports: string[];
}

const [EASTERN, CENTRAL, MOUNTAIN, PACIFIC] = [
  'America/New_York',
  'America/Chicago',
  'America/Denver',
  'America/Los_Angeles',
];

type Row = [code: string, name: string, city: string, timeZone: string, latitude: number, longitude: number];

const inCountry =
  (country: string, region: Region, isGateway = true) =>
  ([code, name, city, timeZone, latitude, longitude]: Row): Airport => ({
    code,
    name,
    city,
    country,
    region,
    timeZone,
    latitude,
    longitude,
    isGateway,
  });

// biome-ignore format: one airport a line
export const AIRPORTS: Airport[] = [
  ...([
    ['JFK', 'John F. Kennedy International Airport', 'New York', EASTERN, 40.64, -73.78],
    ['EWR', 'Newark Liberty International Airport', 'Newark', EASTERN, 40.69, -74.17],
    ['BOS', 'Boston Logan International Airport', 'Boston', EASTERN, 42.36, -71.01],
    ['IAD', 'Washington Dulles International Airport', 'Washington', EASTERN, 38.94, -77.46],
    ['ATL', 'Hartsfield-Jackson Atlanta International Airport', 'Atlanta', EASTERN, 33.64, -84.43],
    ['MIA', 'Miami International Airport', 'Miami', EASTERN, 25.79, -80.29],
    ['ORD', 'O’Hare International Airport', 'Chicago', CENTRAL, 41.98, -87.9],
    ['DFW', 'Dallas Fort Worth International Airport', 'Dallas', CENTRAL, 32.9, -97.04],
    ['DEN', 'Denver International Airport', 'Denver', MOUNTAIN, 39.86, -104.67],
    ['LAX', 'Los Angeles International Airport', 'Los Angeles', PACIFIC, 33.94, -118.41],
    ['SFO', 'San Francisco International Airport', 'San Francisco', PACIFIC, 37.62, -122.38],
    ['SEA', 'Seattle-Tacoma International Airport', 'Seattle', PACIFIC, 47.45, -122.31],
  ] as Row[]).map(inCountry('US', 'north-america')),
  ...([
    ['LGA', 'LaGuardia Airport', 'New York', EASTERN, 40.78, -73.87],
    ['PHL', 'Philadelphia International Airport', 'Philadelphia', EASTERN, 39.87, -75.24],
    ['DCA', 'Ronald Reagan Washington National Airport', 'Washington', EASTERN, 38.85, -77.04],
    ['MCO', 'Orlando International Airport', 'Orlando', EASTERN, 28.43, -81.31],
    ['AUS', 'Austin-Bergstrom International Airport', 'Austin', CENTRAL, 30.2, -97.67],
    ['BNA', 'Nashville International Airport', 'Nashville', CENTRAL, 36.12, -86.68],
    ['MSY', 'Louis Armstrong New Orleans International Airport', 'New Orleans', CENTRAL, 29.99, -90.26],
    ['PHX', 'Phoenix Sky Harbor International Airport', 'Phoenix', 'America/Phoenix', 33.43, -112.01],
    ['LAS', 'Harry Reid International Airport', 'Las Vegas', PACIFIC, 36.08, -115.15],
    ['SAN', 'San Diego International Airport', 'San Diego', PACIFIC, 32.73, -117.19],
    ['PDX', 'Portland International Airport', 'Portland', PACIFIC, 45.59, -122.6],
    ['HNL', 'Daniel K. Inouye International Airport', 'Honolulu', 'Pacific/Honolulu', 21.32, -157.92],
  ] as Row[]).map(inCountry('US', 'north-america', false)),
  ...([
    ['YYZ', 'Toronto Pearson International Airport', 'Toronto', 'America/Toronto', 43.68, -79.63],
    ['YVR', 'Vancouver International Airport', 'Vancouver', 'America/Vancouver', 49.19, -123.18],
  ] as Row[]).map(inCountry('CA', 'north-america')),
  ...([
    ['MEX', 'Mexico City International Airport', 'Mexico City', 'America/Mexico_City', 19.44, -99.07],
    ['CUN', 'Cancún International Airport', 'Cancún', 'America/Cancun', 21.04, -86.87],
  ] as Row[]).map(inCountry('MX', 'north-america')),
  inCountry('PR', 'north-america', false)(['SJU', 'Luis Muñoz Marín International Airport', 'San Juan', 'America/Puerto_Rico', 18.44, -66]),
  ...([
    ['LHR', 'Heathrow Airport', 'London', 'Europe/London', 51.47, -0.45],
    ['LGW', 'Gatwick Airport', 'London', 'Europe/London', 51.15, -0.19],
  ] as Row[]).map(inCountry('GB', 'europe')),
  inCountry('FR', 'europe')(['CDG', 'Charles de Gaulle Airport', 'Paris', 'Europe/Paris', 49.01, 2.55]),
  inCountry('NL', 'europe')(['AMS', 'Amsterdam Schiphol Airport', 'Amsterdam', 'Europe/Amsterdam', 52.31, 4.76]),
  ...([
    ['FRA', 'Frankfurt Airport', 'Frankfurt', 'Europe/Berlin', 50.03, 8.57],
    ['BER', 'Berlin Brandenburg Airport', 'Berlin', 'Europe/Berlin', 52.37, 13.5],
  ] as Row[]).map(inCountry('DE', 'europe')),
  ...([
    ['MAD', 'Adolfo Suárez Madrid-Barajas Airport', 'Madrid', 'Europe/Madrid', 40.47, -3.57],
    ['BCN', 'Barcelona-El Prat Airport', 'Barcelona', 'Europe/Madrid', 41.3, 2.08],
  ] as Row[]).map(inCountry('ES', 'europe')),
  inCountry('IT', 'europe')(['FCO', 'Rome Fiumicino Airport', 'Rome', 'Europe/Rome', 41.8, 12.25]),
  inCountry('PT', 'europe')(['LIS', 'Lisbon Airport', 'Lisbon', 'Europe/Lisbon', 38.77, -9.13]),
  inCountry('IE', 'europe')(['DUB', 'Dublin Airport', 'Dublin', 'Europe/Dublin', 53.43, -6.25]),
  inCountry('TR', 'europe')(['IST', 'Istanbul Airport', 'Istanbul', 'Europe/Istanbul', 41.28, 28.73]),
  ...([
    ['DXB', 'Dubai International Airport', 'Dubai', 'Asia/Dubai', 25.25, 55.36],
    ['AUH', 'Zayed International Airport', 'Abu Dhabi', 'Asia/Dubai', 24.44, 54.65],
  ] as Row[]).map(inCountry('AE', 'middle-east')),
  ...([
    ['HND', 'Tokyo Haneda Airport', 'Tokyo', 'Asia/Tokyo', 35.55, 139.78],
    ['NRT', 'Narita International Airport', 'Tokyo', 'Asia/Tokyo', 35.77, 140.39],
  ] as Row[]).map(inCountry('JP', 'asia')),
  inCountry('KR', 'asia')(['ICN', 'Incheon International Airport', 'Seoul', 'Asia/Seoul', 37.46, 126.44]),
  inCountry('HK', 'asia')(['HKG', 'Hong Kong International Airport', 'Hong Kong', 'Asia/Hong_Kong', 22.31, 113.91]),
  inCountry('SG', 'asia')(['SIN', 'Singapore Changi Airport', 'Singapore', 'Asia/Singapore', 1.36, 103.99]),
  inCountry('IN', 'asia')(['DEL', 'Indira Gandhi International Airport', 'Delhi', 'Asia/Kolkata', 28.56, 77.1]),
  inCountry('AU', 'oceania')(['SYD', 'Sydney Airport', 'Sydney', 'Australia/Sydney', -33.95, 151.18]),
  inCountry('BR', 'south-america')(['GRU', 'São Paulo-Guarulhos International Airport', 'São Paulo', 'America/Sao_Paulo', -23.43, -46.47]),
  inCountry('ZA', 'africa')(['CPT', 'Cape Town International Airport', 'Cape Town', 'Africa/Johannesburg', -33.97, 18.6]),
];

/** A search for one of these covers all of its airports. */
const METROS: Metro[] = [
  { code: 'NYC', city: 'New York', country: 'US', airports: ['JFK', 'EWR', 'LGA'] },
  { code: 'WAS', city: 'Washington', country: 'US', airports: ['IAD', 'DCA'] },
  { code: 'LON', city: 'London', country: 'GB', airports: ['LHR', 'LGW'] },
  { code: 'TYO', city: 'Tokyo', country: 'JP', airports: ['HND', 'NRT'] },
];

const byCode = new Map(AIRPORTS.map((airport) => [airport.code, airport]));

export const findAirport = (code: string): Airport | undefined => byCode.get(code);

/** The airports that a code stands for: one, or all of a metro area. */
export function airportsOf(code: string): Airport[] {
  const codes = METROS.find((metro) => metro.code === code)?.airports ?? [code];
  return codes.flatMap((each) => findAirport(each) ?? []);
}

const toItem = ({ code, name, city, country }: Airport): AirportOrAreaItem => ({
  id: `arp_${code.toLowerCase()}`,
  iataCode: code,
  name,
  city,
  country,
  type: 'airport',
});

const toMetroItem = ({ code, city, country }: Metro): AirportOrAreaItem => ({
  id: `met_${code.toLowerCase()}`,
  iataCode: code,
  name: 'All airports',
  city,
  country,
  type: 'metroArea',
});

const NICKNAMES: Record<string, string[]> = {
  Honolulu: ['Hawaii'],
  'Los Angeles': ['LA'],
  'Mexico City': ['CDMX'],
  'New York': ['New York City', 'Manhattan', 'Brooklyn'],
  Philadelphia: ['Philly'],
  Washington: ['Washington DC'],
};

/** 0 for a code, 1 for a city, 2 for any other words, such as "New York JFK"; none without a match. */
function rankOf({ iataCode, city, name }: AirportOrAreaItem, typed: string[]): number | undefined {
  const query = typed.join(' ');
  const cityNames = [city, ...(NICKNAMES[city] ?? [])];
  if (iataCode.toLowerCase() === query) return 0;
  if (cityNames.some((cityName) => wordsOf(cityName).join(' ').startsWith(query))) return 1;
  return hasWords([iataCode, ...cityNames, name, 'airport'].join(' '), typed) ? 2 : undefined;
}

/** The countries that words behind a city may mean: "TX", "California" or "Italy". */
function countriesNamed(words: string[]): string[] {
  const text = words.join(' ');
  const isState =
    Object.hasOwn(STATE_NAMES, text.toUpperCase()) ||
    Object.values(STATE_NAMES).some((state) => hasWords(state, words));
  return [...(isState ? ['US'] : []), ...matchingCountries(allCountries(), text).map(({ code }) => code)];
}

export function searchAirports(text: string, { limit, loungesOnly }: { limit: number; loungesOnly: boolean }) {
  const candidates = loungesOnly
    ? AIRPORTS.filter(({ code }) => loungesOf(code).length > 0).map(toItem)
    : [...METROS.map(toMetroItem), ...AIRPORTS.map(toItem)];
  const find = (typed: string[]): AirportOrAreaItem[] =>
    candidates
      .flatMap((item) => {
        const rank = rankOf(item, typed);
        return rank === undefined ? [] : [{ item, rank }];
      })
      .sort((a, b) => a.rank - b.rank)
      .map(({ item }) => item);

  // "D.C." is one word.
  const typed = wordsOf(text.replace(/\b([a-z])\.(?=[a-z]\b)/gi, '$1'));
  let found = typed.length > 0 ? find(typed) : [];
  for (let end = typed.length - 1; found.length === 0 && end > 0; end -= 1) {
    const countries = countriesNamed(typed.slice(end));
    found = find(typed.slice(0, end)).filter(({ country }) => countries.includes(country));
  }
  return found.slice(0, limit);
}

const KM_PER_MILE = 1.609;
const SEARCH_RADIUS_KM = 500;

export function nearestAirports(position: Point, { limit, loungesOnly }: { limit: number; loungesOnly: boolean }) {
  const candidates = loungesOnly ? AIRPORTS.filter(({ code }) => loungesOf(code).length > 0) : AIRPORTS;
  return within(candidates, position, SEARCH_RADIUS_KM)
    .slice(0, limit)
    .map((airport) => ({
      ...toItem(airport),
      distanceInMiles: Math.round((distanceKm(airport, position) / KM_PER_MILE) * 10) / 10,
    }));
}
