import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import HealthcareProviderForm from './HealthcareProviderForm';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));
jest.mock('@core/services/navigation/use-step-back', () => ({ useStepBack: () => {} }));

const REFUSED = 'We couldn’t link your account. Check your details and try again.';

/** The service knows one administrator, which asks for these fields. */
function openForm(requiredFields: string[], post?: () => Promise<never>) {
  const tpa = { tpaId: 'maple', name: 'Maple Benefits', requiredFields, subTypes: [] };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/administrators')) return { data: [tpa] };
    return { data: url.includes('/wallet') ? { creditCards: [], bankAccounts: [] } : null };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const params = { tpaId: 'maple' };
  renderScreen(
    store,
    { HealthcareProviderForm, Search: null },
    { routes: [{ name: 'Search' }, { name: 'HealthcareProviderForm', params }], wrapper: WalletProvider },
  );
}

test('what was entered is there again after a look at other administrators, but no Social Security number', async () => {
  openForm(['last4DigitsOfSSN', 'memberId', 'zipCode']);
  const field = (label: RegExp) => screen.findByLabelText<HTMLInputElement>(label);
  fireEvent.change(await field(/SSN/), { target: { value: '4821' } });
  fireEvent.change(await field(/Member ID/), { target: { value: 'MB-20931' } });
  await act(async () => navigationRef.goBack());
  const again = CommonActions.navigate('HealthcareProviderForm', { tpaId: 'maple' });
  await act(async () => navigationRef.dispatch(again));
  expect((await field(/Member ID/)).value).toBe('MB-20931');
  expect((await field(/SSN/)).value).toBe('');
});

test('a refusal is told to whoever pressed Back meanwhile, and not to whoever has corrected their details', async () => {
  const { promise: refusal, reject: refuse } = Promise.withResolvers<never>();
  const post = jest.fn(() => refusal);
  openForm(['zipCode'], post);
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
