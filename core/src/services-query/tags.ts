/** Cache tags of the shared query service; a feature adds its own with `enhanceEndpoints({ addTagTypes })`. */
export enum ZelkApiSliceTags {
  USER_PROFILE = 'USER_PROFILE',
  LOYALTY_AVAILABLE_POINTS = 'LOYALTY_AVAILABLE_POINTS',
  LOYALTY_CREDITS = 'LOYALTY_CREDITS',
  LOYALTY_STATUS_MATCH = 'LOYALTY_STATUS_MATCH',
  LOYALTY_FLIGHTS = 'LOYALTY_FLIGHTS',
  LOYALTY_AIRLINE_CREDITS = 'LOYALTY_AIRLINE_CREDITS',
  LOYALTY_HOTELS = 'LOYALTY_HOTELS',
  ZELK_CASH = 'ZELK_CASH',
  /** A booking, its change and its cancellation invalidate it. */
  TRIPS = 'TRIPS',
  /** What screens offer a member. It depends on what they have: a new card ends its own advertisement. */
  SCREEN_PLACEMENTS = 'SCREEN_PLACEMENTS',
  /** Offers that come with classes. A booking and its cancellation change how many spots are free. */
  CLASS_OFFERS = 'CLASS_OFFERS',
  KNOT_RECEIPT_MERCHANTS = 'KNOT_RECEIPT_MERCHANTS',
  LIVBLE_ACCOUNT = 'LIVBLE_ACCOUNT',
  FLEX_ACCOUNT = 'FLEX_ACCOUNT',
  EQUINOX_MEMBER = 'EQUINOX_MEMBER',
}
