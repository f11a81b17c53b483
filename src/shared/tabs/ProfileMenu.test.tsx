import { store } from '@app/store';
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { HeaderActions } from './HeaderActions';
import { ProfileMenuProvider } from './ProfileMenu';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: () => {} }),
}));

test('the profile menu opens although the header was replaced right after the press', async () => {
  const header = (key: string) => (
    <Provider store={store}>
      <LoyaltyProvider isAuthenticated={false}>
        <ProfileMenuProvider>
          <HeaderActions key={key} />
        </ProfileMenuProvider>
      </LoyaltyProvider>
    </Provider>
  );
  const { rerender } = render(header('loading'));
  fireEvent.click(screen.getByTestId('profile-button'));
  rerender(header('loaded'));
  await screen.findByText('You’re not signed in');
});
