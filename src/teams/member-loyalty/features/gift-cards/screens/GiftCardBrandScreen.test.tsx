import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import GiftCardBrandScreen from './GiftCardBrandScreen';

let mockContent: { loading: boolean; data?: object };
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => mockContent }));
jest.mock('@core/services/navigation/use-previous-route', () => ({ usePreviousRoute: () => undefined }));

const brand = {
  id: 'books',
  name: 'Books',
  faceplateUrl: '/books.png',
  variableRedeemMinDollars: 5,
  variableRedeemMaxDollars: 100,
};

test('no amount has a price while another one may still take its place', async () => {
  const asked: unknown[] = [];
  const get = async ({ url, params }: FetcherRequest) => {
    if (url === '/gift-cards/brands') return { data: { brands: [brand] } };
    if (url !== '/loyalty/points/conversion') return { data: {} };
    asked.push(params?.dollarAmount);
    return { data: { pointsAmount: Number(params?.dollarAmount) * 100 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const page = () => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <GiftCardBrandScreen route={{ params: { brandId: 'books' } }} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  mockContent = { loading: true };
  const { rerender } = render(page());
  await screen.findByText('You pay');
  await act(async () => {});
  expect(screen.queryByRole('textbox')).toBeNull();

  mockContent = { loading: false, data: { giftCardPage: { redemptionOptions: [{ value: 25 }] } } };
  rerender(page());
  await screen.findByText('2,500 pts');
  expect(asked).toEqual([25]);
});
