import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { useAppDispatch } from '@core/features/store/hooks';
import type { CartCheckoutPreview, DeliveryAddress, StorefrontCartItem } from '@core/features/storefront/types';
import { isHealthCard } from '@core/features/wallet/constraints';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { format } from '@core/services/errors/zelk-error';
import type { VaultCollector } from '@platform/card-vault/types';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useRef, useState } from 'react';
import { refreshCart, useGoPuffCart } from './cart';
import { useGetCartCheckoutPreviewQuery } from './requests';
import { needsIdCheck, sumDollars } from './rules';
import { StorefrontErrorMessages, StorefrontWarningCodes } from './texts';

/** An HSA or FSA card pays for health care alone: groceries are never put on it unless the member chooses it. */
const pickFirstCard = (cards: readonly WalletCreditCard[]) =>
  getPreferredCreditCardForCheckout(cards.filter((card) => !isHealthCard(card)));

/** At the start of the key of the card that was chosen for a cart. */
export const CART_PURCHASE = 'storefront:';

/** The card that pays for the order, and its security code, which only the vault reads. */
export function useCheckoutInfo(useCase: WalletUseCase = 'storefront') {
  const { cart } = useGoPuffCart();
  const { card, cardProblem, areCardsKnown, payWith } = useCardChoice(useCase, {
    pickFirst: pickFirstCard,
    purchaseId: `${CART_PURCHASE}${cart.id}`,
  });
  const [cvv, setCvv] = useState<VaultCollector>();
  return {
    cardProblem,
    areCardsKnown,
    payWith,
    creditCards: payWith.methods,
    selectedCreditCard: card,
    setSelectedCreditCard: payWith.onSelect,
    /** Undefined until the code is complete. */
    cvv,
    handleUpdateCvv: setCvv,
  };
}

/** The failure's message with the product's name in place of its id; nothing if it is about no product of the cart. */
export function getPreviewErrorMessage(error: unknown, items: readonly StorefrontCartItem[]): string | undefined {
  if (!error) return undefined;
  const { message = '' } = format(error);
  const item = items.find(({ zelkProductId }) => message.includes(zelkProductId));
  return item && message.replace(item.zelkProductId, () => item.title ?? '');
}

interface PreviewQuery {
  currentData?: CartCheckoutPreview;
  isError: boolean;
  isFetching: boolean;
}

/** The query keeps its last amounts while it loads again and after it has failed: those are no longer the present ones. */
export const getPresentPreview = ({ currentData, isError, isFetching }: PreviewQuery, isHeld = false) =>
  isError || (isFetching && !isHeld) ? undefined : currentData;

interface PreviewInput {
  address?: DeliveryAddress;
  /** Whether the member has confirmed the address. */
  isAddressSet: boolean;
  /** Keeps the amounts on screen while they are read again, as right before an order is sent. */
  isHeld?: boolean;
}

/** What the present cart costs at the present address. Without `preview` nothing may be ordered. */
export function useCartSubtotalPreview({ address, isAddressSet, isHeld = false }: PreviewInput) {
  const { cart, hasCart } = useGoPuffCart();
  const question = hasCart && cart.id && isAddressSet && address ? { cartId: cart.id, address } : skipToken;
  const query = useGetCartCheckoutPreviewQuery(question, { refetchOnMountOrArgChange: true });
  const dispatch = useAppDispatch();
  // The cart may have been changed or ordered on another device. Asking again for the price of the known one won't help.
  useEffect(() => {
    if (query.isError) dispatch(refreshCart()).catch(() => {});
  }, [query.isError, dispatch]);
  const preview = getPresentPreview(query, isHeld);
  const { subtotal = 0, deliveryFee = 0, smallOrderFee = 0, fees = 0, tax = 0, total = 0 } = preview?.costInfo ?? {};
  return {
    preview,
    subTotal: subtotal,
    deliveryFee,
    smallOrderFee,
    feesAndTaxes: sumDollars(fees, tax),
    total,
    items: preview?.items,
    isLoading: query.isFetching,
    isTaxEstimateUnavailable: preview?.warnings.includes(StorefrontWarningCodes.TAX_ESTIMATE_UNAVAILABLE) ?? false,
    error: query.isError ? query.error : undefined,
    errorMessage: query.isError ? getPreviewErrorMessage(query.error, cart.items) : undefined,
    refetch: query.refetch,
  };
}

/** The first hour of the day at which alcohol may be delivered. */
export const ALCOHOL_PERMITTED_HOUR_LOCAL = 11;

interface CartWithAlcohol {
  items?: readonly { isAgeRestricted?: boolean; kind?: string }[];
}

export const hasAlcohol = ({ items = [] }: CartWithAlcohol) => items.some(needsIdCheck);

const readHour = (isAlcohol: boolean) => ({ isAlcohol, hour: new Date().getHours() });

export function useAlcoholHoursWarning(cart: CartWithAlcohol) {
  const isAlcohol = hasAlcohol(cart);
  const [reading, setReading] = useState(() => readHour(isAlcohol));
  if (reading.isAlcohol !== isAlcohol) setReading(readHour(isAlcohol));
  const shouldShow = isAlcohol && reading.hour < ALCOHOL_PERMITTED_HOUR_LOCAL;
  return { shouldShow, message: shouldShow ? StorefrontErrorMessages.ALCOHOL_HOURS_RESTRICTED : '' };
}

/** Shows the toast each time the condition becomes true, and not again while it stays true. */
export function useOneTimeToastOnCondition(
  condition: boolean,
  showToast: (message: string) => void,
  message: string = StorefrontErrorMessages.TAX_ESTIMATE_UNAVAILABLE,
) {
  const isShown = useRef(false);
  useEffect(() => {
    if (condition && !isShown.current) showToast(message);
    isShown.current = condition;
  }, [condition, showToast, message]);
}

export function useStorefrontAlcoholAndTaxToasts(
  cart: CartWithAlcohol,
  {
    showToast,
    isTaxEstimateUnavailable = false,
  }: { showToast: (message: string) => void; isTaxEstimateUnavailable?: boolean },
) {
  const alcohol = useAlcoholHoursWarning(cart);
  useOneTimeToastOnCondition(alcohol.shouldShow, showToast, alcohol.message);
  useOneTimeToastOnCondition(isTaxEstimateUnavailable, showToast);
}
