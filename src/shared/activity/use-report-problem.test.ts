import { showAlert } from '@platform/alert';
import { act, renderHook } from '@testing-library/react';
import { useReportProblem } from './use-report-problem';

const mockOpenConcierge = jest.fn();
jest.mock('@platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: () => mockOpenConcierge }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true } }),
}));
jest.mock('./requests', () => ({ useGetDisputeWebViewTokenMutation: () => [jest.fn(), {}] }));

test.each([
  ['CHATBOT', 1, 0],
  ['A_NEW_KIND', 0, 1],
])('a dispute of the kind %s opens the chat %d times and alerts %d times', async (disputeFlowType, chats, alerts) => {
  jest.clearAllMocks();
  const { result } = renderHook(() => useReportProblem(async () => ({ disputeFlowType, disputeFlowData: {} })));
  await act(() => result.current.reportProblem());
  expect([mockOpenConcierge.mock.calls.length, jest.mocked(showAlert).mock.calls.length]).toEqual([chats, alerts]);
});

test.each([
  [
    'a reason for members',
    { message: 'This charge is still pending.', humanReadableMessage: true },
    'This charge is still pending.',
  ],
  ['no such reason', { message: 'Bad gateway' }, 'Please try again later.'],
])('a dispute that is refused with %s', async (_, failure, text) => {
  const { result } = renderHook(() => useReportProblem(() => Promise.reject({ code: 'REFUSED', ...failure })));
  await act(() => result.current.reportProblem());
  expect(showAlert).toHaveBeenLastCalledWith('Unable to report a problem', text);
});
