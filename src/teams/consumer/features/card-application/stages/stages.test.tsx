import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../../parts/test-support';
import { ApplicationTerms } from './ApplicationTerms';
import { FinancialInfoForm } from './FinancialInfoForm';

const mockApplication = {
  applicationId: '1',
  startPolling: jest.fn(),
  agreements: [],
  setEnteredFinances(entered: object) {
    Object.assign(mockApplication, { enteredFinances: entered });
  },
};
jest.mock('../ApplicationProvider', () => ({
  useApplication: () => mockApplication,
  useStageContent: () => undefined,
}));

test.each([
  ['PENDING', 1, 0],
  ['DRAFT', 0, 1],
])('after a lost answer, an application that is %s is awaited %d times', async (status, waits, messages) => {
  const fetcher = {
    get: async () => ({ data: { id: '1', cardProduct: 'SAPREL', status } }),
    post: async () => Promise.reject(new Error('Network Error')),
  };
  showCardScreen(ApplicationTerms, fetcher);
  mockApplication.startPolling.mockClear();
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(mockApplication.startPolling).toHaveBeenCalledTimes(waits);
  expect(screen.queryAllByText(/couldn’t submit/)).toHaveLength(messages);
});

test('who goes back a stage finds their finances again, but not their Social Security number', async () => {
  const income = () => screen.getByLabelText<HTMLInputElement>('Total annual income');
  const ssn = () => screen.getByLabelText<HTMLInputElement>('Last 4 digits of your SSN');
  const { unmount } = showCardScreen(FinancialInfoForm, {});
  await act(async () => {
    fireEvent.change(income(), { target: { value: '85000' } });
    fireEvent.change(ssn(), { target: { value: '6789' } });
  });
  expect([income().value, ssn().value]).toEqual(['$85,000', '6789']);
  unmount();
  showCardScreen(FinancialInfoForm, {});
  expect([income().value, ssn().value]).toEqual(['$85,000', '']);
});
