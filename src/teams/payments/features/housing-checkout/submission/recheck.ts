import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { checkoutApi } from '@core/features/checkout/requests';
import { convertPointsToDollars } from '@core/features/loyalty/conversion';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { fetchFeeSchedule, paymentApi } from '@core/features/payment/requests';
import { amountChanged, methodChanged } from '@core/features/payment-checkout/actions';
import { mostZelkCash, splitPayment } from '@core/features/payment-checkout/net-payment';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { feeAmountsOf, needsFeeSchedule } from '@core/features/payment-fees/rules';
import { peekRentCreditTotal } from '@core/features/rent-credits/requests';
import { inNetworkSelector } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import type { WalletAccount } from '@core/features/wallet/types';
import {
  checkIsVenmoBalanceTooLow,
  checkIsVenmoPaymentMethod,
  getVenmoBackupPaymentMethodLast4,
  getVenmoFundingSourceForPayment,
  mapVenmoBalanceToPaymentMethod,
} from '@core/features/wallet/venmo';
import { venmoApi } from '@core/features/wallet/venmo-requests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, type Cents, toCents, ZERO_CENTS } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { MIN_POINTS } from '../../pay-with-points/rules';
import { followPaymentForm } from '../../payment-method/follow-payment-form';
import { fetchPaymentHistory, refreshBalances } from './rent-submission';

/** What the screen showed when the member pressed pay, in dollars. */
export interface RentReview {
  /** What the method is charged before the fee. */
  netPaymentAmount: number;
  feeAmount: number;
  /** What was left to pay, not counting payments on their way. */
  balanceDue: number;
}

/** What decides the price of a payment. */
export interface PricedPayment {
  amount: number;
  usedPoints: number;
  zelkCashEnabled: boolean;
  /** The credit could not be loaded, so the member pays without it. */
  isRentCreditLeftOut?: boolean;
  selectedPaymentMethod: WalletAccount;
}

export interface RentPrice extends Omit<RentReview, 'balanceDue'> {
  /** Fewer than were chosen if the member has spent some elsewhere. */
  points: number;
  pointsCashValue: number;
}

/** Only a home in the network has a ledger. */
export async function fetchBalanceDue(): Promise<number | undefined> {
  const { dispatch, getState } = getStore();
  if (!inNetworkSelector(getState())) return undefined;
  // The history isn't unwrapped: its last response will do, so that its outage doesn't block rent.
  const [ledger, history] = await Promise.all([dispatch(tenantLedgerGet()).unwrap(), fetchPaymentHistory()]);
  const processing = history.data?.processingPaymentRequests ?? [];
  const processingCents = processing.reduce((sum, { amountCents }) => sum + amountCents, 0);
  return (toCents(ledger.total ?? 0) - toCents(ledger.pendingPaymentsTotal ?? 0) - processingCents) / 100;
}

async function fetchUsablePoints({ usedPoints }: PricedPayment): Promise<number> {
  if (usedPoints <= 0) return 0;
  const read = loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true, subscribe: false });
  const { availablePoints } = await getStore().dispatch(read).unwrap();
  if (usedPoints <= availablePoints) return usedPoints;
  return availablePoints < MIN_POINTS ? 0 : availablePoints;
}

async function fetchPoints(payment: PricedPayment): Promise<{ points: number; valueInCents: Cents }> {
  const points = await fetchUsablePoints(payment);
  if (points === 0) return { points, valueInCents: ZERO_CENTS };
  const question = { pointAmount: points, useCase: ConvertPointsUseCase.RENT_CREDIT };
  const { pointsValue = 0 } = await getStore().dispatch(convertPointsToDollars(question)).unwrap();
  return { points, valueInCents: toCents(pointsValue) };
}

async function fetchRentCredit({ isRentCreditLeftOut }: PricedPayment): Promise<Cents> {
  if (isRentCreditLeftOut) return ZERO_CENTS;
  return toCents((await getStore().dispatch(peekRentCreditTotal()).unwrap()).totalValue);
}

async function fetchZelkCash({ amount, zelkCashEnabled, selectedPaymentMethod }: PricedPayment): Promise<Cents> {
  if (!zelkCashEnabled) return ZERO_CENTS;
  const amountCents = mostZelkCash(toCents(amount));
  const question = { useCase: ZelkCashUseCase.RENT, amountCents, creditCardId: Number(selectedPaymentMethod.id) };
  const { eligibleToUseAmountCents = 0 } = await getStore()
    .dispatch(checkoutApi.endpoints.getZelkCash.initiate(question, { forceRefetch: true, subscribe: false }))
    .unwrap();
  return asCents(Math.min(amountCents, eligibleToUseAmountCents));
}

