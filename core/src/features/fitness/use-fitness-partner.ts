/*
 * Reads the editorial content of fitness partners from the content service and flattens it into
 * `FitnessPartner`. One hook asks for a single partner by content id, the other loads all of them
 * and searches the list. Both find the record through `contentIdOf` and reshape it with
 * `toFitnessPartner`, and the result carries the caller's `brand`, not the id the content is filed
 * under.
 */
import type { TierBenefitTableRecord } from '@core/services/content/fragments/tier-benefit-table';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useEffect } from 'react';
import {
  FITNESS_PARTNER_QUERY_V3,
  FITNESS_PARTNERS_QUERY,
  type FitnessPartnerBenefit,
  type FitnessPartnerV3Record,
  SOULCYCLE_ID,
} from './partner-content';
import { isSoulCycle } from './rules';

export interface FitnessPartner {
  id: string;
  name: string;
  brand: string;
  heroImage?: string;
  vectorLogo?: string;
  logoV2?: string;
  instructorFallbackImage?: string;
  coverBadgeText?: string;
  loyaltyMultiplier?: number;
  /** Markdown. */
  additionalClassDetailDescription?: string;
  cancellationText?: string;
  cancellationLateText?: string;
  benefits: FitnessPartnerBenefit[];
  tierTables: TierBenefitTableRecord[];
}

/**
 * Shared, so that `fitnessPartners` keeps its identity between renders until data arrives; a fresh
 * `[]` would look like a change to effects that depend on it.
 */
const NONE: FitnessPartnerV3Record[] = [];

/**
 * Turns the null of an unset text or number into undefined and a missing list into an empty one,
 * so callers can map over `benefits` and `tierTables` unchecked.
 */
export const toFitnessPartner = (record: FitnessPartnerV3Record, brand: string): FitnessPartner => ({
  id: record.id,
  name: record.name,
  brand,
  heroImage: record.heroImage?.responsiveImage?.src,
  vectorLogo: record.vectorLogo?.url,
  logoV2: record.logoV2?.responsiveImage?.src ?? record.logoV2?.url,
  instructorFallbackImage: record.instructorFallbackImage?.url,
  coverBadgeText: record.coverBadgeText ?? undefined,
  loyaltyMultiplier: record.loyaltyMultiplier ?? undefined,
  additionalClassDetailDescription: record.additionalClassDetailDescription ?? undefined,
  cancellationText: record.cancellationText ?? undefined,
  cancellationLateText: record.cancellationLateText ?? undefined,
  benefits: record.benefits ?? [],
  tierTables: record.content ?? [],
});

/**
 * Whichever brand `isSoulCycle` accepts is filed under `SOULCYCLE_ID`; any other brand is its own
 * content id.
 */
const contentIdOf = (brand: string) => (isSoulCycle(brand) ? SOULCYCLE_ID : brand);

/** A partner's editorial content; absent while it loads and when it couldn't be read. */
export function useFitnessPartner(brand?: string) {
  const lpid = brand ? contentIdOf(brand) : undefined;
  const { data, loading, error } = useContentQuery(FITNESS_PARTNER_QUERY_V3, {
    variables: { lpid },
    skip: !lpid,
    useCache: true,
  });

  useEffect(() => {
    if (!error) return;
    const message = error.fetchError?.message ?? JSON.stringify(error);
    console.warn('FITNESS_PARTNER_QUERY_V3 failed', { error: message, lpid });
  }, [error, lpid]);

  // The partner is rebuilt on each render, so its identity is no use as an effect dependency.
  const record = data?.fitnessPartnerV3;
  return { fitnessPartner: record && brand ? toFitnessPartner(record, brand) : undefined, isLoading: loading, error };
}

/** All partners, for a list that mixes them. */
export function useFitnessPartners() {
  const { data } = useContentQuery(FITNESS_PARTNERS_QUERY, { useCache: true });
  const fitnessPartners = data?.allFitnessPartnerV3s ?? NONE;
  return {
    fitnessPartners,
    findPartner(brand: string): FitnessPartner | undefined {
      const record = fitnessPartners.find(({ lpid }) => lpid === contentIdOf(brand));
      return record && toFitnessPartner(record, brand);
    },
  };
}
