import { UserTierDisplayNames, UserTierNames } from '@core/features/loyalty/types';
import type {
  BenefitSelection,
  CmsGymBenefit,
  EquinoxLinkStatusVariant,
  EquinoxMemberDetails,
  EquinoxVariant,
  SignUpBenefit,
} from './types';

const VARIANT_BY_LINK_STATUS = new Map<string | null | undefined, EquinoxLinkStatusVariant>([
  ['USER_UNLINKED', 'link'],
  ['ACCESS_DENIED', 'link'],
  ['MULTIPLE_MEMBER_EMAIL_MATCHED', 'link'],
  ['PENDING', 'pending'],
  ['SINGLE_MEMBER_EMAIL_MATCHED', 'pending'],
  ['USER_LINKED', 'linked'],
]);

export function getEquinoxLinkStatusVariant(
  linkStatus?: string | null,
  membershipStatus?: string | null,
): EquinoxLinkStatusVariant {
  const isCanceled = membershipStatus === 'CANCELED' || membershipStatus === 'CANCELLED';
  if (isCanceled && (linkStatus === 'USER_LINKED' || linkStatus === 'USER_UNLINKED')) return 'signup';
  return VARIANT_BY_LINK_STATUS.get(linkStatus) ?? 'signup';
}

/** The member has connected a membership or joined, and the partner hasn't confirmed it yet. */
export const isBeingConfirmed = (details?: EquinoxMemberDetails | null) => details?.linkStatus === 'PENDING';

/** Goes by the link status alone, even for a canceled membership. */
export function getEquinoxVariant(isAuthenticated: boolean, details?: EquinoxMemberDetails | null): EquinoxVariant {
  if (!isAuthenticated) return 'unauthenticated';
  const variant = getEquinoxLinkStatusVariant(details?.linkStatus);
  return variant === 'link' || variant === 'pending' ? 'deterministic' : 'nonDeterministic';
}

const GYM_TIERS = ['BLUE', 'SILVER', 'GOLD', 'RODEDIZA'] as const;

/** Gym benefits know four tiers. Vantor reads as "Blue", so don't show the result as the member's own tier. */
export const getTierFromTierName = (tierName?: string | null) =>
  UserTierDisplayNames[GYM_TIERS.find((tier) => UserTierNames[tier] === tierName) ?? 'BLUE'];

export function getBenefitSelection(kind: string): BenefitSelection {
  if (kind === 'points') return '1000Points';
  return kind === 'spa' ? 'Spa' : 'PT';
}

export const mapCmsBenefitsToSignUpBenefits = (benefits?: readonly CmsGymBenefit[] | null): SignUpBenefit[] =>
  (benefits ?? []).flatMap(({ description, icon }) =>
    description ? { iconToken: icon?.derizName || 'check-regular', description } : [],
  );

export const buildEquinoxZelkLocationId = (facilityId?: string | null): string | undefined =>
  facilityId ? `loc=equinox=null=${facilityId}` : undefined;

/** A facility id may itself contain "=". */
export function getFacilityIdFromZelkLocationId(locationId?: string | null): string | undefined {
  const fields = locationId?.split('=') ?? [];
  return (fields[0] === 'loc' && fields.slice(3).join('=')) || undefined;
}

/** Capped at 100 and not rounded. */
export const calculateProgressPercentage = (value: number, total: number): number =>
  total <= 0 ? 0 : Math.min((value / total) * 100, 100);
