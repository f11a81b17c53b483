/** The home tab that a feature belongs to, by route name. */
export const HomeTabNames = {
  CatalogHome: 'CatalogHome',
  NeighborhoodHome: 'NeighborhoodHome',
  RentHome: 'RentHome',
} as const;

/**
 * Names of the screens inside the home tabs, given as `screen` when a home tab is opened. A value is the route name
 * of that screen.
 */
export const TabNames = {
  FOR_YOU: 'ForYou',
  ALL_NEIGHBORHOOD: 'AllNeighborhood',
  DINING: 'Dining',
  FITNESS: 'Fitness',
  PAY_RENT: 'PayRent',
  BUY_A_HOME: 'BuyAHome',
  BOOK_TRAVEL: 'BookTravel',
  EVERYDAY_REWARDS: 'EverydayRewards',
  WALLET: 'Cards',
  BANK_ACCOUNTS: 'BankAccounts',
} as const;

/**
 * Identifiers of the screens inside the home tabs. The content service and the placements know them by the same
 * texts, so a value is never changed on one side only.
 */
export const TabIds = {
  BANK_ACCOUNTS: TabNames.BANK_ACCOUNTS,
  BOOK_TRAVEL: TabNames.BOOK_TRAVEL,
  WALLET: TabNames.WALLET,
  EVERYDAY_REWARDS: TabNames.EVERYDAY_REWARDS,
  RIDE_SHARE: 'rideshare',
  STUDENT_LOANS: 'StudentLoans',
  CREDIT_BOOST: 'CreditBoost',
  VELLORA_REWARDS: 'VelloraRewards',
  PAY_RENT: TabNames.PAY_RENT,
  MY_HOME: 'MyHome',
} as const;

export type TabId = (typeof TabIds)[keyof typeof TabIds];
