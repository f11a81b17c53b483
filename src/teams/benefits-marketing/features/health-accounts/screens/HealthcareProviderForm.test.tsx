import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import HealthcareProviderForm from './HealthcareProviderForm';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));
jest.mock('@core/services/navigation/use-step-back', () => ({ useStepBack: () => {} }));

const REFUSED = 'We couldn’t link your account. Check your details and try again.';

test('a refusal is told to whoever pressed Back meanwhile, and not to whoever has corrected their details', async () => {
  const tpa = { tpaId: 'maple', name: 'Maple Benefits', requiredFields: ['zipCode'], subTypes: [] };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/administrators')) return { data: [tpa] };
    return { data: url.includes('/wallet') ? { creditCards: [], bankAccounts: [] } : null };
  };
  const { promise: refusal, reject: refuse } = Promise.withResolvers<never>();
  const post = jest.fn(() => refusal);
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HealthcareProviderForm }, { params: { tpaId: 'maple' }, wrapper: WalletProvider });
  const enter = async (zip: string) => {
    fireEvent.change(await screen.findByLabelText(/ZIP code/), { target: { value: zip } });
    fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  };
  await enter('00000');
  fireEvent.click(await screen.findByRole('button', { name: 'Link account' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  refuse({ isAxiosError: true, response: { status: 404, data: {} } });
  await screen.findByText(REFUSED);
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  await enter('11201');
  await screen.findByRole('button', { name: 'Link account' });
  expect(screen.queryByText(REFUSED)).toBeNull();
});
