import { findJustAdded } from '@app/shared/wallet/use-card-choice';
import { findSelectedPaymentMethod, getPaymentMethodFormValues } from '@core/features/gym/checkout-form';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { trustedNow } from '@core/services/time/event-countdown';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useAllPaymentMethods } from './payment-methods';

export type PaymentChoice = ReturnType<typeof getPaymentMethodFormValues>;

interface Options {
  /** "card-12", or empty. */
  selectedId: string;
  /** Picks the card that the form starts with. */
  pick: (cards: WalletCreditCard[]) => WalletCreditCard | undefined;
  onChoose: (choice: PaymentChoice) => void;
}

const NO_CHOICE: PaymentChoice = { paymentMethodId: '', paymentMethodUuid: undefined, paymentMethodBrand: undefined };

/**
 * Fills in a card once the wallet has loaded, a single time; `PaymentMethodSelector` chooses one that the member adds from
 * here. Bank accounts are never chosen for the member. A choice follows its card when that is replaced. One that can no
 * longer pay is cleared, so that the form asks for another. Returns whether the first card is still on its way.
 */
export function usePaymentPrefill({ selectedId, pick, onChoose }: Options) {
  const { allPaymentMethods, creditCards, canPay, isLoading } = useAllPaymentMethods();
  const isDone = useRef(false);
  const cards = creditCards.filter(canPay);
  const prefill = useEffectEvent(() => {
    // What the member chose before they left this page and came back stands.
    const card = isDone.current || selectedId ? undefined : (findJustAdded(cards, trustedNow()) ?? pick(cards));
    if (card) onChoose(getPaymentMethodFormValues(card));
    isDone.current ||= Boolean(card || selectedId);
  });
  const cardIds = cards.map(({ id }) => id).join();
  useEffect(() => {
    if (!isLoading && cardIds) prefill();
  }, [isLoading, cardIds]);

  const selected = findSelectedPaymentMethod(allPaymentMethods.filter(canPay), selectedId);
  const isGone = selectedId !== '' && !isLoading && !selected;
  const follow = useEffectEvent(() => {
    if (selected) return onChoose(getPaymentMethodFormValues(selected));
    if (!isGone) return;
    isDone.current = true;
    onChoose(NO_CHOICE);
  });
  // A replaced card keeps its id and gets another uuid.
  useEffect(follow, [isGone, selected?.uuid]);
  return !selectedId && isLoading;
}
