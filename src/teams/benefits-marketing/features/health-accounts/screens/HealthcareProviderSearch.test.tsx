import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import HealthcareProviderSearch from './HealthcareProviderSearch';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));
const mockLeave = jest.fn();
jest.mock('../use-go-to-wallet', () => ({ useLeaveLinking: () => mockLeave }));

test('the page that asked for the missing details doesn’t turn into the choice of an administrator as it leaves', async () => {
  const silverMigration = { status: 'PENDING_FIELDS', missingFields: ['zipCode'] };
  let isComplete = false;
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/administrators')) return { data: [] };
    if (isComplete) return { data: { tpaName: 'Maple Benefits' } };
    throw { isAxiosError: true, response: { status: 409, data: { silverMigration } } };
  };
  const patch = async () => {
    isComplete = true;
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HealthcareProviderSearch });
  fireEvent.change(await screen.findByLabelText(/ZIP code/), { target: { value: '11201' } });
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  await waitFor(() => expect(mockLeave).toHaveBeenCalled());
  await act(async () => {});
  screen.getByLabelText(/ZIP code/);
});
