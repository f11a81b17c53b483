import type { ComponentType } from 'react';
import { HousingCashProvider } from '../HousingCashProvider';
import { HousingCheckoutProvider } from './HousingCheckoutProvider';
import type { HousingCheckoutType } from './housing-config';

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
