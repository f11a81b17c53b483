import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../../parts/test-support';
import { ApplicationTerms } from './ApplicationTerms';
import { DesignSelection } from './DesignSelection';
import { FinancialInfoForm } from './FinancialInfoForm';
import { ApplicationApproved } from './offers';

const mockApplication = {
  applicationId: '1',
  startPolling: jest.fn(),
  updateApplication() {},
  setStage: jest.fn(),
  createApplicationData: undefined as object | undefined,
  agreements: [] as string[],
  setAgreements(agreements: string[]) {
    Object.assign(mockApplication, { agreements });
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

test('a box that wasn’t checked is asked for until all of them are', async () => {
  const data = { error: { code: 'AGREEMENTS_REQUIRED', message: 'Please check both boxes to continue.' } };
  const refuse = async () => Promise.reject({ isAxiosError: true, response: { status: 400, data } });
  showCardScreen(ApplicationTerms, { get: async () => ({ data: { id: '1', status: 'DRAFT' } }), post: refuse });
  const press = () => act(async () => fireEvent.click(screen.getByText('Continue')));
  await press();
  fireEvent.click(screen.getByText(/^I agree to get notices/));
  expect(screen.getByText(/check both boxes/)).toBeTruthy();
  await press();
  fireEvent.click(screen.getByText(/^I’ve read the rates/));
  expect(screen.queryByText(/check both boxes/)).toBeNull();
});

test('who leaves to look at the cards finds their finances again, but not their Social Security number', async () => {
  const income = () => screen.getByLabelText<HTMLInputElement>('Total annual income');
  const ssn = () => screen.getByLabelText<HTMLInputElement>('Last 4 digits of your SSN');
  const open = () => act(async () => navigationRef.navigate('Finances' as never));
  showCardScreen(() => null, {}, {}, { Finances: FinancialInfoForm });
  await open();
  await act(async () => {
    fireEvent.change(income(), { target: { value: '85000' } });
    fireEvent.change(ssn(), { target: { value: '6789' } });
  });
  expect([income().value, ssn().value]).toEqual(['$85,000', '6789']);
  await act(async () => navigationRef.goBack());
  await open();
  expect([income().value, ssn().value]).toEqual(['$85,000', '']);
});

test.each([
  ['DECLINED', [['DECLINED']]],
  ['APPROVED', [['RESERVED']]],
  ['APPROVED_PENDING_ACCEPTANCE', []],
])('an offer that can’t be accepted, of an application that is then %s', async (status, stages) => {
  const offer = { offerId: '2', creditLimit: { amount: 5000 }, annualFee: { amount: 0 }, purchaseApr: 19.99 };
  mockApplication.createApplicationData = { offer, status: 'APPROVED_PENDING_ACCEPTANCE' };
  mockApplication.setStage.mockClear();
  showCardScreen(ApplicationApproved, {
    get: async () => ({ data: { id: '1', cardProduct: 'SAPREL', status } }),
    post: async () => Promise.reject({ isAxiosError: true, response: { status: 409, data: {} } }),
  });
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await screen.findByText(/couldn’t open your card/);
  expect(mockApplication.setStage.mock.calls).toEqual(stages);
});

test.each([
  ['APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE', 'APPROVED'],
  ['DRAFT', 'FINANCIAL_INFO'],
])('a finish chosen for an application with an offer that is %s leads to %s', async (status, stage) => {
  mockApplication.createApplicationData = { status, offer: { offerId: '2' } };
  mockApplication.setStage.mockClear();
  showCardScreen(DesignSelection, { put: async () => ({ data: {} }), post: async () => ({ data: {} }) });
  fireEvent.click(screen.getByText('Mirror'));
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(mockApplication.setStage.mock.calls).toEqual([[stage]]);
});

test('a finish that is not available can’t be chosen', () => {
  const designs = [{ cardDesign: 'MIRROR', isAvailable: false }];
  mockApplication.createApplicationData = { cardProduct: 'TOLVO', applicationData: { cardDesign: 'MIRROR' } };
  Object.assign(mockApplication, { products: { products: [{ cardProduct: 'TOLVO', designs }] } });
  showCardScreen(DesignSelection, {});
  fireEvent.click(screen.getByText('Mirror'));
  expect(screen.getByText('Choose a design')).toBeTruthy();
});
