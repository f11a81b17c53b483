/*
 * Decides which airlines fly nonstop between two airports, who operates a flight and where
 * passengers can change planes. All of it is worked out from constant tables, so the same airports
 * give the same answer each time. A nonstop needs a hub at one end, two airports that the airline
 * serves and a distance within its range and the airports' own limits. For connections, the hubs
 * of an airline's partner are added to its own.
 */
import type { FlightOwner } from '@travel/flights/types';
import { type Airport, findAirport, type Region } from '../airports/directory.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { distanceKm } from '../town/geo.ts';

export interface Carrier {
  code: string;
  name: string;
  /**
   * Airports in this region are served even when they aren't gateways.
   */
  home: Region;
  /**
   * Airport codes. A nonstop flight has to start or end at one of them.
   */
  hubs: string[];
  /** Sells its own flights together with those of this airline. */
  partner?: string;
  /** The transfer partner whose points pay for award seats. */
  lpid?: string;
  /**
   * The longest nonstop flight, with the limit itself still allowed.
   */
  rangeKm: number;
  /** Against the market's average fare. */
  priceLevel: number;
}

/**
 * What a line of the table may set differently from the defaults in carrier.
 */
interface Options extends Partial<Pick<Carrier, 'partner' | 'lpid' | 'rangeKm' | 'priceLevel'>> {
  home?: Region;
}

/**
 * Hubs are split at single spaces. The options come last and replace the defaults: B6 gets a range
 * of 6400 instead of 14,000, while UA keeps both the range and the price level of 1.
 */
const carrier = (code: string, name: string, hubs: string, options: Options = {}): Carrier => ({
  code,
  name,
  hubs: hubs.split(' '),
  home: 'north-america',
  rangeKm: 14_000,
  priceLevel: 1,
  ...options,
});

// biome-ignore format: one airline a line
export const CARRIERS: Carrier[] = [
  carrier('UA', 'United Airlines', 'EWR IAD ORD DEN SFO LAX', { partner: 'LH', lpid: '5003' }),
  carrier('DL', 'Delta Air Lines', 'JFK LGA BOS ATL SEA LAX', { partner: 'KL', priceLevel: 1.08 }),
  carrier('AA', 'American Airlines', 'JFK LGA PHL DCA MIA ORD DFW LAX', { partner: 'BA', priceLevel: 0.97 }),
  carrier('B6', 'JetBlue', 'JFK BOS MCO SJU LAX', { lpid: '5021', rangeKm: 6400, priceLevel: 0.88 }),
  carrier('AS', 'Alaska Airlines', 'SEA PDX SFO SAN', { lpid: '5001', rangeKm: 5000, priceLevel: 0.94 }),
  carrier('AC', 'Air Canada', 'YYZ YVR', { partner: 'UA', lpid: '0062', priceLevel: 0.93 }),
  carrier('BA', 'British Airways', 'LHR LGW', { home: 'europe', partner: 'AA', lpid: '5030', priceLevel: 1.05 }),
  carrier('VS', 'Virgin Atlantic', 'LHR', { home: 'europe', partner: 'DL', lpid: '5010' }),
  carrier('AF', 'Air France', 'CDG', { home: 'europe', partner: 'DL', lpid: '5011', priceLevel: 1.03 }),
  carrier('KL', 'KLM', 'AMS', { home: 'europe', partner: 'DL', lpid: '5011', priceLevel: 0.98 }),
  carrier('LH', 'Lufthansa', 'FRA', { home: 'europe', partner: 'UA', priceLevel: 1.04 }),
  carrier('IB', 'Iberia', 'MAD', { home: 'europe', partner: 'AA', priceLevel: 0.92 }),
  carrier('TK', 'Turkish Airlines', 'IST', { home: 'europe', partner: 'UA', lpid: '2362', priceLevel: 0.9 }),
  carrier('EK', 'Emirates', 'DXB', { home: 'middle-east', partner: 'UA', lpid: '4616', priceLevel: 1.1 }),
  carrier('EY', 'Etihad Airways', 'AUH', { home: 'middle-east', partner: 'B6', lpid: '5040', priceLevel: 0.96 }),
  carrier('JL', 'Japan Airlines', 'HND NRT', { home: 'asia', partner: 'AA', priceLevel: 1.06 }),
  carrier('KE', 'Korean Air', 'ICN', { home: 'asia', partner: 'DL' }),
  carrier('CX', 'Cathay Pacific', 'HKG', { home: 'asia', partner: 'AA' }),
  carrier('SQ', 'Singapore Airlines', 'SIN', { home: 'asia', partner: 'UA', rangeKm: 15_500, priceLevel: 1.12 }),
  carrier('QF', 'Qantas', 'SYD', { home: 'oceania', partner: 'AA', rangeKm: 14_500, priceLevel: 1.08 }),
  carrier('LA', 'LATAM', 'GRU', { home: 'south-america', partner: 'DL', priceLevel: 0.94 }),
];

