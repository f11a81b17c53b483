import type { ReservedRouteName } from '@core/services/navigation/route-names';
import type { RouteName, RouteParams } from '@core/services/navigation/route-params';

const nearby = (category: string) => ['NeighborhoodHome', { category }] as const;

/**
 * Reserved names without a screen of their own, and the screen that does their job. It gets the parameters of the
 * call and these. Content and older links still use the names.
 */
export const TAKEN_OVER: { readonly [name: string]: readonly [RouteName, RouteParams?] | undefined } = {
  ZelkSearch: ['Search'],
  ZelkConcierge: ['Concierge'],
  StatusMatch: ['StatusMatchPage'],
  FlightDetails: ['FlightSearch'],
  CheckDetail: ['CheckPaymentCheckout'],
  MortgageConfirmAmount: ['MortgageCheckout'],
  AllNeighborhood: ['NeighborhoodHome', { screen: 'AllNeighborhood' }],
  NeighborhoodMap: ['NeighborhoodHome'],
  MerchantBottomSheet: ['NeighborhoodHome'],
  DiningCategory: nearby('dining'),
  FitnessCategory: nearby('fitness'),
  ExperiencesCategory: nearby('experiences'),
  RideshareCategory: nearby('rideshare'),
  PharmacyCategory: nearby('pharmacy'),
  ParkingCategory: nearby('parking'),
  DiningCheckout: ['DiningCheckoutStack'],
  DiningCheckoutWebview: ['DiningCheckoutStack'],
  DiningCheckoutSuccess: ['RecentActivity'],
  DiningPaymentConfirmation: ['RecentActivity'],
  DiningReceipt: ['RecentActivity'],
  SilverMigration: ['HealthcareProviderSearch'],
  RentReportingInfo: ['RentReportingView'],
  RentReportingPastPayments: ['RentReportingHistory'],
  RentReportingTerms: ['RentReportingView'],
  LeaseUpload: ['RentReportingEnroll'],
  Tournament: ['VelloraSheet'],
  Ambrel: ['AmbrelEntryFlow'],
  FitnessClass: ['FitnessClassV2'],
} satisfies { [Name in ReservedRouteName]?: readonly [RouteName, RouteParams?] };
