import type { MortgageOptimization } from './constants';

/** Amounts are in dollars. */
export interface HomeListing {
  /** The `propertyId` of every property request. */
  listingId: string;
  /** The estimated monthly payment for this member. */
  monthlyMortgage?: number | null;
  listPrice?: number;
  street: string;
  neighborhood?: string;
  city: string;
  state?: string;
  propertyType?: string;
  latitude?: number | null;
  longitude?: number | null;
  /** In square feet. */
  livingArea?: number | null;
  bedroomsTotal?: number | null;
  bathroomsTotal?: number | null;
  yearBuilt?: number | null;
  hasPool?: boolean | null;
  hasGarage?: boolean | null;
  hasBasement?: boolean | null;
  listingActive?: boolean;
  primaryListingImageUrl?: string;
  photosCount?: number;
}

export interface HomePhoto {
  url: string;
  label: string;
}

export interface School {
  schoolName?: string;
  gradeLow?: string;
  gradeHigh?: string;
  /** In miles. */
  distance?: number;
  /** Out of 10. */
  rating?: number;
}

export interface PropertyDetails extends HomeListing {
  description: string;
  zipCode?: string;
  /** Without it, nobody knows when an open house begins. */
  timeZone?: string;
  photos: HomePhoto[];
  schools: (School | null)[];
  /** Clock times in `timeZone`. */
  openHouse?: { startTime: string; endTime: string } | null;
  /** Earned by buying this home through us. */
  zelkPoints?: number | null;
  favorited: boolean;
}

export interface PropertyPricing {
  monthlyPayment: number;
  principalAndInterest?: number;
  propertyTax?: number;
  homeInsurance?: number;
  mortgageInsurance?: number;
  hoa?: number;
  interestRate?: number;
  downPayment?: number;
  closingCosts?: number;
  /** What the member's points would take off the down payment. */
  pointsSavings?: number;
  favorited: boolean;
}

/** Null doesn't constrain the search. */
interface SizeFilter {
  minimumLivingArea?: number | null;
  maximumLivingArea?: number | null;
  minimumBedroomsTotal?: number | null;
  minimumBathroomsTotal?: number | null;
}

interface FeatureFilter {
  hasPool?: boolean | null;
  hasGarage?: boolean | null;
  hasBasement?: boolean | null;
}

export interface BuyingPowerPreferences extends SizeFilter {
  maxPaymentAmount?: number | null;
  mortgageOptimization?: MortgageOptimization | null;
}

export interface BuyingPowerProfile {
  annualIncome?: number | null;
  /** Debt payments per month. */
  liabilitiesSum?: number | null;
  manualFicoScore?: number | null;
  experianFicoScore?: number | null;
  buyingPowerPreferences?: BuyingPowerPreferences | null;
}

export interface SearchPreferences extends BuyingPowerPreferences, FeatureFilter {
  googlePlaceId?: string;
  latitude?: number;
  longitude?: number;
  keywordSearch?: string;
  isNewConstruction?: boolean;
}

/** Where to search: a place from the address search, or a position. */
export interface SearchArea extends Pick<SearchPreferences, 'googlePlaceId' | 'latitude' | 'longitude'> {
  label: string;
  sessionToken?: string;
}

export interface PropertySearchParams {
  /** Also stores the search's values in the buying profile. */
  updateProfile: boolean;
  maxPaymentAmount?: number | null;
  mortgageOptimization: MortgageOptimization;
  pageCount: number;
  annualIncome: number;
  liabilitiesSum: number;
  ficoScore: number;
  lastRetrieved?: null;
  searchRadiusMiles?: number;
  location:
    | { latitude?: number | null; longitude?: number | null; isDefaultLocation: boolean }
    | { googlePlaceId: string; isDefaultLocation: boolean; sessionToken?: string };
  filter?: SizeFilter & FeatureFilter & { minimumYearBuilt?: number | null; standardStatus?: string[] | null };
  keywordSearch?: string;
}

export interface PropertyTourRequest {
  propertyId: string;
  desiredTourDateTimes: [string];
  email?: string | null;
  phoneNumber?: string | null;
  userQuery: string;
  hasExclusiveAgentAgreement: boolean;
}

export interface AgentRequest {
  googlePlaceId: string;
  googlePlaceSessionToken?: string;
  userQuery: string;
  hasExclusiveAgentAgreement: boolean;
}

export interface AgentMatch {
  status: 'NONE' | 'PENDING' | 'MATCHED';
  agent?: { name: string; brokerage: string; phoneNumber: string; emailAddress: string; photoUrl?: string };
  /** The homes and areas that the member asked about, newest first. */
  requests: { subject: string; label: string; tourAt?: string; timeZone?: string }[];
}

export interface PrescreeningSubmission {
  preScreeningQuestionnaire: { buyingTimeline: string; languagePreference: string; needsFinancingHelp: boolean };
  eventType: 'TOUR_REQUEST' | 'AGENT_REQUEST';
}
