import { registeredRoutes } from './registered-routes';
import { DeepLinkRoutes, type ReservedRouteName } from './route-names';

/**
 * What follows the app's scheme or one of its web origins in a link, for the reserved names that a link can open.
 * `:name` is a segment that becomes the screen's parameter of that name; what else a link may carry is the `linkParams`
 * of the screen's route entry. Links are in letters, pushes and other people's apps: a path is never renamed, only added.
 * A new path needs no line here: write it as the `path` of the screen's route entry.
 */
export const ScreenPaths = {
  // Home
  CatalogHome: 'home',
  NeighborhoodHome: 'neighborhood/:category?',
  TravelHome: 'travel',
  RentHome: 'rent',
  WalletHome: 'wallet',
  PayRentHomeModal: 'rent/pay',

  // Signing in
  Login: 'login',
  LoginPrompt: 'sign-in',
  PasswordlessLogin: 'login/passwordless',
  PasswordlessOtp: 'login/passwordless/code',
  Otp: 'login/code',
  ForgotPassword: 'login/forgot-password',
  MagicLinkWaiting: 'login/magic-link',
  AuthCallback: DeepLinkRoutes.AuthCallback,
  VerifyEmail: 'auth/verify-email',
  EnterNewEmail: 'auth/new-email',
  ProgressiveAuth: 'auth/step-up',
  SeonAltVerification: 'auth/verify',
  SSO: 'sso',
  GettingStarted: 'getting-started',

  // The account
  Account: 'account',
  AccountDetails: 'account/details',
  PersonalInformation: 'account/personal-information',
  SecuritySettings: 'account/security',
  SelectTheme: 'account/appearance',
  PrivacySettings: 'account/privacy',
  Support: 'support',
  UpdateApp: 'update-app',
  GenericNotice: 'notice',
  GenericSuccess: 'done',

  // Wallet
  AddPaymentScreenV2: 'wallet/add',
  AddBank: 'wallet/add/bank',
  InstantLinkVerifyScreen: 'wallet/add/instant-link',
  SelectCountry: 'wallet/add/country',
  RenameAccount: 'wallet/accounts/:accountId/name',
  VerifyBankAccount: 'wallet/accounts/:accountId/verify',
  VerifyBankOptions: 'wallet/accounts/:accountId/verify/options',
  AddCardToMerchants: 'wallet/card/merchants',
  AvailableCreditsList: 'wallet/credits',
  ZelkCardNotFound: 'wallet/card/not-found',
  ZelkCardOfferDetailScreen: 'wallet/card/offer',
  StudentLoans: 'wallet/student-loans',
  PayStudentLoan: 'wallet/student-loans/:accountId/pay',
  PayStudentLoanSuccess: 'wallet/student-loans/paid',
  CheckoutSession: 'checkout/:sessionId',

  // Paying for a home
  PaymentHistory: 'rent/payments',
  PaymentInformation: 'rent/payments/:paymentId',
  LedgerHistory: 'rent/ledger',
  CheckTracking: 'rent/checks/:checkId',
  PayByCheck: 'rent/pay/check',
  FailedPayments: 'rent/payments/failed',
  RetryPaymentOption: 'rent/payments/:paymentId/retry',
  RetryPaymentConfirmation: 'rent/payments/:paymentId/retry/confirm',
  CancelPaymentConfirmation: 'rent/payments/:paymentId/cancel',
  PaymentSummary: 'rent/pay/summary',
  EnterRent: 'rent/pay/enter-amount',
  PaymentSelector: 'rent/pay/method',
  EditPaymentAmount: 'rent/pay/amount',
  SelectOverdueInvoice: 'rent/invoices',
  InvoiceDetails: 'rent/invoices/:invoiceId',
  InvoicePaymentSuccess: 'rent/invoices/paid',
  BillPayOption: 'rent/bill-pay',
  BillPayRentOption: 'rent/bill-pay/rent',
  BillPayMortgageOption: 'rent/bill-pay/mortgage',
  BillPayPropertySelect: 'rent/portal',
  AIPaymentCheckoutScreen: 'rent/portal/pay',
  VAccountConfirmation: 'rent/account-numbers',
  BillPayCheckPayable: 'rent/check/payee',
  BillPayCheckMemo: 'rent/check/memo',
  BillPayCheckAddress: 'rent/check/address',
  BillPayCheckConfirmation: 'rent/check/confirm',
  CheckPaymentCheckout: 'rent/check/pay',
  CheckPaymentSuccess: 'rent/check/paid',
  CheckAutoPay: 'rent/check/autopay',
  LinkVenmoAccount: 'rent/venmo/link',
  SelectVenmoRecipient: 'rent/venmo/recipients',
  CreateVenmoRecipient: 'rent/venmo/recipients/new',
  ConfirmVenmoRecipient: 'rent/venmo/recipients/confirm',
  VenmoEnterAmount: 'rent/venmo/amount',
  VenmoCheckout: 'rent/venmo/pay',
  VenmoPaymentSuccess: 'rent/venmo/paid',

  // Rent reporting and credit
  RentReportingView: 'rent-reporting',
  RentReportingEnroll: 'rent-reporting/enroll',
  RentReportingFaq: 'rent-reporting/questions',
  RentReportingHistory: 'rent-reporting/history',
  RentReportingDetails: 'rent-reporting/details',
  RentReportingPaymentVerificationFlow: 'rent-reporting/verify-payments',
  RentReportingSuccess: 'rent-reporting/done',
  CreditBoostModal: 'credit/boost',
  CreditScoreScreen: 'credit/score',
  RentCredit: 'rewards/rent-credit',
  RentCreditEdit: 'rewards/rent-credit/amount',
  RentCreditSuccess: 'rewards/rent-credit/done',

  // Buying a home
  SavedHomes: 'homes/saved',
  HomesMap: 'homes/map',
  BuyingProfile: 'homes/profile',
  HomeDetails: 'homes/:propertyId',

  // Points
  Status: 'rewards/status',
  StatusProgress: 'rewards/status/progress',
  RecentActivity: 'rewards/activity',
  SpendInsights: 'rewards/insights',
  Referrals: 'rewards/referrals',
  RewardsActivityDetails: 'rewards/activity/:transactionId',
  StatusMatchPage: 'rewards/status-match/:recordId?',
  StatusMatchForm: 'rewards/status-match/:recordId/form',
  StatusMatchSuccess: 'rewards/status-match/:recordId/done',
  TransferPartnerHome: 'rewards/transfer',
  TransferPartner: 'rewards/transfer/:recordId',
  TransferPoints: 'rewards/transfer/:recordId/points',
  TransferComplete: 'rewards/transfer/:recordId/done',
  TransferPartnerLinking: 'rewards/transfer/:recordId/link',
  PointsCredentialCatcher: 'rewards/transfer/:recordId/sign-in',
  PartnerSettings: 'rewards/transfer/:recordId/settings',
  PointDeposit: 'rewards/deposit',
  PointDepositSuccess: 'rewards/deposit/done',
  ShopWithPointsHome: 'rewards/shop',
  AmazonShopping: 'rewards/shop/amazon',
  FISMerchants: 'rewards/shop/merchants',
  RakutenLandingScreen: 'rewards/shop/portal',
  GiftCardHome: 'rewards/gift-cards',
  GiftCardSearch: 'rewards/gift-cards/search',
  YourGiftCards: 'rewards/gift-cards/yours',
  OwnedGiftCard: 'rewards/gift-cards/yours/:cardId',
  GiftCardBrand: 'rewards/gift-cards/brands/:brandId',
  StorefrontHome: 'rewards/home-delivery',
  StorefrontCategories: 'rewards/home-delivery/categories/:initialZelkCategory?',
  StorefrontSectionDrillIn: 'rewards/home-delivery/sections/:sectionId',
  StorefrontProduct: 'rewards/home-delivery/products/:zelkProductId',
  StorefrontBundles: 'rewards/home-delivery/bundles/:bundleId',
  StorefrontCart: 'rewards/home-delivery/cart',
  Swag: 'rewards/collection',
  SwagOrderHistory: 'rewards/collection/orders',
  SwagProductDetail: 'rewards/collection/p/:identifier',
  SwagCapsule: 'rewards/collection/c/:identifier',

  // Places, classes and rides
  Merchant: 'merchant/:merchantId',
  BenefitsExplorer: 'benefits',
  NeighborhoodCategory: 'neighborhood/categories/:categoryToken?',
  PlxSearchResults: 'neighborhood/search/results',
  DiningCheckoutStack: 'dining/:step?',
  Parking: 'parking',
  FitnessFlow: 'fitness/classes',
  FitnessClassV2: 'fitness/classes/:zelkClassId',
  FitnessBookings: 'fitness/bookings',
  FitnessPartner: 'fitness/partners/:brand',
  FitnessCredits: 'fitness/credits',
  EquinoxSignUpScreen: 'fitness/equinox/join',
  EquinoxSpaBookingScreen: 'fitness/equinox/spa',
  EquinoxStudioPDP: 'fitness/equinox/clubs/:clubId?',
  RideShareCarServiceScreen: 'rides/car-service',
  RideInvitationScreen: 'rides/invitation/:rideshareOfferCode?',

  // Travel
  YourTrips: 'travel/trips',
  Trip: 'travel/trips/:tripId',
  FlightSearch: 'travel/flights',
  FlightBooking: 'travel/flights/bookings/:bookingId',
  HotelSearch: 'travel/hotels',
  Hotel: 'travel/hotels/:hotelId',
  HotelBooking: 'travel/hotels/bookings/:quoteId',
  BladeSearch: 'travel/blade',
  BladeResults: 'travel/blade/results',
  BladeCheckout: 'travel/blade/checkout',
  BladePickupAddress: 'travel/blade/pickup',
  BladeConfirmation: 'travel/blade/confirmation',
  BlacklaneCheckout: 'travel/blacklane/checkout',
  BlacklaneConfirmation: 'travel/blacklane/confirmation',
  BlacklaneTripDetails: 'travel/blacklane/:bookingId',
  PriorityPass: 'travel/lounges',
  AvailableLounges: 'travel/lounges/airports/:airport?',
  MembershipCard: 'travel/lounges/membership',
  PassInstructions: 'travel/lounges/instructions',
  Lounge: 'travel/lounges/:lounge',

  // The program
  Concierge: 'concierge',
  Article: 'articles/:recordId',
  FitnessEditorial: 'articles/fitness/:recordId',
  CeoLetter: 'letter',
  VelloraOffer: 'rewards/vellora/offer/:slug',
  VelloraOfferVideo: 'rewards/vellora/offer/:slug/video',
} as const satisfies Partial<Record<ReservedRouteName, string>>;

