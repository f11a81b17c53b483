import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { useEnroll } from './hooks';

const mockReplace = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, replace: mockReplace } }),
}));

const lease = { streetAddress: '12 Alder Street', leaseStartDate: '2027-01-01', monthlyRent: 2000, dueDate: 1 };

function Enroll() {
  const { enroll } = useEnroll('INN');
  return (
    <button type="button" onClick={() => enroll(lease as RentReportingForm)}>
      Enroll
    </button>
  );
}

test.each([
  ['went through without a response', lease, [['RentReportingSuccess', { enrollmentId: 'held' }]], 0],
  ['failed beside the enrollment of another home', { ...lease, streetAddress: '5 Pine Street' }, [], 1],
])('an enrollment that %s', async (_, held, receipts, failures) => {
  mockReplace.mockClear();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  const answers: Record<string, unknown> = { '/resident/unit': { uuid: 'unit' } };
  showAtHome(<Enroll />, {
    answers,
    async post() {
      answers['/rent-credit-reporting/enrollments'] = { isEnrolled: true, records: [{ id: 'held', ...held }] };
      throw { isAxiosError: true, code: 'ERR_NETWORK' };
    },
  });
  await act(async () => fireEvent.click(screen.getByText('Enroll')));
  await waitFor(() => expect(mockReplace.mock.calls.length + presentedToasts().length).toBe(1));
  expect([mockReplace.mock.calls, presentedToasts().length]).toEqual([receipts, failures]);
});
