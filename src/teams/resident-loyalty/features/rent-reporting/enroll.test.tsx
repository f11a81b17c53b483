import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { useEnroll } from './hooks';
import { rentReportingApi } from './requests';
import RentReportingDetailsScreen from './screens/RentReportingDetailsScreen';
import RentReportingEnrollScreen from './screens/RentReportingEnrollScreen';

const mockNavigation = { getState() {}, isFocused: () => true, addListener() {}, replace: jest.fn() };
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: mockNavigation }),
}));

const lease = { streetAddress: '12 Alder Street', leaseStartDate: '2027-01-01', monthlyRent: 2000, dueDate: 1 };

function Enroll() {
  const { enroll } = useEnroll('INN', () => {});
  return (
    <button type="button" onClick={() => enroll(lease as RentReportingForm)}>
      Enroll
    </button>
  );
}

test.each<[string, object, object[], string[], { isFocused?: boolean; homeThen?: string }]>([
  ['went through without a response', lease, [['RentReportingSuccess', { enrollmentId: 'held' }]], [], {}],
  ['went through once the member had left', lease, [], ['You’re enrolled in rent reporting'], { isFocused: false }],
  [
    'went through once the member had chosen another home',
    lease,
    [],
    ['You’re enrolled in rent reporting'],
    { homeThen: 'other' },
  ],
  [
    'failed beside the enrollment of another home',
    { ...lease, streetAddress: '5 Pine Street' },
    [],
    ['We couldn’t set up rent reporting. Please try again.'],
    {},
  ],
])('an enrollment that %s', async (_, held, receipts, notices, { isFocused = true, homeThen = 'unit' }) => {
  mockNavigation.isFocused = () => isFocused;
  const { replace } = mockNavigation;
  replace.mockClear();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  const answers: Record<string, unknown> = { '/resident/unit': { uuid: 'unit' } };
  const store = showAtHome(<Enroll />, {
    answers,
    async post() {
      store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: homeThen }, 'then', undefined));
      answers['/rent-credit-reporting/enrollments'] = { isEnrolled: true, records: [{ id: 'held', ...held }] };
      throw { isAxiosError: true, code: 'ERR_NETWORK' };
    },
  });
  await act(async () => fireEvent.click(screen.getByText('Enroll')));
  await waitFor(() => expect(replace.mock.calls.length + presentedToasts().length).toBe(1));
  expect([replace.mock.calls, presentedToasts().map(({ text }) => text)]).toEqual([receipts, notices]);
});

test.each([
  ['a lease that has ended', 'COMPLETED', true],
  ['this lease', 'ACTIVE', false],
])('a link to enroll, for a member who has enrolled %s', async (_, enrollmentStatus, canEnroll) => {
  mockNavigation.isFocused = () => true;
  showAtHome(<RentReportingEnrollScreen {...({ route: {} } as ScreenProps<'RentReportingEnroll'>)} />, {
    answers: {
      '/resident/unit': { uuid: 'unit' },
      '/rent-credit-reporting/enrollments': {
        isEnrolled: !canEnroll,
        records: [{ id: 'held', ...lease, enrollmentStatus }],
      },
      '/rent-credit-reporting/user/opt-in/prefill': lease,
    },
    post: async ({ url }) => ({ data: url.endsWith('/enrollments') ? { id: 'new' } : { payments: [] } }),
  });
  if (!canEnroll) return void (await screen.findByText('You’re already enrolled'));
  const setUp = await screen.findByText('Set up rent reporting');
  fireEvent.click(screen.getByRole('checkbox'));
  await act(async () => fireEvent.click(setUp));
  await waitFor(() =>
    expect(mockNavigation.replace).toHaveBeenCalledWith('RentReportingSuccess', { enrollmentId: 'new' }),
  );
  // The form stays until the receipt has taken its place.
  expect(screen.queryByText('You’re already enrolled')).toBeNull();
});