/** What the service would charge for the payment right now. */
export async function fetchRentPrice(payment: PricedPayment): Promise<RentPrice> {
  const [{ points, valueInCents: pointsValueInCents }, rentCreditInCents, zelkCashInCents] = await Promise.all([
    fetchPoints(payment),
    fetchRentCredit(payment),
    fetchZelkCash(payment),
  ]);
  const amountInCents = toCents(payment.amount);
  const parts = splitPayment({ amountInCents, pointsValueInCents, rentCreditInCents, zelkCashInCents });
  const amount = parts.netPaymentAmountInCents / 100;
  const method = payment.selectedPaymentMethod;
  const schedule = amount > 0 && needsFeeSchedule(true, method) ? await fetchFeeSchedule(amount) : undefined;
  const { netFeeAmount } = feeAmountsOf({ amount, isFullPayment: true, method, schedule });
  if (netFeeAmount === undefined) throw new Error('The fee can’t be worked out from its rule');
  // Screens read the fee from the query cache, which would otherwise keep the old one.
  if (schedule) {
    const entry = { endpointName: 'getRentFeeSchedule', arg: { chargeAmount: amount }, value: schedule } as const;
    getStore().dispatch(paymentApi.util.upsertQueryEntries([entry]));
  }
  return { netPaymentAmount: amount, feeAmount: netFeeAmount, points, pointsCashValue: pointsValueInCents / 100 };
}

/** Venmo's balance may have been spent since the review, and the account behind it then pays, at its own fee. */
async function fetchMethod(method: WalletAccount): Promise<WalletAccount | undefined> {
  if (!checkIsVenmoPaymentMethod(method)) return method;
  const read = venmoApi.endpoints.getLinkedAccount.initiate(undefined, { forceRefetch: true, subscribe: false });
  return mapVenmoBalanceToPaymentMethod(await getStore().dispatch(read).unwrap());
}

export const VENMO_TOO_LOW = 'Your Venmo balance won’t cover this payment';

/** Where Venmo would take the money now, if that isn’t what the member reviewed. */
function describeVenmoPayer(before: WalletAccount, reviewed: number, now: WalletAccount, amount: number) {
  if (!checkIsVenmoPaymentMethod(before) || !checkIsVenmoPaymentMethod(now)) return undefined;
  const lastFour = getVenmoBackupPaymentMethodLast4(now, amount);
  const isSame =
    getVenmoFundingSourceForPayment(now, amount) === getVenmoFundingSourceForPayment(before, reviewed) &&
    lastFour === getVenmoBackupPaymentMethodLast4(before, reviewed);
  if (isSame) return undefined;
  if (checkIsVenmoBalanceTooLow(now, amount)) return `${VENMO_TOO_LOW}.`;
  return `Venmo would now pay from ${lastFour ? `the account ending in ${lastFour}` : 'your balance'}.`;
}

export const totalOf = ({ netPaymentAmount, feeAmount }: Omit<RentReview, 'balanceDue'>) =>
  (toCents(netPaymentAmount) + toCents(feeAmount)) / 100;

interface RecheckOptions {
  /** Of the press, which came earlier. */
  inForm?: ReturnType<typeof followPaymentForm>;
  onPriceChange?: (price: RentPrice) => void;
}

/** Says what differs from the review, if anything, and brings the screen up to date. */
export async function recheckRent(
  payment: PricedPayment,
  review: RentReview,
  { inForm = followPaymentForm(), onPriceChange }: RecheckOptions = {},
): Promise<string | undefined> {
  const method = await fetchMethod(payment.selectedPaymentMethod);
  if (!method) return 'Your Venmo account is no longer connected.';
  const [balanceDue = review.balanceDue, price] = await Promise.all([
    fetchBalanceDue(),
    fetchRentPrice({ ...payment, selectedPaymentMethod: method }),
  ]);
  // After a logout nothing of this payment may be written back to the store.
  if (!isAuthenticatedSelector(getStore().getState())) throw new Error('Signed out during the recheck');
  const changes: string[] = [];
  const compare = (subject: string, before: number, now: number) => {
    if (toCents(before) === toCents(now)) return false;
    changes.push(`${subject} changed from ${toCurrencyString(before)} to ${toCurrencyString(now)}.`);
    return true;
  };
  const hasBalanceChanged = compare('Your balance due', review.balanceDue, balanceDue);
  // Whoever pays all that is due still does, unless the form holds another amount by now. With nothing due, the amount
  // stays, and the next press asks about it.
  const amountInForm = selectPaymentAmountInCents(getStore().getState());
  const paysNewBalance = hasBalanceChanged && balanceDue >= 1 && amountInForm === toCents(review.balanceDue);
  const hasSpentPoints = price.points < payment.usedPoints;
  const pointsUsed = price.points > 0 ? formatNumber(price.points) : 'none';
  if (hasSpentPoints) changes.push(`You have fewer points now, so this payment uses ${pointsUsed}.`);
  // The price is that of the former amount, and says nothing of the new one.
  if (paysNewBalance || compare('Your total', totalOf(review), totalOf(price)) || hasSpentPoints) {
    inForm(() => onPriceChange?.(price));
    refreshBalances();
  }
  if (paysNewBalance) inForm(() => getStore().dispatch(amountChanged(toCents(balanceDue), true)));
  const { selectedPaymentMethod: reviewed } = payment;
  const payer = describeVenmoPayer(reviewed, review.netPaymentAmount, method, price.netPaymentAmount);
  if (payer) {
    changes.push(payer);
    inForm(() => getStore().dispatch(methodChanged(method)));
  }
  return changes.join(' ') || undefined;
}
