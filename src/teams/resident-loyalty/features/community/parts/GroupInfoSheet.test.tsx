import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { CommunityFeedGroup } from '../types';
import { GroupInfoSheet } from './GroupInfoSheet';

const REQUEST: CommunityFeedGroup = { type: 'group_request', id: 'request', name: 'Families', isPending: true };

let mockGroups = [REQUEST];
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ feedGroupList: mockGroups }) }));

test('a request can be deleted until it is approved', () => {
  const store = createAppStore({} as ThunkExtra);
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
  mockGroups = [{ type: 'families', id: 'families', name: 'Families' }];
  rerender(sheet());
  expect(screen.queryByText('Delete request')).toBeNull();
});
