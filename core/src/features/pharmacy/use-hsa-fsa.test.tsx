import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useHsaFsaRTKQ } from './use-hsa-fsa';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));

const refusal = (status: number, data: object = {}) => ({ isAxiosError: true, response: { status, data } });
const silverMigration = { status: 'PENDING_FIELDS', missingFields: ['zip'] };

test.each([
  ['can’t be read', refusal(500), { name: 'Maple', hasFailed: false }],
  ['is gone', refusal(404), { name: undefined, hasFailed: false }],
  ['lacks details', refusal(422, { silverMigration }), { name: undefined, hasFailed: false }],
])('a linked account that %s the next time', async (_, failure, expected) => {
  let next: () => Promise<object> = async () => ({ data: { tpaName: 'Maple' } });
  const get = ({ url }: { url: string }) => (url.includes('/users/') ? next() : Promise.resolve({ data: [] }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useHsaFsaRTKQ, { wrapper });
  await waitFor(() => expect(result.current.userTPAData?.tpaName).toBe('Maple'));

  next = () => Promise.reject(failure);
  await act(async () => void (await result.current.refetchUserTPA()));
  const { userTPAData, userTPAError } = result.current;
  expect({ name: userTPAData?.tpaName, hasFailed: userTPAError !== undefined }).toEqual(expected);
});
