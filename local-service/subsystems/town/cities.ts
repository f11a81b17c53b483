import type { Point } from '@core/features/location/distance';
import { STATES } from '@core/services/format/us-states';
import { within } from './geo.ts';

export interface City extends Point {
  name: string;
  /** The state's code in the United States, else empty. */
  state: string;
  zipCode: string;
  countryCode: string;
  timeZone: string;
}

export interface Airport extends Point {
  code: string;
  name: string;
  city: City;
}

type CityRow = [name: string, state: string, zip: string, country: string, lat: number, lng: number, zone: string];

/** On a small map, a city's label gives way to those listed before it. */
const CITY_ROWS: CityRow[] = [
  ['New York', 'NY', '10019', 'US', 40.7614, -73.9776, 'America/New_York'],
  ['Los Angeles', 'CA', '90012', 'US', 34.0537, -118.2428, 'America/Los_Angeles'],
  ['Chicago', 'IL', '60614', 'US', 41.8837, -87.6324, 'America/Chicago'],
  ['Miami', 'FL', '33131', 'US', 25.7743, -80.1937, 'America/New_York'],
  ['San Francisco', 'CA', '94103', 'US', 37.7793, -122.4193, 'America/Los_Angeles'],
  ['Seattle', 'WA', '98101', 'US', 47.6062, -122.3321, 'America/Los_Angeles'],
  ['Denver', 'CO', '80202', 'US', 39.7392, -104.9903, 'America/Denver'],
  ['Austin', 'TX', '78701', 'US', 30.2672, -97.7431, 'America/Chicago'],
  ['Atlanta', 'GA', '30303', 'US', 33.749, -84.388, 'America/New_York'],
  ['Boston', 'MA', '02108', 'US', 42.3601, -71.0589, 'America/New_York'],
  ['Washington', 'DC', '20001', 'US', 38.9072, -77.0369, 'America/New_York'],
  ['Philadelphia', 'PA', '19107', 'US', 39.9526, -75.1652, 'America/New_York'],
  ['Portland', 'OR', '97204', 'US', 45.5152, -122.6784, 'America/Los_Angeles'],
  ['Phoenix', 'AZ', '85004', 'US', 33.4484, -112.074, 'America/Phoenix'],
  ['Nashville', 'TN', '37203', 'US', 36.1627, -86.7816, 'America/Chicago'],
  ['Honolulu', 'HI', '96815', 'US', 21.3069, -157.8583, 'Pacific/Honolulu'],
  ['Brooklyn', 'NY', '11201', 'US', 40.6943, -73.9903, 'America/New_York'],
  ['London', '', 'WC2N 5DN', 'GB', 51.5074, -0.1278, 'Europe/London'],
  ['Paris', '', '75004', 'FR', 48.8566, 2.3522, 'Europe/Paris'],
  ['Rome', '', '00186', 'IT', 41.9028, 12.4964, 'Europe/Rome'],
  ['Lisbon', '', '1100-148', 'PT', 38.7223, -9.1393, 'Europe/Lisbon'],
  ['Tokyo', '', '100-0005', 'JP', 35.6812, 139.7671, 'Asia/Tokyo'],
  ['Mexico City', '', '06000', 'MX', 19.4326, -99.1332, 'America/Mexico_City'],
  ['Toronto', '', 'M5H 2N2', 'CA', 43.6532, -79.3832, 'America/Toronto'],
  ['Sydney', '', '2000', 'AU', -33.8688, 151.2093, 'Australia/Sydney'],
];

export const CITIES: City[] = CITY_ROWS.map(([name, state, zipCode, countryCode, latitude, longitude, timeZone]) => ({
  name,
  state,
  zipCode,
  countryCode,
  latitude,
  longitude,
  timeZone,
}));

export function cityNamed(name: string): City {
  const city = CITIES.find((candidate) => candidate.name === name);
  if (!city) throw new Error(`No city is named ${name}.`);
  return city;
}

const CITY_RADIUS_KM = 80;

/** The nearest city; none out in the country. */
export const cityAt = (point: Point): City | undefined => within(CITIES, point, CITY_RADIUS_KM)[0];

const AIRPORT_ROWS: [code: string, name: string, city: string, lat: number, lng: number][] = [
  ['JFK', 'John F. Kennedy International Airport', 'New York', 40.6413, -73.7781],
  ['LGA', 'LaGuardia Airport', 'New York', 40.7769, -73.874],
  ['LAX', 'Los Angeles International Airport', 'Los Angeles', 33.9416, -118.4085],
  ['ORD', 'O’Hare International Airport', 'Chicago', 41.9742, -87.9073],
  ['MIA', 'Miami International Airport', 'Miami', 25.7959, -80.287],
  ['SFO', 'San Francisco International Airport', 'San Francisco', 37.6213, -122.379],
  ['SEA', 'Seattle-Tacoma International Airport', 'Seattle', 47.4502, -122.3088],
  ['DEN', 'Denver International Airport', 'Denver', 39.8561, -104.6737],
  ['AUS', 'Austin-Bergstrom International Airport', 'Austin', 30.1975, -97.6664],
  ['BOS', 'Logan International Airport', 'Boston', 42.3656, -71.0096],
  ['HNL', 'Daniel K. Inouye International Airport', 'Honolulu', 21.3187, -157.9225],
  ['LHR', 'Heathrow Airport', 'London', 51.47, -0.4543],
  ['CDG', 'Charles de Gaulle Airport', 'Paris', 49.0097, 2.5479],
  ['FCO', 'Fiumicino Airport', 'Rome', 41.8003, 12.2389],
  ['LIS', 'Lisbon Airport', 'Lisbon', 38.7756, -9.1354],
  ['HND', 'Haneda Airport', 'Tokyo', 35.5494, 139.7798],
  ['MEX', 'Mexico City International Airport', 'Mexico City', 19.4361, -99.0719],
];

export const AIRPORTS: Airport[] = AIRPORT_ROWS.map(([code, name, city, latitude, longitude]) => ({
  code,
  name,
  city: cityNamed(city),
  latitude,
  longitude,
}));

export const COUNTRY_NAMES: Readonly<Record<string, string>> = {
  US: 'United States',
  GB: 'United Kingdom',
  FR: 'France',
  IT: 'Italy',
  PT: 'Portugal',
  JP: 'Japan',
  MX: 'Mexico',
  CA: 'Canada',
  AU: 'Australia',
};

export const STATE_NAMES: Readonly<Record<string, string>> = Object.fromEntries(
  STATES.map(({ id, label }) => [id, label]),
);
