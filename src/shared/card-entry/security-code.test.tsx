import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { createVaultCollector, VaultInput } from '@platform/card-vault';
import { fillField } from '@platform/card-vault/collector';
import type { VaultCollector } from '@platform/card-vault/types';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { useCheckoutError } from '../forms/use-checkout-error';
import { SecurityCodeField } from './SecurityCodeField';

const mockCollector = createVaultCollector('vault', 'sandbox');
jest.mock('./use-vgs-collector', () => ({ useVgsCollector: () => ({ collector: mockCollector }) }));

const card: WalletCreditCard = {
  id: 1,
  uuid: 'card',
  brand: 'VISA',
  cardNumberLastFour: '4242',
  cardNumber: 'token',
  issuer: 'thirdparty',
};

function Checkout() {
  const [code, setCode] = useState<VaultCollector>();
  const { codeField, begin } = useCheckoutError(code ? 'Confirm your age.' : 'Enter the code.');
  return (
    <>
      <SecurityCodeField ref={codeField} card={card} onReady={setCode} />
      <button type="button" onClick={() => begin()}>
        Pay
      </button>
    </>
  );
}

test('a press leads to a missing security code, and not there once it is something else that is missing', () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Checkout });
  const field = screen.getByTestId('vault-cvv');
  fireEvent.click(screen.getByText('Pay'));
  expect(document.activeElement).toBe(field);
  act(() => {
    fillField(mockCollector, 'cvv', '123');
    screen.getByText('Pay').focus();
  });
  fireEvent.click(screen.getByText('Pay'));
  expect(document.activeElement).not.toBe(field);
});

test('a Zelk Card that is still in the mail shows its code in the app', async () => {
  const get = async () => ({ data: { cardId: 'card', accountId: 'a', cardStatus: 'ACTIVE', isActivated: false } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const mailed = { ...card, issuer: 'cardless', isZelkCard: true };
  const checkout = <SecurityCodeField card={mailed} onReady={() => {}} />;
  renderScreen(store, { Checkout: checkout, CardNumberScreen: 'Your virtual card' });
  fireEvent.click(await screen.findByText('See your new card’s security code'));
  await screen.findByText('Your virtual card');
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ cardId: 'card' });
});

test('a code that a press leaves incomplete shows its error after the press, which would miss a row that it moves', () => {
  const seen = jest.fn();
  // The input is out of a test's reach in its closed tree, unless that is opened.
  const attach = jest.spyOn(Element.prototype, 'attachShadow').mockImplementation(function (this: Element, options) {
    attach.mockRestore();
    return this.attachShadow({ ...options, mode: 'open' });
  });
  render(
    <VaultInput
      collector={mockCollector}
      name="cvv"
      type="security-code"
      label="Security code"
      onStateChange={seen}
      color="black"
      placeholderColor="gray"
      fontFamily="serif"
      testID="code"
    />,
  );
  const input = screen.getByTestId('code').shadowRoot?.querySelector('input') as HTMLInputElement;
  fireEvent.focus(input);
  seen.mockClear();
  fireEvent.mouseDown(document.body);
  fireEvent.blur(input);
  expect(seen).not.toHaveBeenCalled();
  fireEvent.mouseUp(document.body);
  expect(seen).toHaveBeenCalledWith(expect.objectContaining({ isFocused: false }));
});
