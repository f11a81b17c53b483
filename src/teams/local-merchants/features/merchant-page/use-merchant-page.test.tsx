import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import { useMerchantPage } from './use-merchant-page';

const Merchant = () => useMerchantPage({ merchantId: 'lina' }, () => {}).content;

test.each([
  [404, 'We couldn’t find this place'],
  [500, 'We couldn’t load this place'],
])('the page of a place whose request ends with a %d says “%s”', async (status, title) => {
  const get = () => Promise.reject({ isAxiosError: true, response: { status } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { Merchant });
  await screen.findByText(title);
});
