import { getInitialPaymentForm } from '@app/teams/payments/features/payment-amount/initial-payment-form';
import { usePayment } from '@app/teams/payments/features/payment-amount/use-payment';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { selectPaymentMethod, selectSelectedBnplProvider } from '@core/features/payment-checkout/selectors';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { isCardholderSelector } from '@core/features/user/selectors';
import { selectAlaskaCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useEffect, useEffectEvent } from 'react';
import { useSelector, useStore } from 'react-redux';
import { useNewPayment } from '../payment-method/use-kept-payment';

/** A new payment: nothing stays of a former one, and a method that leaves no doubt is chosen already. */
export function useInitializeCheckoutV2PaymentForm() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const { isOONAppPayment } = usePayment();
  const isCardholder = useSelector(isCardholderSelector);
  const paymentMethodScopes = useSelector(selectAcceptablePaymentMethods);
  const { creditCards, bankAccounts, zelkOwnerCard, loadingWallet, walletError } = useWallet('rent');
  const { paymentHistoryData, loadingPaymentHistory } = usePaymentRTKQ();

  const chooseMethod = useEffectEvent(() => {
    // The wallet or the balance may come, also once more, after the member has gone on and chosen. The last render may still
    // show a former payment's method.
    const state = store.getState();
    if (selectPaymentMethod(state) || selectSelectedBnplProvider(state)) return;
    const allPaymentMethods = [...creditCards, ...bankAccounts];
    const { paymentMethodId, initWithZelkCard, creditCardNumber } = getInitialPaymentForm({
      isOONAppPayment,
      isCardholder,
      allPaymentMethods,
      rentPayments: paymentHistoryData,
      paymentMethodScopes,
      zelkCard: zelkOwnerCard,
      alaskaCreditCard: creditCards.find(selectAlaskaCard),
    });
    const isCard = initWithZelkCard || creditCardNumber !== undefined;
    const method = (isCard ? creditCards : bankAccounts).find(({ id }) => id === paymentMethodId);
    if (method) dispatch(setPaymentMethod(method));
  });

  useNewPayment();
  const isReady = !loadingWallet && !walletError && !loadingPaymentHistory;
  useEffect(() => {
    if (isReady) chooseMethod();
  }, [isReady]);
}
