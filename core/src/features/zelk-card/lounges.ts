/*
 * Turns lounge data into what the app shows: icons for amenities, distances, and sentences about
 * visits and guests. The functions are independent of each other and keep no state; missing input
 * leads to a fallback, an empty text or `undefined`.
 */
import { EntitlementType } from './vocabulary';

export const priorityPassStrings = {
  PRIORITY_PASS_NO_ELIGIBLE_VISITS: 'No eligible visits',
  PRIORITY_PASS_NO_ELIGIBLE_VISITS_INSTRUCTION:
    'Visit a Priority Pass lounge and charge the additional guest fee to your Morvane card to redeem this benefit.',
  PRIORITY_PASS_MORVANE_CARD_REQUIRED: 'Morvane card required',
  PRIORITY_PASS_REDEEMED: 'Redeemed',
} as const;

/**
 * A `Map` has no inherited keys, so a code such as "constructor" gets the fallback icon and not a
 * property of `Object.prototype`.
 */
const AMENITY_ICONS = new Map(
  Object.entries({
    AIRCON: 'fan-regular',
    ALCOHOL: 'cocktail-regular',
    CONF: 'group-circle-regular',
    DISABLE: 'wheelchair-regular',
    FAX: 'document-lines-regular',
    FLTINFO: 'plane-up-regular',
    INTERNT: 'link-simple-regular',
    NEWSMAG: 'document-stack-regular',
    NOSMOKE: 'warning-circle-regular',
    REFRESH: 'fork-knife-vertical-regular',
    SHOWER: 'bathtub-regular',
    TEL: 'phone-receiver-regular',
    TV: 'desktop-computer-regular',
    WIFI: 'wifi-regular',
  }),
);

export const getPriorityPassAmenityIcon = (code: string) => AMENITY_ICONS.get(code) ?? 'check-circle-regular';

export const getPriorityPassAmenityIcons = (codes: string[]) =>
  codes.map((code) => ({ code, icon: getPriorityPassAmenityIcon(code) }));

export function formatDistance(miles?: number | null): string {
  // Tests for the missing values by name because 0 miles is a real distance and must read "0.0mi".
  if (miles === undefined || miles === null) return '';
  // The unrounded value picks the branch: 9.99 gives "10.0mi", 10.4 gives "10mi".
  return `${miles < 10 ? miles.toFixed(1) : Math.round(miles)}mi`;
}

/**
 * Keeps the order of the airports and includes those exactly at the maximum. An airport whose
 * distance is unknown is left out, where a plain comparison would let `null` count as 0.
 */
export const filterAirportsByDistance = <Airport extends { distanceInMiles?: number | null }>({
  airports,
  maxDistanceInMiles,
}: {
  airports: Airport[];
  maxDistanceInMiles: number;
}) =>
  airports.filter(
    ({ distanceInMiles }) => typeof distanceInMiles === 'number' && distanceInMiles <= maxDistanceInMiles,
  );

const visits = (count: number) => (count === 1 ? 'visit' : 'visits');

interface LoungeMembership {
  memberEntitlements?: { entitlementType: string; entitlementDetails?: { remaining?: number } };
}

/**
 * A limited membership without a count reads "0 visits remaining". A missing membership or an
 * entitlement of another type gives `undefined`, so the caller must be ready to show nothing.
 */
export function getEntitlementText(membership?: LoungeMembership): string | undefined {
  const { entitlementType, entitlementDetails } = membership?.memberEntitlements ?? {};
  if (entitlementType === EntitlementType.UNLIMITED) return 'Unlimited visits';
  if (entitlementType !== EntitlementType.LIMITED) return undefined;
  const remaining = entitlementDetails?.remaining ?? 0;
  return `${remaining} ${visits(remaining)} remaining`;
}

/**
 * The outer default allows a call without an argument, the inner ones an object with fields left
 * out; `null` is not replaced by either.
 */
export const formatEligibleGuestMessage = ({ eligibleGuestCount = 0, redemptionWindowDays = 0 } = {}) =>
  `You have ${eligibleGuestCount} eligible guest ${visits(eligibleGuestCount)} in the past ${redemptionWindowDays} days`;
