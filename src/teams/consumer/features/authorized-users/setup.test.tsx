/*
 * Runs the authorized users page as a step of the set-up against a stubbed service, and checks
 * what the member sees when finishing fails and while it is still under way.
 */
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUsersScreen from './screens/AuthorizedUsersScreen';

test('whoever continues with the set-up hears that their invites weren’t sent, and can send them again', async () => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'Moreno', status: 'UNSENT' };
  // Just the list of people has content; other reads get an empty object.
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? [sam] : {} });
  const post = jest.fn(async () => ({ data: {} }));
  // Applies to the first post alone. The second press reaches the default answer, so the step can
  // finish.
  post.mockRejectedValueOnce(new Error('offline'));
  showCardScreen(
    AuthorizedUsersScreen,
    { get, post },
    { cardId: 'card', isOnboarding: true, steps: ['AuthorizedUsersScreen', 'KnotLinkCardScreen'] },
    { KnotLinkCardScreen: () => 'Next step' },
  );
  await screen.findByText('Sam Moreno');
  fireEvent.click(screen.getByText('Continue'));
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toMatch(/couldn’t send your invites/));
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('Next step');
});

test('nobody can add a person whom the invites that are being sent would leave out', async () => {
  const users = [{ invitationId: '1', firstName: 'Sam', lastName: 'Moreno', status: 'UNSENT' }];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? users : {} });
  // Never settles, which holds the step in its finishing state while the button is checked.
  const post = () => new Promise(() => {});
  showCardScreen(AuthorizedUsersScreen, { get, post }, { cardId: 'card', isOnboarding: true });
  await screen.findByText('Sam Moreno');
  const isAddOff = () => screen.getByRole('button', { name: 'Add an authorized user' }).hasAttribute('disabled');
  // Checked before the press too, so that a button that is disabled from the start can't pass.
  expect(isAddOff()).toBe(false);
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(isAddOff()).toBe(true);
});
