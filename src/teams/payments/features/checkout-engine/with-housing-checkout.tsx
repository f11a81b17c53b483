import type { ComponentType } from 'react';
import { HousingCheckoutProvider } from './HousingCheckoutProvider';
import type { HousingCheckoutType } from './housing-config';

interface Options {
  checkoutType?: HousingCheckoutType;
  skipPlaidBalanceCheck?: boolean;
}

/** Gives a screen the housing checkout. Without a flow it has no payment to submit. */
export function withHousingCheckout<Props extends object>(
  Screen: ComponentType<Props>,
  { checkoutType, skipPlaidBalanceCheck = false }: Options = {},
) {
  function WithHousingCheckoutWrapper(props: Props) {
    const screen = <Screen {...props} />;
    if (!checkoutType) return screen;
    return (
      <HousingCheckoutProvider checkoutType={checkoutType} skipPlaidBalanceCheck={skipPlaidBalanceCheck}>
        {screen}
      </HousingCheckoutProvider>
    );
  }
  WithHousingCheckoutWrapper.displayName = `withHousingCheckout(${Screen.displayName || Screen.name || 'Component'})`;
  return WithHousingCheckoutWrapper;
}
