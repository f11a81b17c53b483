import type { RouteName } from '@core/services/navigation/route-params';

const names: RouteName[] = [
  'CheckoutV2Stack',
  'CheckoutV2CustomPaymentAmount',
  'CheckoutV2SelectPaymentMethod',
  'CheckoutV2AfterpayPlanDetails',
  'CheckoutV2ReviewAndPay',
  'PaymentSuccess',
  'LivbleExperience',
  'EnterRent',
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
  'ProgressiveAuth',
  'VerifyBankOptions',
  'VerifyBankAccount',
];

/** The screens of housing payments. While one is open, also beneath others, the payment form keeps the member's choices. */
export const CHECKOUT_ROUTES: ReadonlySet<string> = new Set(names);

export const isCheckoutRoute = (name: string | undefined) => name !== undefined && CHECKOUT_ROUTES.has(name);
