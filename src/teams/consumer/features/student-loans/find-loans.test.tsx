import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import StudentLoansScreen from './screens/StudentLoansScreen';

const LOAN = { accountId: '1', name: 'Brightpath', balanceCents: 900_00, paymentsSupported: true };

/** Answers the screen's own request for the loans with `accounts`, and the search for more with `search`. */
function open(accounts: object[], search: Promise<unknown>) {
  const answers: Promise<unknown>[] = [Promise.resolve({ data: { accounts } })];
  const get = async ({ url }: FetcherRequest) => (url === '/liabilities' ? (answers.shift() ?? search) : { data: {} });
  const post = async () => ({ data: { popupConfigs: [{ name: 'studentLoansSplash', count: 1 }] } });
  showCardScreen(StudentLoansScreen, { get, post });
}

test('nobody reads that they have no loans while the search for them still runs', async () => {
  const search = Promise.withResolvers<unknown>();
  open([], search.promise);
  const find = await screen.findByText('Find my loans');
  jest.useFakeTimers();
  fireEvent.click(find);
  await act(() => jest.advanceTimersByTimeAsync(8000));
  expect(screen.queryByText('We didn’t find any student loans')).toBeNull();
  search.resolve({ data: { accounts: [LOAN] } });
  await act(() => jest.advanceTimersByTimeAsync(100));
  jest.useRealTimers();
  await screen.findByText('Brightpath');
});

test('a search for more loans that fails is told', async () => {
  open([LOAN], Promise.reject({ isAxiosError: true, response: { status: 422, data: {} } }));
  fireEvent.click(await screen.findByText('Find more loans'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(JSON.stringify(presentedToasts())).toContain('We couldn’t look for more loans');
});

test.each([
  ['We didn’t find any more loans', [LOAN]],
  ['We found 1 more loan', [LOAN, { ...LOAN, accountId: '2', name: 'Fernway' }]],
])('a search for more loans says: %s', async (text, accounts) => {
  open([LOAN], Promise.resolve({ data: { accounts } }));
  const find = await screen.findByText('Find more loans');
  jest.useFakeTimers();
  fireEvent.click(find);
  await act(() => jest.advanceTimersByTimeAsync(6000));
  jest.useRealTimers();
  expect(presentedToasts().at(-1)?.text).toBe(text);
});