const byCode = new Map(CARRIERS.map((each) => [each.code, each]));

/**
 * An airline without a partner passes undefined, which finds nothing, as no carrier has an empty
 * code.
 */
export const findCarrier = (code: string | undefined): Carrier | undefined => byCode.get(code ?? '');

/** Subsidiaries that fly short routes under their parent's name. */
const REGIONAL: Record<string, [code: string, name: string]> = {
  DL: ['9E', 'Endeavor Air'],
  AA: ['MQ', 'Envoy Air'],
  AS: ['QX', 'Horizon Air'],
};
/**
 * A flight of exactly this length is no longer regional.
 */
const REGIONAL_KM = 900;

/**
 * The id comes from the code, so UA gives arl_ua, and the logo is drawn from the name.
 */
export const toOwner = (code: string, name: string): FlightOwner => ({
  id: `arl_${code.toLowerCase()}`,
  name,
  iataCode: code,
  logoSymbolUrl: pictureUrl('logo', 'mark', name, { width: 96, height: 96 }),
});

/**
 * At 600 km a DL flight is operated by 9E, at 900 km by DL itself. Airlines without a subsidiary
 * in the table operate all their flights themselves.
 */
export function operatorOf({ code, name }: Carrier, km: number): FlightOwner {
  const regional = km < REGIONAL_KM ? REGIONAL[code] : undefined;
  return regional ? toOwner(...regional) : toOwner(code, name);
}

/** These two send no flights further than this, nor abroad. */
const PERIMETER_KM: Record<string, number> = { LGA: 2500, DCA: 2500 };

/**
 * Looks only at the limit of the first airport, so flies calls it in both directions. An airport
 * without an entry has no limit. From LGA, 2500 km within the country passes, but any flight
 * abroad fails, however short.
 */
const isWithinPerimeter = (from: Airport, to: Airport, km: number) =>
  km <= (PERIMETER_KM[from.code] ?? Number.POSITIVE_INFINITY) &&
  (!PERIMETER_KM[from.code] || from.country === to.country);

/**
 * Gateways are open to every airline, other airports only to those at home in their region. BA can
 * thus fly from LHR to a gateway overseas, but not to a smaller airport there.
 */
const serves = ({ home }: Carrier, { region, isGateway }: Airport) => isGateway || region === home;

const hasHubAt = ({ hubs }: Carrier, { code }: Airport) => hubs.includes(code);

/** Whether an airline flies between two airports without a connection. */
export function flies(airline: Carrier, from: Airport, to: Airport): boolean {
  // These lookups come before the distance is worked out, and they rule out a pair of airports
  // where the airline has no hub.
  if (!(hasHubAt(airline, from) || hasHubAt(airline, to)) || !serves(airline, from) || !serves(airline, to))
    return false;
  const km = distanceKm(from, to);
  // Flights of 150 km or less are left out, and this also covers an airport paired with itself, at
  // a distance of zero.
  return km > 150 && km <= airline.rangeKm && isWithinPerimeter(from, to, km) && isWithinPerimeter(to, from, km);
}

/** Where its passengers can change planes. */
export const connectionsOf = ({ hubs, partner }: Carrier): Airport[] =>
  [...new Set([...hubs, ...(findCarrier(partner)?.hubs ?? [])])].flatMap((code) => findAirport(code) ?? []);
