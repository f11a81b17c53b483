import { renderScreen } from '@app/navigation/test-support';
import { markCardJustAdded } from '@core/features/partner-cards/just-added';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { CheckoutPartnerCardFlowManager } from './CheckoutPartnerCardFlowManager';
import { UnitedMileagePlusEntrySheet } from './UnitedMileagePlusEntrySheet';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

test('the first checkout after a United card was added says what it earns, and the next one doesn’t', async () => {
  const visa = { issuer: 'thirdparty', brand: 'VISA', cardNumberLastFour: '0002', thirdPartyCardType: 'CREDIT_CARD' };
  const united = { id: 2, uuid: 'c2', ...visa, cardProduct: 'UNITED_CARD' };
  const get = jest.fn(async () => ({ data: { creditCards: [united], bankAccounts: [] } }));
  markCardJustAdded(united.id);
  const open = () => {
    const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
    return renderScreen(store, { Checkout: <CheckoutPartnerCardFlowManager /> }, { wrapper: WalletProvider });
  };
  const { unmount } = open();
  fireEvent.click(await screen.findByText('Got it'));
  unmount();
  get.mockClear();
  open();
  await waitFor(() => expect(get).toHaveBeenCalled());
  await act(async () => {});
  expect(screen.queryByText('Your card is linked')).toBeNull();
});

test('a press on “Pay” that meets the question for a MileagePlus number doesn’t decline it for good', async () => {
  const post = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { Checkout: <UnitedMileagePlusEntrySheet show cardId="c2" onClose={() => {}} /> });
  const decline = await screen.findByRole('button', { name: 'Don’t add a number' });
  fireEvent.click(decline);
  expect(post).not.toHaveBeenCalled();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  fireEvent.click(decline);
  await waitFor(() => expect(post).toHaveBeenCalledTimes(1));
});
