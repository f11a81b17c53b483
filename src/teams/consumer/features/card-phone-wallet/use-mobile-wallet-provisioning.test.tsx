import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { provisioningModule } from '@platform/wallet-provisioning';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useMobileWalletProvisioning } from './use-mobile-wallet-provisioning';

function AddToWallet() {
  const { initiatePushProvisioning } = useMobileWalletProvisioning({ card: { cardId: 'card' } as ZelkCard });
  return (
    <button type="button" onClick={() => void initiatePushProvisioning()}>
      Add to wallet
    </button>
  );
}

const showButton = (post: () => Promise<unknown>) =>
  renderScreen(createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra), {
    ManageCard: AddToWallet,
    Elsewhere: null,
  });

test('the phone’s wallet says why the service refuses a card, such as a frozen one', async () => {
  const message = 'Unfreeze your card before you add it to a wallet.';
  const addListener = jest.spyOn(provisioningModule, 'addListener');
  const complete = jest.spyOn(provisioningModule, 'completeProvisioningWithError').mockReturnValue();
  showButton(async () => Promise.reject({ code: 'CARD_FROZEN', message, humanReadableMessage: true }));
  const [, answer] = addListener.mock.calls.find(([event]) => event === 'requestProvisioningData') ?? [];
  answer?.({ certificates: ['c'], nonceBase64: 'n', nonceSignatureBase64: 's' });
  await waitFor(() => expect(complete).toHaveBeenCalledWith(message));
});

test('the phone’s wallet doesn’t open over the screen to which the member has gone', async () => {
  const start = jest.spyOn(provisioningModule, 'startCardProvisioning').mockReturnValue();
  let answer = (_: unknown) => {};
  const post = jest.fn(() => new Promise((resolve) => (answer = resolve)));
  showButton(post);
  const press = async (meanwhile = () => {}) => {
    post.mockClear();
    fireEvent.click(screen.getByText('Add to wallet'));
    await waitFor(() => expect(post).toHaveBeenCalled());
    act(meanwhile);
    await act(async () => answer({ data: {} }));
  };
  await press(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  expect(start).not.toHaveBeenCalled();
  act(() => navigationRef.goBack());
  await press();
  expect(start).toHaveBeenCalledTimes(1);
});
