/*
 * Pairs each flow that asks for a payment method with the accounts it offers and the screen that
 * comes next. The virtual account flows pass the method on as a key in the route, whereas the
 * checkouts pass nothing.
 */
import { keyOfMethod } from '@app/shared/wallet/use-added-method';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import type { Navigate } from '@core/services/navigation/route-params';

interface Flow {
  /** Whose accounts the selector offers. */
  walletConstraint: WalletUseCase;
  /** Opens the screen that follows the choice. Checkouts find the method in the payment form. */
  navigate: (navigateTo: Navigate, method: WalletAccount) => void;
}

/**
 * `satisfies` checks the entries but keeps their literal keys, which `PaymentSelectorFlow` is made
 * from. A plain annotation as a record would turn that type into `string`.
 */
export const PAYMENT_SELECTOR_FLOW_CONFIG = {
  'rent-vaccount': {
    walletConstraint: 'bill-pay',
    navigate: (navigateTo, method) =>
      navigateTo('VAccountConfirmation', { unitType: 'RENT', methodKey: keyOfMethod(method) }),
  },
  'mortgage-vaccount': {
    walletConstraint: 'oon-mortgage',
    navigate: (navigateTo, method) =>
      navigateTo('VAccountConfirmation', { unitType: 'MORTGAGE', methodKey: keyOfMethod(method) }),
  },
  'mortgage-checkout': { walletConstraint: 'oon-mortgage', navigate: (navigateTo) => navigateTo('MortgageCheckout') },
  'venmo-checkout': { walletConstraint: 'oon-venmo', navigate: (navigateTo) => navigateTo('VenmoCheckout') },
  'check-checkout': { walletConstraint: 'check-pay', navigate: (navigateTo) => navigateTo('CheckPaymentCheckout') },
} satisfies Record<string, Flow>;

/**
 * Grows by itself with each entry added above.
 */
export type PaymentSelectorFlow = keyof typeof PAYMENT_SELECTOR_FLOW_CONFIG;
