/*
 * Renders the whole screen over fake requests and holds back the answer that creates the code, so
 * that the time before and after it can be checked.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { showToMember } from '../../../parts/test-support';
import ReferralsScreen from './ReferralsScreen';

test('a first code shows as soon as it is made, and nothing reads as missing until then', async () => {
  // Replaced by the promise's resolver once the PUT is made, so the test must wait for put before
  // it answers.
  let answer = (_: object) => {};
  const put = jest.fn(() => new Promise<object>((resolve) => (answer = resolve)));
  // The record doesn't have the new code yet.
  const user = { availablePoints: 0, currentTierName: 'Blue Tier', referral: { code: '', link: '' } };
  // Every other GET returns an empty list.
  const get = async ({ url }: { url: string }) => ({ data: url === '/loyalty/user' ? user : [] });
  showToMember(<ReferralsScreen />, { get, put });

  await waitFor(() => expect(put).toHaveBeenCalled());
  expect(screen.queryByText(/Link not found/)).toBeNull();
  await act(async () => answer({ data: { code: 'ADA-1234' } }));
  expect((await screen.findByText('ADA-1234')).closest('[role="button"]')?.getAttribute('aria-disabled')).not.toBe(
    'true',
  );
});
