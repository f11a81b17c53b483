import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';

interface Props {
  paymentMethod?: WalletAccount;
  paymentAmountInCents: Cents;
}

function CashOfCard({ creditCardId, amount }: { creditCardId: number; amount: Cents }) {
  useZelkCash({ useCase: ZelkCashUseCase.BALANCE, amount: ZERO_CENTS, creditCardId });
  useZelkCash({ useCase: ZelkCashUseCase.RENT, amount, creditCardId });
  return null;
}

/** Asks for the member's Zelk Cash as soon as their card is chosen, so that the next screen has it. */
export function ZelkCashCacheWarmer({ paymentMethod, paymentAmountInCents }: Props) {
  if (!selectZelkV2Card(paymentMethod)) return null;
  return <CashOfCard creditCardId={paymentMethod.id} amount={asCents(Math.round(paymentAmountInCents * 0.03))} />;
}
