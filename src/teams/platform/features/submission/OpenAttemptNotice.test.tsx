import { READING_MS } from '@core/services/submission/look-up';
import { submit } from '@core/services/submission/submission';
import type { SubmissionOptions } from '@core/services/submission/types';
import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { OpenAttemptNotice } from './OpenAttemptNotice';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
  useNavigation: () => ({ isFocused: () => true }),
}));

const NEWS = 'Your booking went through';

/** A flow whose steps and receipt are one screen. */
function Flow({ submission, hasReceipt }: { submission: SubmissionOptions<string, object>; hasReceipt: boolean }) {
  const [next, setNext] = useState<string>();
  if (next) return next;
  const onAccepted = () => hasReceipt && setNext('You’re booked');
  return (
    <>
      <OpenAttemptNotice submission={{ ...submission, onAccepted }} noun="booking" advice="Wait a moment." />
      <button type="button" onClick={() => setNext('Step 2')}>
        Continue
      </button>
    </>
  );
}

test.each([
  { read: 'the receipt in its place', hasReceipt: true, again: 'accepted', requests: 2 },
  { read: 'only the next step', hasReceipt: false, again: 'stopped', requests: 1 },
])('whoever reads $read has the same booking $again', async ({ hasReceipt, again, requests }) => {
  jest.useFakeTimers();
  const failures = [{ isAxiosError: true, code: 'ERR_NETWORK' }];
  let sent = 0;
  const submission: SubmissionOptions<string, object> = {
    name: `booking-${again}`,
    async send() {
      sent += 1;
      const failure = failures.pop();
      if (failure) throw failure;
      return {};
    },
    readAnswer: () => 'accepted',
    lookUp: async () => ({}),
    hasOwnUnknownMessage: true,
  };
  await submit(submission, 'massage');
  render(<Flow submission={submission} hasReceipt={hasReceipt} />);
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.queryByText(NEWS) === null).toBe(hasReceipt);
  if (!hasReceipt) act(() => screen.getByText('Continue').click());
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  expect((await submit(submission, 'massage')).kind).toBe(again);
  expect(sent).toBe(requests);
  jest.useRealTimers();
});
