import type { MerchantRecord } from '@core/features/merchants/types';

export enum RestaurantSortBy {
  DISTANCE = 'distance',
  RATING = 'rating',
  POPULARITY = 'popularity',
}

export const SORT_BY_RATING = RestaurantSortBy.RATING;
export const SORT_BY_DISTANCE = RestaurantSortBy.DISTANCE;

/** A restaurant search. The service takes the fields under these names. */
export interface RestaurantSearchFilters {
  query?: string;
  sort_by?: string;
  cuisine?: string[];
  /** 1 for "$" to 4 for "$$$$". */
  priceRating?: number[];
  partySize?: number;
  /** "2026-12-17T19:30-05:00" */
  datetime?: string;
  latitude?: number;
  longitude?: number;
}

export const WEEKDAY_NAMES = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
export type WeekdayName = (typeof WEEKDAY_NAMES)[number];

/** Points for each dollar, by the day of the visit. */
export interface PointMultipliers {
  multiplier?: { [Day in WeekdayName]?: number };
  multipliers?: { [Day in WeekdayName]?: { baseMultiplier: number } };
  /** The day's `baseMultiplier` is the one to show. */
  showBaseMultiplier?: boolean;
}

/** A free table that a search found. */
export interface RestaurantTimeSlot {
  /** On the restaurant's clock: "7:30PM". */
  time: string;
  bookingUrl: string;
  /** "default" for an ordinary table, else the kind: "high top". */
  tableType?: string;
}

/** What a restaurant search knows of each result. */
export interface Restaurant extends MerchantRecord, PointMultipliers {
  cuisine?: string;
  /** 1 to 4. */
  priceRating?: number;
  rating?: number;
  neighborhood?: string;
  city?: string;
  /** A picture of the place. */
  picture?: string;
  /** One of the program's best restaurants. */
  exclusive?: boolean;
  /** For the party and time of the search. */
  timeSlots?: RestaurantTimeSlot[];
}

/** A city in which restaurants can be searched, as the service lists it. */
export interface DiningCityRecord {
  id?: number;
  name: string;
  latitude: number;
  longitude: number;
}

/** As screens show it. No city is chosen when the id isn't above 0: the search goes around the member. */
export interface DiningCity {
  id: number;
  title: string;
  latitude: number;
  longitude: number;
}

export enum RewardsEligibilityEnum {
  ELIGIBLE = 'ELIGIBLE',
  INELIGIBLE = 'INELIGIBLE',
  OPT_OUT = 'OPT_OUT',
}

/** A reward of the restaurant's own loyalty program. */
export interface LoyaltyReward {
  walletCode: string;
  discountObjectNumber: string;
  rewardName: string;
  rewardType?: string;
  balance?: number;
}
