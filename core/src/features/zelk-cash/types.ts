import type { ZelkCashUseCase } from './use-cases';

/** What of the member's cash may go to a purchase. All amounts in cents. */
export interface ZelkCashEligibility {
  zelkCashBalanceCents?: number;
  eligibleToUseAmountCents?: number;
  monthlyLimitAmountCents?: number;
  alreadyUsedThisMonth?: boolean;
  periodLimitReached?: boolean;
  /** The content service has a text for it. */
  ineligibilityReason?: string;
}

export type ZelkCashQuestion =
  | { useCase: ZelkCashUseCase; amountCents: number; creditCardId: number }
  /** The balance alone. */
  | { useCase: ZelkCashUseCase.GENERIC };
