import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { residenceMiddleware } from '@core/features/residence/middleware';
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

test('the member’s home can be chosen also where no other screen has loaded it', async () => {
  const home = { uuid: 'elm', lineOne: '1 Elm Street', city: 'Troy', state: 'NY', zip: '12180' };
  const get = async ({ url }: { url: string }) => ({ data: url === '/resident/unit' ? home : {} });
  const extra = { fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, undefined, { middleware: [residenceMiddleware] });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { Address: StorefrontConfirmDeliveryAddressScreen });
  expect(await screen.findByRole('radio', { name: /^1 Elm Street/ })).toBeTruthy();
});