const reservedPaths: Partial<Record<string, string>> = ScreenPaths;

export const pathPatternOf = (name: string) => reservedPaths[name] ?? registeredRoutes.get(name)?.path;

/** The reserved paths and those of the features' route entries, by screen name. */
export const allScreenPaths = (): Record<string, string> => ({
  ...buildScreenToRoutePath([...registeredRoutes.values()]),
  ...ScreenPaths,
});

/**
 * The address of the screen with its parameters filled in; nothing for a screen without one, and nothing when a
 * parameter that the address needs is missing.
 */
export function getCurrentRoutePath(name: string, params: Record<string, unknown> = {}): string | undefined {
  const pattern = pathPatternOf(name);
  if (pattern === undefined) return undefined;
  const segments: string[] = [];
  for (const segment of pattern.split('/')) {
    if (!segment.startsWith(':')) {
      segments.push(segment);
      continue;
    }
    const isOptional = segment.endsWith('?');
    const value = params[segment.slice(1, isOptional ? -1 : undefined)];
    if (typeof value === 'string' && value !== '') segments.push(encodeURIComponent(value));
    else if (!isOptional) return undefined;
  }
  return segments.join('/');
}

/** Route entries of a list as a table from route name to path; entries without a path are left out. */
export function buildScreenToRoutePath(routes: readonly { name: string; path?: string }[]): Record<string, string> {
  const table: Record<string, string> = {};
  for (const { name, path } of routes) if (path) table[name] = path;
  return table;
}
