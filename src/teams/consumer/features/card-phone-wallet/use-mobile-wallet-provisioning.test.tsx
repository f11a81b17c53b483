import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { provisioningModule } from '@platform/wallet-provisioning';
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useMobileWalletProvisioning } from './use-mobile-wallet-provisioning';

test('the phone’s wallet says why the service refuses a card, such as a frozen one', async () => {
  const message = 'Unfreeze your card before you add it to a wallet.';
  const post = async () => Promise.reject({ code: 'CARD_FROZEN', message, humanReadableMessage: true });
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  const addListener = jest.spyOn(provisioningModule, 'addListener');
  const complete = jest.spyOn(provisioningModule, 'completeProvisioningWithError').mockReturnValue();
  renderHook(() => useMobileWalletProvisioning({ card: { cardId: 'card' } as ZelkCard }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const [, answer] = addListener.mock.calls.find(([event]) => event === 'requestProvisioningData') ?? [];
  answer?.({ certificates: ['c'], nonceBase64: 'n', nonceSignatureBase64: 's' });
  await waitFor(() => expect(complete).toHaveBeenCalledWith(message));
});
