import { useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { setPaymentZelkCash } from '@core/features/payment-checkout/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { type ComponentType, useEffect } from 'react';
import { HousingCashProvider } from '../HousingCashProvider';
import { HousingCheckoutProvider } from './HousingCheckoutProvider';
import type { HousingCheckoutType } from './housing-config';

/** What the member switches on in a cash row counts for the payment, whichever screen shows the row. */
function CashFollower() {
  const dispatch = useAppDispatch();
  const { isEnabled, amount } = useZelkCheckoutContext().zelkCash;
  useEffect(() => {
    dispatch(setPaymentZelkCash({ isEnabled, amount }));
  }, [dispatch, isEnabled, amount]);
  return null;
}

interface Options {
  checkoutType?: HousingCheckoutType;
  skipPlaidBalanceCheck?: boolean;
}

/** Gives a screen the rent's cash choice and, when a flow is named, the engine that submits its payment. */
export function withHousingCheckout<Props extends object>(
  Screen: ComponentType<Props>,
  { checkoutType, skipPlaidBalanceCheck = false }: Options = {},
) {
  function WithHousingCheckoutWrapper(props: Props) {
    const screen = <Screen {...props} />;
    return (
      <HousingCashProvider>
        <CashFollower />
        {checkoutType ? (
          <HousingCheckoutProvider checkoutType={checkoutType} skipPlaidBalanceCheck={skipPlaidBalanceCheck}>
            {screen}
          </HousingCheckoutProvider>
        ) : (
          screen
        )}
      </HousingCashProvider>
    );
  }
  WithHousingCheckoutWrapper.displayName = `withHousingCheckout(${Screen.displayName || Screen.name || 'Component'})`;
  return WithHousingCheckoutWrapper;
}
