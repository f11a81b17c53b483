import { FULL_PAYMENT_OPTION } from '@core/features/pay-rent/constants';
import { selectBalanceLeft } from '@core/features/pay-rent/selectors';
import { paymentOptionChanged, setSelectZelkCardV2 } from '@core/features/pay-rent/state';
import type { AppDispatch } from '@core/features/store/create-store';
import type { RootState } from '@core/features/store/slices';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { bankAccountsSelector } from '@core/features/wallet/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import { asDollars, type Cents, convertDollarsToCentsTyped } from '@core/services/format/money';
import { amountChanged, methodChanged, providerChanged } from './actions';
import type { BnplProvider } from './types';

type Choice = (dispatch: AppDispatch, getState: () => RootState) => void;

/** These partners pay the whole balance or nothing; Livble splits whatever the member chose. */
export const paysWholeBalance = (provider?: BnplProvider) => provider === 'flex' || provider === 'afterpay';

/** No partner pays more than is due. */
export const isPaidBy = (provider: BnplProvider, amount: Cents, due: Cents) =>
  paysWholeBalance(provider) ? amount === due : amount <= due;

/** A partner who pays everything sets the amount; any other choice brings the member's own back. */
function amountFor({ paymentCheckout }: RootState, isWhole: boolean, balanceDue: number): Cents {
  const { amountInCents, ownAmountInCents } = paymentCheckout;
  const wanted = isWhole ? convertDollarsToCentsTyped(asDollars(balanceDue)) : ownAmountInCents;
  return wanted > 0 ? wanted : amountInCents;
}

/** What the member would pay with a partner, or with a method of their own: the form may stand for the other. */
export const selectAmountWith = (state: RootState, provider?: BnplProvider) =>
  amountFor(state, paysWholeBalance(provider), selectBalanceLeft(state));

const settleAmount =
  (isWhole: boolean, balanceDue: number): Choice =>
  (dispatch, getState) => {
    const wanted = amountFor(getState(), isWhole, balanceDue);
    if (wanted !== getState().paymentCheckout.amountInCents) dispatch(amountChanged(wanted, false));
  };

export const setPaymentMethod =
  (method?: WalletAccount): Choice =>
  (dispatch, getState) => {
    dispatch(methodChanged(method));
    if (checkIsZelkCardV2(method)) {
      // The default bank account pays the card off.
      const accountId = bankAccountsSelector(getState()).find(({ defaultAccount }) => defaultAccount)?.id;
      dispatch(setSelectZelkCardV2({ zelkCardId: method.id, accountId }));
    }
    const isWhole = paysWholeBalance(getState().paymentCheckout.selectedBnplProvider);
    dispatch(settleAmount(isWhole, selectBalanceLeft(getState())));
  };

export const setSelectedBnplProvider =
  (provider?: BnplProvider): Choice =>
  (dispatch, getState) => {
    dispatch(providerChanged(provider));
    dispatch(settleAmount(paysWholeBalance(provider), selectBalanceLeft(getState())));
  };

/** The older checkout's choice between the member's own method ("full") and any partner. */
export const setPaymentOption =
  (option: string): Choice =>
  (dispatch, getState) => {
    dispatch(paymentOptionChanged(option));
    dispatch(settleAmount(option !== FULL_PAYMENT_OPTION, getState().payRent.balanceDue));
  };
