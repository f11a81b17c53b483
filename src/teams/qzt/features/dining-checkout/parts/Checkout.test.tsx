import { ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { checkSchema } from '@core/features/dining/schemas';
import { type DiningVisit, VisitStatus } from '@core/features/dining/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { Checkout } from './Checkout';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useFocusEffect: () => {},
  useIsFocused: () => true,
}));
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => () => {},
  useRefusalNotice: () => () => {},
}));
jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: Record<string, ReactNode>) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
jest.mock('./RideHome', () => ({ RideHome: () => null, RideAfterMeal: () => null }));
jest.mock('./SplitSheet', () => ({ SplitSheet: () => null }));

const visit: DiningVisit = {
  id: 'visit',
  merchantId: 'lina',
  merchantName: 'Osteria Lina',
  orderId: 'order',
  status: VisitStatus.InProgress,
};

test('a check without anything on it asks nobody for a share', async () => {
  const check = checkSchema(
    {
      id: 'check',
      checkState: 'open',
      checkAmounts: { subtotalAmountCents: 0, requiredTotalAmountCents: 0 },
      dueAmountCents: 0,
      taxAmountCents: 0,
    },
    '',
  );
  const get = async () => ({ data: null });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <WalletProvider>
        <ZelkCheckoutProvider usecase={ZelkCashUseCase.DINING}>
          <Checkout visit={visit} check={check} />
        </ZelkCheckoutProvider>
      </WalletProvider>
    </Provider>,
  );
  await screen.findByText('There’s nothing to pay right now');
  expect(screen.queryByText('Choose your share')).toBeNull();
});
