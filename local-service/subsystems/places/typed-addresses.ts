import { withoutTypedUnit, writeOutHalves } from '@core/features/residence/address';
import { normalizeState } from '@core/services/format/us-states';
import { addressNear } from '../town/addresses.ts';
import { CITIES, type City, cityNamed, STATE_NAMES } from '../town/cities.ts';
import type { Place } from './directory.ts';

const PREFIX = 'typed-';
const MOST_KM_FROM_CENTER = 2;

/** As the post office writes them out. */
const ROAD_KINDS: Record<string, string> = {
  ave: 'Avenue',
  blvd: 'Boulevard',
  ct: 'Court',
  dr: 'Drive',
  ln: 'Lane',
  pkwy: 'Parkway',
  pl: 'Place',
  rd: 'Road',
  st: 'Street',
  ter: 'Terrace',
};

/** "48 Alder Ct" → "48 Alder Court" */
export const withLongRoads = (text: string) =>
  text.replace(/[a-z]+\b\.?/gi, (word) => ROAD_KINDS[word.toLowerCase().replace('.', '')] ?? word);

const titled = (text: string) => text.replace(/(^|[\s-])(\p{Ll})/gu, (letter) => letter.toUpperCase());

const AMERICAN_CITIES = CITIES.filter(({ countryCode }) => countryCode === 'US');

/** Its number may not have been typed yet. */
const BEGUN_UNIT = /[\s,]+(#|(apartment|apt|unit|suite|ste|floor)\b\.?)\s*$/i;

/** Places are buildings. Whoever needs the unit, as in "48 Alder Court, Apt 5B", asks for it separately. */
const withoutUnit = (address: string) =>
  withoutTypedUnit(address)
    .replace(BEGUN_UNIT, '')
    .replace(/^[\s,]+|[\s,]+(?=,|$)/g, '');

const STATE_AT_END = new RegExp(
  `^(.*?[^\\s,])[\\s,]+(${Object.values(STATE_NAMES).join('|')}|[a-z]\\.[a-z]\\.)(\\s+\\d{5}(?:-\\d{4})?)?$`,
  'i',
);

/** "…, Brooklyn, New York" or "N.Y." → "…, Brooklyn, NY". Right after the street, New York is the city. */
function withStateCode(text: string): string {
  const [, before = '', state = '', zip = ''] = STATE_AT_END.exec(text) ?? [];
  const hasCity =
    before.includes(',') || AMERICAN_CITIES.some(({ name }) => before.toLowerCase().endsWith(name.toLowerCase()));
  return hasCity ? `${before}, ${normalizeState(state)}${zip}` : text;
}

export const tidyAddress = (typed: string) =>
  withStateCode(
    withoutUnit(writeOutHalves(typed))
      .trim()
      .replace(/,?\s*(usa|united states)$/i, ''),
  );

/** "…, Columbus, OH 43004" → the city, and the text before it. Without one it is the city that the demo plays in. */
function splitCity(text: string): [street: string, city: City] {
  const [, beforeZip = text, zip] = /^(.*\D)[\s,]+(\d{5})(?:-\d{4})?$/.exec(text) ?? [];
  const [, beforeState = beforeZip, state = ''] = /^(.*),?\s+([a-z]{2})$/i.exec(beforeZip) ?? [];
  const isState = Object.hasOwn(STATE_NAMES, state.toUpperCase()) && (zip !== undefined || beforeZip.includes(','));
  const rest = (isState ? beforeState : beforeZip).replace(/[\s,]+$/, '');
  const known = AMERICAN_CITIES.find(({ name }) => new RegExp(`[\\s,]${name}$`, 'i').test(rest));
  const [street = '', ...others] = (known ? rest.slice(0, -known.name.length) : rest).split(',');
  const typedCity = others.at(-1)?.trim();
  const near = known ?? AMERICAN_CITIES.find((city) => isState && city.state === state.toUpperCase());
  const base = near ?? cityNamed('Brooklyn');
  const name = known || !typedCity ? base.name : titled(typedCity);
  return [street, { ...base, name, state: isState ? state.toUpperCase() : base.state, zipCode: zip ?? base.zipCode }];
}

/**
 * Any American street address, such as a visitor's own, although the town doesn't have it. Its id holds the text, so
 * that it is found again.
 */
export function typedAddress(text: string): Place | undefined {
  const [streetText, city] = splitCity(text);
  const [, number, road = ''] = /^(\d+(?:-\d+)?[a-z]?)\s+(.*[a-z]{2}.*)$/i.exec(streetText.trim()) ?? [];
  if (!number) return undefined;
  const written = road.replace(/[a-z]+\.?$/i, withLongRoads);
  const street = `${number} ${titled(written)}`;
  const { latitude, longitude, neighborhood } = addressNear(city, MOST_KM_FROM_CENTER / 2, street);
  const id = PREFIX + Buffer.from(text).toString('base64url');
  return { id, name: street, street, city, latitude, longitude, neighborhood, types: ['street_address'] };
}

export const findTypedAddress = (id: string) =>
  id.startsWith(PREFIX) ? typedAddress(Buffer.from(id.slice(PREFIX.length), 'base64url').toString()) : undefined;
