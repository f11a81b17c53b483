import type { PlaceSuggestion } from '@core/features/places/types';

/** A suggestion of the public search, which may leave out any field. */
export type PublicPlaceSuggestion = Partial<PlaceSuggestion>;

export interface PlaceDetails {
  formattedAddress: string;
  primaryType?: string;
  types?: string[];
  location?: { latitude?: number; longitude?: number };
  /** An IANA name, as in America/New_York. */
  timeZoneId?: string;
}

export type RecentAddress = PublicPlaceSuggestion & { id: string };

/** A trip's origin or destination, as the trip planner keeps it. */
export interface TripLocation {
  name: string;
  searchId: string;
  preferredName?: string;
  country?: { name: string; code: string };
  region?: { name: string; code: string } | null;
}
