/*
 * Covers what the group sheets do when things change around them: a request is approved while its
 * sheet is open, or a member leaves before a refusal arrives. The group list is mocked, and the
 * second test controls the moment of failure through a promise it rejects itself.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { presentedToasts } from '@kit/toasts/presenter';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { showAtHome } from '../../../parts/test-support';
import type { CommunityFeedGroup } from '../types';
import { CreateGroupSheet } from './CreateGroupSheet';
import { GroupInfoSheet } from './GroupInfoSheet';

const REQUEST: CommunityFeedGroup = { type: 'group_request', id: 'request', name: 'Families', isPending: true };

/**
 * Reassigned during the first test. The mock reads it at each call, so the next render sees the
 * new list.
 */
let mockGroups = [REQUEST];
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ feedGroupList: mockGroups }) }));

test('a request can be deleted until it is approved', () => {
  const store = createAppStore({} as ThunkExtra);
  // A function, because rerendering the very same element would let React skip the work and miss
  // the changed list.
  const sheet = () => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <GroupInfoSheet group={REQUEST} onClose={() => {}} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  const { rerender } = render(sheet());
  screen.getByText('Delete request');
  // Approval replaces the request with a group under another type and id, so the sheet no longer
  // finds its own request in the list.
  mockGroups = [{ type: 'families', id: 'families', name: 'Families' }];
  rerender(sheet());
  expect(screen.queryByText('Delete request')).toBeNull();
});

/**
 * Isn't in the mocked list, so its sheet treats the member as an outsider and offers to join.
 */
const CLUB: CommunityFeedGroup = { type: 'book_club', id: 'books', name: 'Book club' };

test.each<[string, string, ReactElement]>([
  [
    'asked for a group',
    'Send request',
    <CreateGroupSheet key="1" form={{ name: 'Chess', description: '' }} onChangeForm={() => {}} onClose={() => {}} />,
  ],
  ['joined one', 'Join this group', <GroupInfoSheet key="2" group={CLUB} onClose={() => {}} />],
])('a neighbor who has %s and left hears that it failed', async (_, button, sheet) => {
  // Replaced by the reject function once the button has sent its request. This leaves time to move
  // away before the refusal.
  let refuse = (_: object) => {};
  const post = () =>
    new Promise((_, reject) => {
      refuse = reject;
    });
  showAtHome(sheet, { post });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: button })));
  // Pushes another screen on top, which is how the member leaves while the request is still open.
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  // Counted just before the refusal, so the test passes only if a further toast appears after it.
  const before = presentedToasts().length;
  refuse({ isAxiosError: true, response: { status: 422, data: {} } });
  await waitFor(() => expect(presentedToasts().length).toBeGreaterThan(before));
});
