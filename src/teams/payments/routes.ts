import type { RouteEntry } from '@core/services/navigation/route-entry';
import { autopayScreens } from './features/autopay/routes';
import { billPayScreens } from './features/bill-pay/routes';
import { oonCheckScreens } from './features/bill-pay-check/routes';
import { portalReceiptScreens } from './features/bill-pay-checkout/routes';
import { oonMortgageScreens } from './features/bill-pay-lender/routes';
import { portalScreens } from './features/bill-pay-portal/routes';
import { oonVenmoScreens } from './features/bill-pay-venmo/routes';
import { buyHomeScreens } from './features/buy-a-home/routes';
import { retryScreens } from './features/failed-payments/routes';
import { homeTeamScreens } from './features/home-team/routes';
import { invoiceScreens } from './features/invoices/routes';
import { mortgageScreens } from './features/mortgage/routes';
import { mortgageAutopayScreens } from './features/mortgage-autopay/routes';
import { mortgageClaimScreens, mortgageInviteScreens } from './features/mortgage-claim/routes';
import { mortgagePaymentScreens } from './features/mortgage-pay/routes';
import { checkScreens } from './features/pay-by-check/routes';
import { payOverTimeScreens } from './features/pay-over-time/routes';
import { innRentScreens, sharedScreens } from './features/pay-rent/routes';
import { historyScreens } from './features/payment-history/routes';
import { rentHomeScreens } from './features/rent-home/routes';
import { virtualAccountScreens } from './features/virtual-account/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...innRentScreens,
  ...sharedScreens,
  ...payOverTimeScreens,
  ...autopayScreens,
  ...rentHomeScreens,
  ...mortgageClaimScreens,
  ...historyScreens,
  ...checkScreens,
  ...billPayScreens,
  ...portalScreens,
  ...virtualAccountScreens,
  ...oonCheckScreens,
  ...oonVenmoScreens,
  ...oonMortgageScreens,
  ...portalReceiptScreens,
  ...retryScreens,
  ...invoiceScreens,
  ...mortgageScreens,
  ...mortgagePaymentScreens,
  ...mortgageAutopayScreens,
  ...buyHomeScreens,
  ...homeTeamScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...mortgageInviteScreens];
