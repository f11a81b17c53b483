import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useAutomaticSavings } from './use-automatic-savings';

jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ allCreditCards: [{ id: 77 }], hsaFsaCards: [{ id: 77 }], walletError: { status: 503 } }),
}));
jest.mock('@core/features/pharmacy/use-hsa-fsa', () => ({
  useHsaFsaRTKQ: () => ({ userTPAData: { tpaName: 'Maple' } }),
}));

test('turned off, purchases are claimed neither instantly nor through the plan', async () => {
  const consents = { instant: true, traditional: true };
  const get = async () => ({
    data: {
      instantAutoClaimConsent: { consentProvided: consents.instant },
      traditionalAutoClaimConsent: { consentProvided: consents.traditional },
    },
  });
  const revoke = async ({ url }: { url: string }) => {
    consents[url.split('/').at(-1) as keyof typeof consents] = false;
    return { data: null };
  };
  const store = createAppStore({ fetcher: { get, delete: revoke } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useAutomaticSavings, { wrapper });
  await waitFor(() => expect(result.current.isOn).toBe(true));

  await act(() => result.current.update(false));
  expect(consents).toEqual({ instant: false, traditional: false });
  await waitFor(() => expect(result.current.isOn).toBe(false));
});
