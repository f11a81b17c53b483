import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import type { CartCheckoutPreview, DeliveryAddress, StorefrontCartItem } from '@core/features/storefront/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { format } from '@core/services/errors/zelk-error';
import type { VaultCollector } from '@platform/card-vault/types';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useRef, useState } from 'react';
import { useGoPuffCart } from './cart';
import { useGetCartCheckoutPreviewQuery } from './requests';
import { sumDollars } from './rules';
import { StorefrontErrorMessages, StorefrontWarningCodes } from './texts';

interface CardChoice {
  selectedId?: number;
  /** The new card that was selected by itself, so that this happens once. */
  lastAddedId?: number;
}

const JUST_ADDED_MS = 10_000;

/** What a changed wallet does to the choice of the card. A card that the member has just added pays. */
export function chooseCard(cards: readonly WalletCreditCard[], choice: CardChoice, now: number): CardChoice {
  const ageOf = ({ createTime }: WalletCreditCard) => (createTime ? now - Date.parse(createTime) : Number.NaN);
  const added = cards.filter((card) => ageOf(card) < JUST_ADDED_MS).sort((one, other) => ageOf(one) - ageOf(other))[0];
  if (added && added.id !== choice.lastAddedId) return { selectedId: added.id, lastAddedId: added.id };
  const isHeld = cards.some(({ id }) => id === choice.selectedId);
  return isHeld ? choice : { ...choice, selectedId: getPreferredCreditCardForCheckout(cards)?.id };
}

/** The card that pays for the order, and its security code, which only the vault reads. */
export function useCheckoutInfo(useCase: WalletUseCase = 'storefront') {
  const { validPaymentAccounts, loadingWallet } = useWallet(useCase);
  // Health accounts don't pay for groceries.
  const creditCards = (validPaymentAccounts as WalletCreditCard[]).filter(
    ({ thirdPartyCardType }) => thirdPartyCardType !== 'HSA_OR_FSA_DEBIT_CARD',
  );
  const [choice, setChoice] = useState(() => chooseCard(creditCards, {}, Date.now()));
  const [cvv, setCvv] = useState<VaultCollector>();
  const cardIds = creditCards.map(({ id }) => id).join();
  useEffect(() => setChoice((last) => chooseCard(creditCards, last, Date.now())), [cardIds]);

  return {
    creditCards,
    isLoadingCards: loadingWallet,
    selectedCreditCard: creditCards.find(({ id }) => id === choice.selectedId),
    setSelectedCreditCard: ({ id }: Pick<WalletCreditCard, 'id'>) => setChoice({ ...choice, selectedId: id }),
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
  items?: readonly { isAgeRestricted?: boolean }[];
}

export const hasAlcohol = ({ items = [] }: CartWithAlcohol) => items.some(({ isAgeRestricted }) => isAgeRestricted);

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
