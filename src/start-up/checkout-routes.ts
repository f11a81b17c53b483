import { registeredRoutes } from '@core/services/navigation/registered-routes';
import type { RouteName } from '@core/services/navigation/route-params';

const names: RouteName[] = [
  'CheckoutV2Stack',
  'CheckoutV2CustomPaymentAmount',
  'CheckoutV2SelectPaymentMethod',
  'CheckoutV2AfterpayPlanDetails',
  'CheckoutV2ReviewAndPay',
  'PaymentSuccess',
  'LivbleExperience',
  'PaymentSummary',
  'AddPaymentScreenV2',
  'AddBank',
  'InstantLinkVerifyScreen',
  'BillPayMortgageOption',
  'PaymentSelector',
  'VAccountConfirmation',
  'EditPaymentAmount',
  'AutopaySetup',
  'CheckAutoPay',
  'OONMortgageAutopaySetup',
  'OONMortgageAutopaySuccess',
  'BillPayEnterAmount',
  'CheckPaymentCheckout',
  'CheckPaymentSuccess',
  'AIPaymentCheckoutScreen',
  'AiPaymentSuccess',
  'MortgageEnterAmount',
  'MortgageConfirmAmount',
  'MortgageCheckout',
  'MortgagePaymentSuccess',
  'LinkVenmoAccount',
  'SelectVenmoRecipient',
  'CreateVenmoRecipient',
  'ConfirmVenmoRecipient',
  'VenmoEnterAmount',
  'VenmoCheckout',
  'VenmoPaymentSuccess',
  // Identity checks come up in the middle of a payment.
  'ProgressiveAuth',
  'Otp',
  'MagicLinkWaiting',
  'SeonAltVerification',
  'VerifyBankOptions',
  'VerifyBankAccount',
];

/** Screens among which a started payment keeps the member's choices. A new one sets `keepsPaymentForm` in its route entry. */
export const CHECKOUT_ROUTES: ReadonlySet<string> = new Set(names);

export const isCheckoutRoute = (name: string | undefined) =>
  name !== undefined && (CHECKOUT_ROUTES.has(name) || registeredRoutes.get(name)?.keepsPaymentForm === true);
