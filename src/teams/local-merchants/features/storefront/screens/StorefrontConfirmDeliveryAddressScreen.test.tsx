import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import StorefrontConfirmDeliveryAddressScreen from './StorefrontConfirmDeliveryAddressScreen';

test('a screen reader says how many addresses match what is typed', async () => {
  const suggestions = ['400 Mill Street', '400 Mill Road'].map((name) => ({ name, locationProviderPlaceId: name }));
  const answer = async ({ url }: { url: string }) => ({ data: url.includes('autocomplete') ? { suggestions } : {} });
  const store = createAppStore({
    fetcher: { get: answer, post: answer },
    handleError() {},
  } as unknown as ThunkExtra);
  renderScreen(store, { Address: StorefrontConfirmDeliveryAddressScreen });
  fireEvent.change(await screen.findByRole('searchbox'), { target: { value: '400 Mill' } });
  await screen.findByText('400 Mill Road');
  expect((await screen.findByText('2 results')).closest('[aria-live=polite]')).toBeTruthy();
});
