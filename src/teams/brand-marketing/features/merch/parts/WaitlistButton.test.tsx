import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showErrorBanner } from '@kit/toasts/banners';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { WaitlistButton } from './WaitlistButton';

jest.mock('@kit/toasts/banners');

test('a refused place on the waitlist comes with the store’s reason', async () => {
  const error = { code: 'LIST_FULL', message: 'This waitlist is full.', humanReadableMessage: true };
  const get = async () => ({ data: { status: 'NONE' } });
  const post = () => Promise.reject({ isAxiosError: true, response: { status: 409, data: { error } } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <WaitlistButton productVariantId="sage" />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Notify me'));
  expect(await screen.findByText('Try again')).toBeTruthy();
  expect(showErrorBanner).toHaveBeenCalledWith('This waitlist is full.');
  // Where the service gives no reason, a screen reader has only this.
  expect(screen.getByText(/^You’re not on the waitlist yet/).closest('[aria-live]')).toBeTruthy();
});
