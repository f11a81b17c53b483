import { store } from '@app/store';
import { setActiveTabs, setCurrentNavTab } from '@core/features/navigation-tabs/state';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { WalletSwitch } from './WalletSwitch';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: () => {} }),
}));

test('the name beside the switch is that of the chosen page, also while that page still loads', () => {
  const [rent, cards, accounts] = [
    { id: TabIds.PAY_RENT, name: 'Pay rent' },
    { id: TabIds.WALLET, name: 'Cards' },
    { id: TabIds.BANK_ACCOUNTS, name: 'Accounts' },
  ].map((tab) => ({ tab }));
  store.dispatch(setActiveTabs({ payRent: [rent], wallet: [cards, accounts] } as never));
  store.dispatch(setCurrentNavTab(TabIds.PAY_RENT));
  render(
    <Provider store={store}>
      <WalletSwitch />
    </Provider>,
  );
  const title = screen.getByTestId('tab-page-title');
  expect(title.textContent).toBe('Cards');
  fireEvent.click(screen.getByRole('tab', { name: 'Accounts' }));
  expect(title.textContent).toBe('Accounts');
});
