import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { getFilteredPaymentMethods } from '@core/features/wallet/accepted-methods';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { getLastUsedPaymentMethod } from '@core/features/wallet/last-used-method';
import type { WalletAccount, WalletCreditCard } from '@core/features/wallet/types';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';

export interface InitialPaymentForm {
  /** Start with the member's own card of the program. */
  initWithZelkCard: boolean;
  paymentMethodId?: number;
  isCardholder?: boolean;
  creditCardNumber?: string;
}

interface Situation {
  isOONAppPayment: boolean;
  isCardholder: boolean;
  allPaymentMethods: WalletAccount[];
  /** Newest first. */
  rentPayments: PaymentHistoryItem[];
  /** What the property accepts. */
  paymentMethodScopes: readonly AcceptedPaymentMethod[];
  zelkCard?: WalletCreditCard;
  alaskaCreditCard?: WalletCreditCard;
}

/** A bank account may carry a card's number. */
const isCard = (method: WalletAccount, card?: WalletCreditCard) =>
  card !== undefined && checkIsWalletCreditCard(method) && method.id === card.id;

/** The method that a new one-time payment starts with. With several to choose from only two cards are preselected. */
export function getInitialPaymentForm(situation: Situation): InitialPaymentForm {
  const { isOONAppPayment, isCardholder, zelkCard, alaskaCreditCard } = situation;
  if (isOONAppPayment) return { initWithZelkCard: true, paymentMethodId: zelkCard?.id };

  const accepted = getFilteredPaymentMethods(situation.allPaymentMethods, situation.paymentMethodScopes);
  const [only, another] = accepted;
  if (!only) return { initWithZelkCard: false };
  const startWith = (method: WalletAccount, initWithZelkCard: boolean): InitialPaymentForm => ({
    initWithZelkCard,
    isCardholder,
    paymentMethodId: method.id,
    ...(checkIsWalletCreditCard(method) ? { creditCardNumber: method.cardNumber } : {}),
  });
  if (!another) return startWith(only, isCard(only, zelkCard));

  const last = getLastUsedPaymentMethod({ paymentMethods: accepted, lastUsedPayment: situation.rentPayments[0] });
  if (last && isCard(last, zelkCard)) return { initWithZelkCard: true, paymentMethodId: last.id };
  if (last && isCard(last, alaskaCreditCard)) return startWith(last, false);
  return { initWithZelkCard: false };
}
