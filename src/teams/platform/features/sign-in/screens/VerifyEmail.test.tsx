import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import VerifyEmail from './VerifyEmail';

const Confirmed = () => 'The address is confirmed';

// A code counts once: without a look at the profile, the member would be refused for good.
test.each([
  ['New@zelk.test', 'The address is confirmed'],
  ['old@zelk.test', 'We couldn’t confirm this address. Please try again.'],
])('after a lost answer, the profile’s %s decides', async (email, text) => {
  const fetcher = {
    post: async () => Promise.reject(new Error('Network Error')),
    get: async () => ({ data: { profile: { email } } }),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { VerifyEmail, GenericNotice: Confirmed }, { params: { email: 'new@zelk.test' } });
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: '123456' } });
  await screen.findByText(text);
});
