import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUsersScreen from './screens/AuthorizedUsersScreen';

test('whoever continues with the set-up hears that their invites weren’t sent, and can send them again', async () => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'Moreno', status: 'UNSENT' };
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? [sam] : {} });
  const post = jest.fn(async () => ({ data: {} }));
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

test('whoever adds another person while the invites are sent stays to invite that one, too', async () => {
  const users = [{ invitationId: '1', firstName: 'Sam', lastName: 'Moreno', status: 'UNSENT' }];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? users : {} });
  let record = () => {};
  const post = jest.fn(
    () =>
      new Promise((resolve) => {
        record = () => resolve({ data: {} });
      }),
  );
  showCardScreen(
    AuthorizedUsersScreen,
    { get, post },
    { cardId: 'card', isOnboarding: true, steps: ['AuthorizedUsersScreen', 'KnotLinkCardScreen'] },
    { KnotLinkCardScreen: () => 'Next step', AuthorizedUserFormScreen: () => 'Form' },
  );
  await screen.findByText('Sam Moreno');
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await act(async () => fireEvent.click(screen.getByText('Add an authorized user')));
  await screen.findByText('Form');
  await act(async () => record());
  await act(async () => navigationRef.goBack());
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(post).toHaveBeenCalledTimes(2);
  await act(async () => record());
  await screen.findByText('Next step');
});
