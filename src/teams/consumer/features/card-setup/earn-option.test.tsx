import { presentedToasts } from '@kit/toasts/presenter';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import BonusRewardsScreen from './screens/BonusRewardsScreen';

const mockOption = (value: string, title: string) => ({ value, title, text: '', icon: 'coins-regular' });
const mockContent = { options: [mockOption('FLEXIBLE', 'Flexible'), mockOption('HOUSING_ONLY', 'Housing')] };
jest.mock('@core/services/content/use-get-cms-json', () => ({
  useGetCmsJson: () => ({ data: mockContent, refetch() {} }),
}));

test.each([
  ['a change starts with the next statement period', {}, 'Housing', /saved and will take effect at the start/],
  ['a change that was to come is taken back', { next: 'HOUSING_ONLY' }, 'Flexible', /has been saved\.$/],
])('%s', async (_, { next = '' }: { next?: string }, title, message) => {
  const settings = [
    { key: 'rewards.earn_option', value: 'FLEXIBLE' },
    { key: 'rewards.next_earn_option', value: next },
  ];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/settings') ? settings : {} });
  showCardScreen(BonusRewardsScreen, { get, patch: async () => ({ data: {} }) });
  fireEvent.click(await screen.findByText(title));
  fireEvent.click(await screen.findByText('Continue'));
  fireEvent.click(await screen.findByText('Confirm'));
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toMatch(message));
});

test('the member’s own option never stands there as one that isn’t chosen', async () => {
  let isDown = true;
  const get = async ({ url }: { url: string }) => {
    if (!url.endsWith('/settings')) return { data: {} };
    if (isDown) throw new Error('offline');
    return { data: [{ key: 'rewards.earn_option', value: 'FLEXIBLE' }] };
  };
  showCardScreen(BonusRewardsScreen, { get });
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(screen.queryByRole('radio')).toBeNull();
  isDown = false;
  fireEvent.click(retry);
  expect((await screen.findByRole('radio', { name: /Flexible/ })).getAttribute('aria-checked')).toBe('true');
});
