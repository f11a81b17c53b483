import { getPaymentMethodFormValues } from '@core/features/gym/checkout-form';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useEffect, useEffectEvent, useRef } from 'react';
import { canPayWith, useAllPaymentMethods } from './payment-methods';

export type PaymentChoice = ReturnType<typeof getPaymentMethodFormValues>;

interface Options {
  /** "card-12", or empty. */
  selectedId: string;
  /** Picks the card that the form starts with. */
  pick: (cards: WalletCreditCard[]) => WalletCreditCard | undefined;
  onChoose: (choice: PaymentChoice) => void;
}

/** Fills in a card once the wallet has loaded, a single time. Bank accounts are never chosen for the member. */
export function usePaymentPrefill({ selectedId, pick, onChoose }: Options) {
  const { creditCards, isLoading } = useAllPaymentMethods();
  const isDone = useRef(false);
  const prefill = useEffectEvent(() => {
    const card = selectedId || isDone.current ? undefined : pick(creditCards.filter(canPayWith));
    if (!card) return;
    isDone.current = true;
    onChoose(getPaymentMethodFormValues(card));
  });
  const cardCount = creditCards.length;
  useEffect(() => {
    if (!isLoading && cardCount > 0) prefill();
  }, [isLoading, cardCount]);
}
