/*
 * Reads the gym partner's texts from the content service and shapes them for the screens.
 * `toPromo` regroups one flat record by the member's standing, and `getPromoConfig` then picks the
 * group that fits the member details, or none. The three hooks read through the cache and hand on
 * the loading and error state beside their result, so that a caller can tell an answer without
 * texts from one that hasn't come.
 */
import { EQUINOX_BENEFITS_QUERY } from '@core/features/fitness/partner-content';
import { getEquinoxLinkStatusVariant, mapCmsBenefitsToSignUpBenefits } from '@core/features/gym/rules';
import type { EquinoxMemberDetails } from '@core/features/gym/types';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

type Text = string | null;

interface PromoRecord {
  unlinkedCardTitle: Text;
  unlinkedCardDescription: Text;
  unlinkedSheetBody: Text;
  unlinkedCta: Text;
  prelinkedCardTitle: Text;
  prelinkedCardDescription: Text;
  prelinkedSheetBody: Text;
  prelinkedCta: Text;
  linkedSheetBody: Text;
  raffleTitle: Text;
  checkInTitle: Text;
  checkInDescription: Text;
  checkInCounterText: Text;
  termsCta: Text;
  termsUrl: Text;
  /**
   * Either level may be null. `toPromo` takes the cropped image first, then the plain url, then
   * null.
   */
  raffleHero: { url: Text; responsiveImage: { src: Text } | null } | null;
}

export const EQUINOX_PROMO_QUERY = graphql<{ equinox: PromoRecord | null }>(`
  query EquinoxPromo {
    equinox {
      unlinkedCardTitle
      unlinkedCardDescription
      unlinkedSheetBody
      unlinkedCta
      prelinkedCardTitle
      prelinkedCardDescription
      prelinkedSheetBody
      prelinkedCta
      linkedSheetBody
      raffleTitle
      checkInTitle
      checkInDescription
      checkInCounterText
      termsCta
      termsUrl
      raffleHero { url responsiveImage(imgixParams: { w: 800, h: 540, fit: crop }) { src } }
    }
  }
`);

/** The body is Markdown. */
export interface PromoSheet {
  title: Text;
  body: Text;
  cta: Text;
}

/** A linked member gets the sheet only. */
export const toPromo = (record: PromoRecord) => ({
  signup: {
    card: { title: record.unlinkedCardTitle, description: record.unlinkedCardDescription },
    sheet: { title: record.raffleTitle, body: record.unlinkedSheetBody, cta: record.unlinkedCta },
  },
  pending: {
    card: { title: record.prelinkedCardTitle, description: record.prelinkedCardDescription },
    sheet: { title: record.raffleTitle, body: record.prelinkedSheetBody, cta: record.prelinkedCta },
  },
  linked: { sheet: { title: record.raffleTitle, body: record.linkedSheetBody, cta: null } },
  checkIn: {
    title: record.checkInTitle,
    description: record.checkInDescription,
    counterText: record.checkInCounterText,
  },
  termsCta: record.termsCta,
  termsUrl: record.termsUrl,
  raffleHero: record.raffleHero?.responsiveImage?.src ?? record.raffleHero?.url ?? null,
});

/**
 * Derived from `toPromo`, so a group that is added or renamed there is type-checked in
 * `getPromoConfig` without a second declaration.
 */
export type EquinoxPromo = ReturnType<typeof toPromo>;

export function useEquinoxPromo() {
  const { data, loading, error } = useContentQuery(EQUINOX_PROMO_QUERY, { useCache: true });
  // `promo` is null while loading, after a failure without data, and when the answer has no
  // `equinox` record. `isLoading` and `isError` tell these apart.
  return { promo: data?.equinox ? toPromo(data.equinox) : null, isLoading: loading, isError: Boolean(error), error };
}

export interface PromoConfig {
  card: { title: Text; description: Text } | null;
  sheet: PromoSheet;
  /**
   * Null goes with the sheet of a linked member, whose `cta` is null too.
   */
  ctaAction: 'signup' | 'link' | null;
}

interface PromoInput {
  promo: EquinoxPromo | null;
  memberDetails?: EquinoxMemberDetails | null;
}

export function getPromoConfig({ promo, memberDetails }: PromoInput): PromoConfig | null {
  if (!promo) return null;
  // Without member details both values are undefined, and the rules answer `signup` to that. A
  // caller whose details are still loading therefore gets the sign-up promotion.
  const { linkStatus, equinoxMembershipInfo } = memberDetails ?? {};
  const variant = getEquinoxLinkStatusVariant(linkStatus, equinoxMembershipInfo?.membershipStatus);
  if (variant === 'signup') return { ...promo.signup, ctaAction: 'signup' };
  if (variant === 'linked') return { ...promo.linked, card: null, ctaAction: null };
  // Several accounts under one email lead to connecting, like a pending link. USER_UNLINKED with
  // an ACTIVE membership is neither, so it gets null and no promotion.
  const isInvited = variant === 'pending' || linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED';
  return isInvited ? { ...promo.pending, ctaAction: 'link' } : null;
}

/** What a new member of the gym gets, as the content service lists it. */
export function useEquinoxBenefits() {
  const { data, loading: isLoading, error } = useContentQuery(EQUINOX_BENEFITS_QUERY, { useCache: true });
  return { benefits: mapCmsBenefitsToSignUpBenefits(data?.equinox?.benefits), isLoading, error };
}

const EQUINOX_ABOUT_QUERY = graphql<{ equinox: { aboutText: Text } | null }>(`
  query EquinoxAbout { equinox { aboutText } }
`);

export function useEquinoxAbout() {
  const { data, loading, error, refetch } = useContentQuery(EQUINOX_ABOUT_QUERY, { useCache: true });
  const currentData = data?.equinox?.aboutText ?? undefined;
  // True once an answer is there, even if its text is null. `currentData` is undefined in that
  // case as well as before the answer.
  const isSuccess = data !== undefined;
  return { currentData, isSuccess, isFetching: loading, isError: Boolean(error), error, refetch };
}
