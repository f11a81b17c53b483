import type { Point } from '@core/features/location/distance';
import type { Motif } from '../pictures/catalog.ts';

export interface Area extends Point {
  name: string;
}

export interface City extends Point {
  id: string;
  name: string;
  region: { name: string; code: string };
  country: { name: string; code: string };
  timeZone: string;
  /** Hotels quote in it; the rates are in `currencies.ts`. */
  currency: string;
  /** Percent on the room's price. */
  taxPercent: number;
  motif: Motif;
  areas: Area[];
  /** Well-known places that members search for. */
  landmarks: Area[];
}

type Place = [name: string, latitude: number, longitude: number];
const toAreas = (places: Place[]): Area[] =>
  places.map(([name, latitude, longitude]) => ({ name, latitude, longitude }));

interface Row extends Omit<City, 'latitude' | 'longitude' | 'areas' | 'landmarks' | 'region' | 'country'> {
  at: [latitude: number, longitude: number];
  region: [name: string, code: string];
  country: [name: string, code: string];
  areas: Place[];
  landmarks: Place[];
}

const USA: Row['country'] = ['United States', 'US'];

const ROWS: Row[] = [
  {
    id: 'nyc',
    name: 'New York',
    region: ['New York', 'NY'],
    country: USA,
    at: [40.742, -73.987],
    timeZone: 'America/New_York',
    currency: 'USD',
    taxPercent: 14.75,
    motif: 'destination/city',
    areas: [
      ['SoHo', 40.7233, -74.003],
      ['Midtown', 40.7549, -73.984],
      ['Lower East Side', 40.715, -73.9843],
      ['Upper West Side', 40.787, -73.9754],
      ['Williamsburg', 40.7145, -73.9613],
    ],
    landmarks: [
      ['Central Park', 40.7812, -73.9665],
      ['Times Square', 40.758, -73.9855],
    ],
  },
  {
    id: 'mia',
    name: 'Miami',
    region: ['Florida', 'FL'],
    country: USA,
    at: [25.785, -80.165],
    timeZone: 'America/New_York',
    currency: 'USD',
    taxPercent: 13,
    motif: 'destination/beach',
    areas: [
      ['South Beach', 25.7826, -80.1341],
      ['Brickell', 25.7602, -80.1959],
      ['Wynwood', 25.8011, -80.1993],
    ],
    landmarks: [['Ocean Drive', 25.7807, -80.1307]],
  },
  {
    id: 'chi',
    name: 'Chicago',
    region: ['Illinois', 'IL'],
    country: USA,
    at: [41.886, -87.635],
    timeZone: 'America/Chicago',
    currency: 'USD',
    taxPercent: 17.4,
    motif: 'destination/city',
    areas: [
      ['River North', 41.8924, -87.6341],
      ['West Loop', 41.8825, -87.6447],
      ['Gold Coast', 41.9046, -87.6284],
    ],
    landmarks: [['Millennium Park', 41.8826, -87.6226]],
  },
  {
    id: 'lax',
    name: 'Los Angeles',
    region: ['California', 'CA'],
    country: USA,
    at: [34.052, -118.34],
    timeZone: 'America/Los_Angeles',
    currency: 'USD',
    taxPercent: 15.5,
    motif: 'destination/beach',
    areas: [
      ['West Hollywood', 34.09, -118.3617],
      ['Downtown', 34.0407, -118.2468],
      ['Venice', 33.9908, -118.4601],
    ],
    landmarks: [['Griffith Observatory', 34.1184, -118.3004]],
  },
  {
    id: 'sfo',
    name: 'San Francisco',
    region: ['California', 'CA'],
    country: USA,
    at: [37.785, -122.412],
    timeZone: 'America/Los_Angeles',
    currency: 'USD',
    taxPercent: 16.25,
    motif: 'destination/city',
    areas: [
      ['Union Square', 37.788, -122.4075],
      ['Hayes Valley', 37.7759, -122.4245],
      ['North Beach', 37.8061, -122.4103],
    ],
    landmarks: [['Ferry Building', 37.7955, -122.3937]],
  },
  {
    id: 'msy',
    name: 'New Orleans',
    region: ['Louisiana', 'LA'],
    country: USA,
    at: [29.953, -90.068],
    timeZone: 'America/Chicago',
    currency: 'USD',
    taxPercent: 16.2,
    motif: 'destination/old-town',
    areas: [
      ['French Quarter', 29.9584, -90.0644],
      ['Garden District', 29.9289, -90.0842],
      ['Warehouse District', 29.9441, -90.0705],
    ],
    landmarks: [['Jackson Square', 29.9574, -90.0629]],
  },
  {
    id: 'hnl',
    name: 'Honolulu',
    region: ['Hawaii', 'HI'],
    country: USA,
    at: [21.282, -157.832],
    timeZone: 'Pacific/Honolulu',
    currency: 'USD',
    taxPercent: 17.96,
    motif: 'destination/beach',
    areas: [
      ['Waikiki', 21.2793, -157.8292],
      ['Diamond Head', 21.2677, -157.815],
      ['Ala Moana', 21.2912, -157.8436],
    ],
    landmarks: [['Waikiki Beach', 21.2765, -157.8278]],
  },
  {
    id: 'par',
    name: 'Paris',
    region: ['Île-de-France', 'IDF'],
    country: ['France', 'FR'],
    at: [48.858, 2.342],
    timeZone: 'Europe/Paris',
    currency: 'EUR',
    taxPercent: 10,
    motif: 'destination/old-town',
    areas: [
      ['Le Marais', 48.859, 2.362],
      ['Saint-Germain-des-Prés', 48.8539, 2.3338],
      ['Montmartre', 48.8867, 2.3431],
      ['Latin Quarter', 48.8495, 2.3471],
    ],
    landmarks: [
      ['Eiffel Tower', 48.8584, 2.2945],
      ['The Louvre', 48.8606, 2.3376],
    ],
  },
  {
    id: 'lon',
    name: 'London',
    region: ['England', 'ENG'],
    country: ['United Kingdom', 'GB'],
    at: [51.512, -0.123],
    timeZone: 'Europe/London',
    currency: 'GBP',
    taxPercent: 20,
    motif: 'destination/city',
    areas: [
      ['Covent Garden', 51.5117, -0.124],
      ['Shoreditch', 51.5265, -0.0785],
      ['South Kensington', 51.4941, -0.1738],
    ],
    landmarks: [['Tower Bridge', 51.5055, -0.0754]],
  },
  {
    id: 'rom',
    name: 'Rome',
    region: ['Lazio', 'LAZ'],
    country: ['Italy', 'IT'],
    at: [41.897, 12.478],
    timeZone: 'Europe/Rome',
    currency: 'EUR',
    taxPercent: 10,
    motif: 'destination/old-town',
    areas: [
      ['Trastevere', 41.8896, 12.4694],
      ['Monti', 41.8952, 12.4936],
      ['Prati', 41.9077, 12.4623],
    ],
    landmarks: [['The Colosseum', 41.8902, 12.4922]],
  },
  {
    id: 'bcn',
    name: 'Barcelona',
    region: ['Catalonia', 'CT'],
    country: ['Spain', 'ES'],
    at: [41.389, 2.172],
    timeZone: 'Europe/Madrid',
    currency: 'EUR',
    taxPercent: 10,
    motif: 'destination/beach',
    areas: [
      ['Gothic Quarter', 41.3833, 2.1769],
      ['Eixample', 41.3925, 2.1622],
      ['Gràcia', 41.4036, 2.1568],
    ],
    landmarks: [['La Rambla', 41.3809, 2.173]],
  },
  {
    id: 'lis',
    name: 'Lisbon',
    region: ['Lisbon', '11'],
    country: ['Portugal', 'PT'],
    at: [38.714, -9.14],
    timeZone: 'Europe/Lisbon',
    currency: 'EUR',
    taxPercent: 6,
    motif: 'destination/old-town',
    areas: [
      ['Alfama', 38.7121, -9.1301],
      ['Chiado', 38.7107, -9.1422],
      ['Príncipe Real', 38.7166, -9.1487],
    ],
    landmarks: [['São Jorge Castle', 38.7139, -9.1335]],
  },
  {
    id: 'cun',
    name: 'Cancún',
    region: ['Quintana Roo', 'ROO'],
    country: ['Mexico', 'MX'],
    at: [21.133, -86.77],
    timeZone: 'America/Cancun',
    currency: 'USD',
    taxPercent: 21,
    motif: 'destination/beach',
    areas: [
      ['Hotel Zone', 21.1325, -86.747],
      ['Downtown', 21.1619, -86.8278],
    ],
    landmarks: [['Playa Delfines', 21.0607, -86.7795]],
  },
  {
    id: 'tyo',
    name: 'Tokyo',
    region: ['Kanto', '13'],
    country: ['Japan', 'JP'],
    at: [35.673, 139.735],
    timeZone: 'Asia/Tokyo',
    currency: 'JPY',
    taxPercent: 10,
    motif: 'destination/city',
    areas: [
      ['Shibuya', 35.6595, 139.7005],
      ['Ginza', 35.6717, 139.765],
      ['Asakusa', 35.7119, 139.7967],
    ],
    landmarks: [['Shibuya Crossing', 35.6595, 139.7004]],
  },
];

export const CITIES: City[] = ROWS.map(({ at: [latitude, longitude], region, country, ...row }) => ({
  ...row,
  latitude,
  longitude,
  region: { name: region[0], code: region[1] },
  country: { name: country[0], code: country[1] },
  areas: toAreas(row.areas),
  landmarks: toAreas(row.landmarks),
}));

/** What a dollar buys. */
export const DOLLAR_RATES: Readonly<Record<string, number>> = { USD: 1, EUR: 0.92, GBP: 0.79, JPY: 151 };
