import type { Point } from '@core/features/location/distance';
import type { MerchantCategory } from '@core/features/merchants/types';
import type { RecommendationModel, ZelkCategory } from '@core/features/placements/types';

export type FilterRecord = Record<string, unknown>;

type CampaignIds = (string | number)[];

/** UTC instants. */
export interface TimeRange {
  startDateTime?: string;
  endDateTime?: string;
}

/** The service's filter definitions and quick filters add further fields to each of these records. */
export interface DiningFilters extends FilterRecord {
  reservationTime?: TimeRange;
  availability?: { partySize?: number };
  benefits?: string[];
  hasMobileCheckout?: boolean;
  campaignIds?: CampaignIds;
  campaignFilters?: { campaignIds?: CampaignIds };
}

export interface FitnessFilters extends FilterRecord {
  classTime?: TimeRange;
}

export interface ExperienceFilters extends FilterRecord {
  timeAvailability?: TimeRange;
}

/** The filters of a listing, as placement and search requests carry them. */
export interface CategoryFilters extends FilterRecord {
  diningFilters?: DiningFilters;
  fitnessFilters?: FitnessFilters;
  experienceFilters?: ExperienceFilters;
  /** Free text that the service matches merchants against. */
  categoryOverrides?: Partial<Record<ZelkCategory, { vectorString: string }>>;
  /** Chosen through the chips of dining and experiences. */
  campaignFilters?: FilterRecord & { campaignIds?: CampaignIds };
  /** These two belong to the member-day listing. */
  campaignIds?: CampaignIds;
  campaignCategory?: string[];
}

export type CategoryFiltersState = CategoryFilters;

export interface FilterOption {
  key: string | number;
  displayName: string;
  /** Choosing the option narrows the listing to these campaigns. */
  campaignIds?: CampaignIds;
}

/** One control of the filter sheet, as the service describes it. */
export interface DynamicFilterDefinition {
  /** The value's place in the category's record: "benefits" or "availability.partySize". */
  key: string;
  displayName?: string;
  /** "toggle", "singleSelect", "multiSelect", "counter" or "dateTimeRange". */
  controlType: string;
  defaultValue?: unknown;
  constraints?: { min?: number; max?: number };
  groupKey?: string;
  options?: FilterOption[];
  /** The control works only while another one has this value. */
  enabledWhen?: { key: string; equals: unknown };
  /** What it is set to otherwise; null when missing. */
  disabledValue?: unknown;
}

/** By definition key. */
export type SheetValues = Record<string, unknown>;

export interface QuickFilter {
  key: string;
  label: string;
  iconName?: string;
  image?: string;
  filters: FilterRecord;
  query?: string;
  recommendationModel?: RecommendationModel;
  eligibleAudienceIds?: unknown[];
  type?: 'preset' | 'brand';
  /** "stack", the default, stays active when the member changes its fields. Any other is released then. */
  filterBehavior?: string;
  theme?: string;
  header?: string;
  category?: string;
}

export interface SearchInterpretation {
  category?: ZelkCategory;
  filters: CategoryFilters;
  recommendationModel?: RecommendationModel;
  /** When the text names a place to search around. */
  neighborhood?: string;
  coordinates?: Point;
}

export interface MerchantAiSummary {
  header?: string;
  bullets?: string[];
}

export interface NeighborhoodCategoryEntry {
  id: string;
  icon: string;
  label: string;
  categoryToken: string;
  merchantCategory: MerchantCategory | null;
}
