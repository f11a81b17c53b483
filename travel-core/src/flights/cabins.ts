import { travelStrings } from '../texts/travel';
import { CabinClass } from './enums';
import type { Segment, Slice } from './types';

export const CabinClassTextMap: Record<CabinClass, string> = {
  [CabinClass.ECONOMY]: travelStrings.ECONOMY,
  [CabinClass.PREMIUM_ECONOMY]: travelStrings.PREMIUM_ECONOMY,
  [CabinClass.BUSINESS]: travelStrings.BUSINESS,
  [CabinClass.FIRST]: travelStrings.FIRST,
};

const NAMES_IN_SENTENCE = new Map<string | null | undefined, string>([
  [CabinClass.ECONOMY, 'economy'],
  [CabinClass.PREMIUM_ECONOMY, 'premium economy'],
  [CabinClass.BUSINESS, 'business'],
  [CabinClass.FIRST, 'first class'],
]);

/** The cabin's name for use inside a sentence. */
export const getCabinClassDisplayName = (cabinClass?: string | null): string | null =>
  NAMES_IN_SENTENCE.get(cabinClass) ?? null;

const getCabin = (segment: Segment) => segment.passengers?.[0]?.cabinClass;
const getCabins = (segments: Segment[]) => segments.flatMap((segment) => getCabin(segment) || []);
const isMixed = (values: string[]) => new Set(values).size > 1;

/** A segment that names no cabin doesn't make a slice mixed. */
export const hasMixedCabinClassesForSlice = ({ segments }: Pick<Slice, 'segments'>): boolean =>
  isMixed(getCabins(segments));

/** One line a segment, as in "JFK to ORD • Business"; null when all have the same cabin. */
export function getFormattedMixedCabinSegments(segments: Segment[]): string[] | null {
  if (!hasMixedCabinClassesForSlice({ segments })) return null;
  return segments.map((segment) => {
    const cabin = CabinClassTextMap[getCabin(segment) ?? CabinClass.ECONOMY] ?? travelStrings.ECONOMY;
    return `${segment.origin.iataCode} to ${segment.destination.iataCode} • ${cabin}`;
  });
}

export function getOverallCabinClass(slices?: Slice[] | null): string {
  const cabins = getCabins(slices?.flatMap(({ segments }) => segments) ?? []);
  if (!cabins[0]) return '';
  return isMixed(cabins) ? travelStrings.MIXED_CABIN : (CabinClassTextMap[cabins[0]] ?? '');
}

function getFareNames(slices: Slice[]): string[] {
  const brands = slices.flatMap(({ fareBrandName }) => fareBrandName || []);
  if (brands.length > 0) return brands;
  return slices
    .flatMap(({ segments }) => segments)
    .flatMap(({ passengers }) => passengers?.[0]?.cabinClassMarketingName || []);
}

/** Unlike `getOverallCabinClass`, this also counts different fares in one cabin as mixed. */
export function getAllOverallCabinClasses(slices?: Slice[] | null): [cabin: string, fareName: string] {
  const cabin = getOverallCabinClass(slices);
  if (!slices || !cabin) return ['', ''];
  const names = getFareNames(slices);
  if (cabin === travelStrings.MIXED_CABIN || isMixed(names)) return [travelStrings.MIXED_CABIN, ''];
  return [cabin, names[0] ?? ''];
}
