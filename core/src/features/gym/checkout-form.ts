/*
 * Holds the rules of the gym checkout form and turns wallet accounts into the values it stores and
 * the payment part of the request. An account becomes a unique id made of its kind and its wallet
 * id; the form keeps that id, and the selected account and the payload are both found from it
 * again. The prefixes written and read here must therefore stay the same.
 */
import * as z from '@platform/validation/zod.ahead';
import { checkIsWalletCreditCard } from '../wallet/item-tests';
import type { WalletBankAccount, WalletCreditCard } from '../wallet/types';
import type { PaymentMethodPayload } from './types';

type Account = WalletCreditCard | WalletBankAccount;

/**
 * The same message covers a missing value, which fails the string check, and an empty one, which
 * fails the minimum length.
 */
const requiredText = (message: string) => z.string(message).min(1, message);
/**
 * The type stays boolean, so a form can start at false, while the refinement refuses false on
 * validation.
 */
const accepted = (message: string) => z.boolean(message).refine(Boolean, message);

export const checkoutValidationSchema = z.object({
  facilityId: requiredText('Facility is required'),
  planId: requiredText('Plan is required'),
  paymentMethodId: requiredText('Please select a payment method'),
  paymentMethodUuid: z.string().optional(),
  paymentMethodBrand: z.string().optional(),
  terms: z.object({
    membershipTerms: accepted('Please accept the membership terms'),
    autoRenewal: accepted('Please accept the auto-renewal terms'),
    commitment: accepted('Please accept the commitment terms'),
  }),
});

export type CheckoutFormValues = z.infer<typeof checkoutValidationSchema>;

/**
 * Typed as valid values, yet validation refuses them until each id is filled and each term is
 * accepted.
 */
export const initialCheckoutFormValues: CheckoutFormValues = {
  facilityId: '',
  planId: '',
  paymentMethodId: '',
  terms: { membershipTerms: false, autoRenewal: false, commitment: false },
};

/** "card-12" or "bank-12": a card and a bank account can have the same wallet id. */
export const getPaymentMethodUniqueId = (account: Account): string =>
  `${checkIsWalletCreditCard(account) ? 'card' : 'bank'}-${account.id}`;

/** A bank account gives `undefined` for the card's fields, so that merging it into the form clears them. */
export function getPaymentMethodFormValues(account: Account) {
  const card = checkIsWalletCreditCard(account) ? account : undefined;
  return {
    paymentMethodId: getPaymentMethodUniqueId(account),
    paymentMethodUuid: card?.uuid,
    paymentMethodBrand: card?.brand,
  };
}

/**
 * Without an id nothing matches, so the result is undefined.
 */
export const findSelectedPaymentMethod = <T extends Account>(accounts: readonly T[], uniqueId?: string | null) =>
  accounts.find((account) => getPaymentMethodUniqueId(account) === uniqueId);

/** Null when the unique id names no card or bank account. */
export function getPaymentMethodPayload(
  uniqueId?: string | null,
  uuid?: string | null,
  brand?: string | null,
): PaymentMethodPayload | null {
  // "card-12" gives "card" and "12". A missing id, or one without a dash, leaves the second part
  // undefined.
  const [kind, paymentMethodId] = uniqueId?.split('-') ?? [];
  if (!paymentMethodId) return null;
  // A uuid or brand left over from a card is ignored here.
  if (kind === 'bank') return { paymentType: 'BANK_ACCOUNT', paymentMethodId, uuid: '', paymentMethodBrand: '' };
  if (kind !== 'card') return null;
  return { paymentType: 'CREDIT_CARD', paymentMethodId, uuid: uuid ?? '', paymentMethodBrand: brand ?? '' };
}
