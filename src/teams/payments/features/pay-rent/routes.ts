import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { StackParams } from '@core/services/navigation/route-params';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { PaymentSelectorFlow } from '../payment-method/housing-sheet/flows';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PaymentSummary: undefined;
    CheckoutV2Stack:
      | StackParams<'CheckoutV2SelectPaymentMethod' | 'CheckoutV2AfterpayPlanDetails' | 'CheckoutV2ReviewAndPay'>
      | undefined;
    CheckoutV2SelectPaymentMethod: undefined;
    CheckoutV2AfterpayPlanDetails: undefined;
    CheckoutV2ReviewAndPay: undefined;
    CheckoutV2CustomPaymentAmount: undefined;
    EnterRent: undefined;
    NoFunds: undefined;
    PaymentSuccess: undefined;
    EditPaymentAmount: undefined;
    PaymentSelector: { flow?: PaymentSelectorFlow } | undefined;
  }
}

const loadReceipt = () => import('./screens/PaymentSuccess');
const loadNoFunds = () => import('./screens/NoFundsScreen');
/** Where a payment ends. */
const loadOutcomes = () => Promise.all([loadReceipt(), loadNoFunds()]);
const checkout = lazyScreen(() => import('./screens/CheckoutV2Stack'), loadOutcomes);
const step = lazyScreen(() => import('./screens/StepOfCheckout'));

/**
 * Paying the rent of a home in the network. The steps have no address of their own: whoever comes back to the page
 * is on the rent tab, which knows what has become of the payment.
 */
export const innRentScreens: RouteEntry[] = [
  {
    name: 'PaymentSummary',
    path: ScreenPaths.PaymentSummary,
    getComponent: lazyScreen(() => import('./screens/PaymentSummaryScreenWrapper'), loadOutcomes),
  },
  { name: 'CheckoutV2Stack', getComponent: checkout },
  { name: 'CheckoutV2SelectPaymentMethod', getComponent: step },
  { name: 'CheckoutV2AfterpayPlanDetails', getComponent: step },
  { name: 'CheckoutV2ReviewAndPay', getComponent: step },
  {
    name: 'CheckoutV2CustomPaymentAmount',
    getComponent: lazyScreen(() => import('../payment-amount/screens/CustomPaymentAmount')),
  },
  {
    name: 'EnterRent',
    path: ScreenPaths.EnterRent,
    getComponent: lazyScreen(() => import('../payment-amount/screens/EnterRent')),
  },
  { name: 'NoFunds', getComponent: lazyScreen(loadNoFunds) },
  {
    name: 'PaymentSuccess',
    getComponent: lazyScreen(loadReceipt),
    options: { gestureEnabled: false },
  },
];

/** Used by every kind of housing payment. */
export const sharedScreens: RouteEntry[] = [
  {
    name: 'EditPaymentAmount',
    path: ScreenPaths.EditPaymentAmount,
    getComponent: lazyScreen(() => import('../payment-amount/screens/EditPaymentAmount')),
  },
  {
    name: 'PaymentSelector',
    path: ScreenPaths.PaymentSelector,
    linkParams: {
      flow: linkChecks.oneOf(
        'rent-vaccount',
        'mortgage-vaccount',
        'mortgage-checkout',
        'venmo-checkout',
        'check-checkout',
      ),
    },
    getComponent: lazyScreen(() => import('../payment-method/screens/PaymentSelectorScreen')),
  },
];