test('what a member corrected of a lease stays while they look something up, until they have enrolled', async () => {
  mockNavigation.isFocused = () => true;
  const answers: Record<string, unknown> = {
    '/rent-credit-reporting/enrollments': { isEnrolled: false, records: [] },
    '/rent-credit-reporting/user/opt-in/prefill': lease,
  };
  const store = showAtHome(<RentReportingEnrollScreen {...({ route: {} } as ScreenProps<'RentReportingEnroll'>)} />, {
    answers,
    post: async () => ({ data: { payments: [] } }),
  });
  async function openAgain() {
    act(() => navigationRef.dispatch(StackActions.replace('Screen')));
    const { getLeasePrefill } = rentReportingApi.endpoints;
    await act(async () =>
      store.dispatch(getLeasePrefill.initiate(undefined, { forceRefetch: true, subscribe: false })),
    );
  }
  fireEvent.click(await screen.findByRole('button', { name: 'Edit' }));
  fireEvent.change(await screen.findByLabelText('Monthly rent'), { target: { value: '2150' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText(/2,150/);
  answers['/rent-credit-reporting/user/opt-in/prefill'] = {
    ...lease,
    monthlyRent: 2100,
    streetAddress: '14 Alder Street',
  };
  await openAgain();
  await screen.findByText('14 Alder Street');
  screen.getByText(/2,150/);

  mockNavigation.replace.mockClear();
  fireEvent.click(screen.getByRole('checkbox', { name: /^These details are correct/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Set up rent reporting' }));
  await waitFor(() => expect(mockNavigation.replace).toHaveBeenCalled());
  await openAgain();
  await screen.findByText(/2,100/);
});

test('a link to enroll, for a member who pays a lender outside the network, asks for a home that is rented', async () => {
  showAtHome(<RentReportingEnrollScreen {...({ route: {} } as ScreenProps<'RentReportingEnroll'>)} />, {
    home: { inNetwork: false },
    answers: {
      '/unit/unit/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] },
      '/rent-credit-reporting/enrollments': { isEnrolled: false, records: [] },
    },
  });
  await screen.findByText('Choose the home you rent');
});

test('an enrollment that was removed on another device is gone once a change to it is refused', async () => {
  const path = '/rent-credit-reporting/enrollments';
  const answers: Record<string, unknown> = { [path]: { isEnrolled: true, records: [{ id: 'held', ...lease }] } };
  showAtHome(<RentReportingDetailsScreen />, { answers, put: () => Promise.reject({ status: 404 }) });
  fireEvent.click(await screen.findByRole('button', { name: 'Edit' }));
  answers[path] = { isEnrolled: false, records: [] };
  fireEvent.click(await screen.findByRole('button', { name: 'Save' }));
  await screen.findByText('You aren’t reporting rent yet');
});

test('edited lease details keep what another device has changed meanwhile', async () => {
  const path = '/rent-credit-reporting/enrollments';
  const answers: Record<string, unknown> = { [path]: { isEnrolled: true, records: [{ id: 'held', ...lease }] } };
  const put = jest.fn(async (_request: object) => ({ data: {} }));
  showAtHome(<RentReportingDetailsScreen />, { answers, put });
  fireEvent.click(await screen.findByRole('button', { name: 'Edit' }));
  fireEvent.click(await screen.findByRole('checkbox', { name: /free or discounted rent/ }));
  answers[path] = { isEnrolled: true, records: [{ id: 'held', ...lease, monthlyRent: 2150 }] };
  fireEvent.click(await screen.findByRole('button', { name: 'Save' }));
  await waitFor(() => expect(put).toHaveBeenCalled());
  expect(put.mock.lastCall?.[0]).toMatchObject({ body: { ...lease, concessionFlag: true, monthlyRent: 2150 } });
});

test('why a change to a reported lease was refused stands at the button until the member changes it', async () => {
  const message = 'Your lease can’t be changed while we report it.';
  const records = [{ id: 'held', ...lease }];
  showAtHome(<RentReportingDetailsScreen />, {
    answers: { '/rent-credit-reporting/enrollments': { isEnrolled: true, records } },
    put: () => Promise.reject({ status: 409, code: 'NOT_ALLOWED', message, humanReadableMessage: true }),
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Edit' }));
  fireEvent.change(await screen.findByLabelText('Monthly rent'), { target: { value: '2150' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText(message);
  fireEvent.change(screen.getByLabelText('Monthly rent'), { target: { value: '2100' } });
  expect(screen.queryByText(message)).toBeNull();
});
