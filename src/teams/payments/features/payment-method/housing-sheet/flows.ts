import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import type { Navigate } from '@core/services/navigation/route-params';

interface Flow {
  /** Whose accounts the selector offers. */
  walletConstraint: WalletUseCase;
  /** Opens the screen that follows the choice. */
  navigate: (navigateTo: Navigate) => void;
}

export const PAYMENT_SELECTOR_FLOW_CONFIG = {
  'rent-vaccount': {
    walletConstraint: 'bill-pay',
    navigate: (navigateTo) => navigateTo('VAccountConfirmation', { unitType: 'RENT' }),
  },
  'mortgage-vaccount': {
    walletConstraint: 'oon-mortgage',
    navigate: (navigateTo) => navigateTo('VAccountConfirmation', { unitType: 'MORTGAGE' }),
  },
  'mortgage-checkout': { walletConstraint: 'oon-mortgage', navigate: (navigateTo) => navigateTo('MortgageCheckout') },
  'venmo-checkout': { walletConstraint: 'oon-venmo', navigate: (navigateTo) => navigateTo('VenmoCheckout') },
  'check-checkout': { walletConstraint: 'check-pay', navigate: (navigateTo) => navigateTo('CheckPaymentCheckout') },
} satisfies Record<string, Flow>;

export type PaymentSelectorFlow = keyof typeof PAYMENT_SELECTOR_FLOW_CONFIG;
