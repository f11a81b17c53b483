import type { Point } from '@core/features/location/distance';
import { useIsElsewhere, useUserNeighborhood } from '@core/features/location/use-user-neighborhood';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { selectUserAccountCreatedOn, selectUserFirstName } from '@core/features/user/selectors';
import { formatPoints } from '@core/services/format/amounts';
import { toPastDay } from '@core/services/time/calendar-date';
import { useSelector } from 'react-redux';

export interface MemberFacts {
  firstName?: string;
  accountCreatedOn?: string;
  tierName?: string;
  points?: number;
  neighborhood?: string;
}

/** Undefined for a text about points while they aren't known: it would tell the member that they have none. */
export function interpolatePlacementText(text: string | null | undefined, facts: MemberFacts): string | undefined {
  if (!text || (facts.points === undefined && text.includes('{points}'))) return undefined;
  const tier = (facts.tierName ?? '').replace(/\s*tier\s*/gi, '').trim();
  const year = facts.accountCreatedOn ? toPastDay(facts.accountCreatedOn).getFullYear() : Number.NaN;
  const neighborhood = facts.neighborhood || 'your neighborhood';
  const values: Record<string, string> = {
    '{firstName}': facts.firstName ?? '',
    '{year}': Number.isNaN(year) ? '' : String(year).slice(-2),
    '{statusTier}': tier.charAt(0).toUpperCase() + tier.slice(1).toLowerCase(),
    '{points}': formatPoints(facts.points ?? 0),
    '{neighborhood}': neighborhood,
    '{{neighborhood.name}}': neighborhood,
  };
  // A function as the replacement, because a name may contain "$".
  return Object.entries(values).reduce((result, [key, value]) => result.replaceAll(key, () => value), text);
}

/**
 * Fills placeholders such as {firstName} and {neighborhood} in the service's texts. `place` is what they are about: the
 * member's neighborhood unless it is given, and unnamed where it lies elsewhere.
 */
export function usePlacementTextInterpolation(place?: Point) {
  const own = useUserNeighborhood().neighborhood;
  const neighborhood = useIsElsewhere(place) ? 'this area' : own;
  const firstName = useSelector(selectUserFirstName);
  const accountCreatedOn = useSelector(selectUserAccountCreatedOn);
  const { availablePoints: points, currentTierName: tierName } = useLoyaltyUser().loyaltyUser ?? {};
  return (text?: string | null) =>
    interpolatePlacementText(text, { firstName, accountCreatedOn, tierName, points, neighborhood });
}
