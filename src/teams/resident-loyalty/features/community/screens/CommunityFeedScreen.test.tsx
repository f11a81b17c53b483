import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { CreatePostSheet } from '../parts/CreatePostSheet';
import { CommunityFeedScreen } from './CommunityFeedScreen';

const DOGS = { type: 'pets', id: 'dogs', name: 'Dog owners' };
const EVERYONE = { type: 'home', id: 'everyone', name: 'All posts' };

let mockGroup = DOGS;
let mockComposer: Parameters<typeof CreatePostSheet>[0];
jest.mock('../access', () => ({ useFeedsClient: () => undefined }));
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ selectedGroup: mockGroup }) }));
jest.mock('../parts/post-actions', () => ({ PostActionsProvider: ({ children }: { children: object }) => children }));
jest.mock('../parts/PostsView', () => ({ PostsView: () => null }));
jest.mock('../parts/CreatePostSheet', () => ({
  EMPTY_DRAFT: { text: '', images: [] },
  CreatePostSheet(props: typeof mockComposer) {
    mockComposer = props;
    return null;
  },
}));

const store = createAppStore({} as ThunkExtra);
const page = () => (
  <Provider store={store}>
    <ThemeProvider>
      <NavigationContainer>
        <CommunityFeedScreen />
      </NavigationContainer>
    </ThemeProvider>
  </Provider>
);

test('a post is still there when the member comes back to the community, and stays in the group it was begun in', () => {
  const { unmount } = render(page());
  const write = () => fireEvent.click(screen.getByRole('button', { name: 'Create a post' }));
  write();
  act(() => mockComposer.onChangeDraft((draft) => ({ ...draft, text: 'Who walks Biscuit?' })));
  act(() => mockComposer.onClose());
  mockGroup = EVERYONE;
  unmount();
  render(page());
  write();
  expect(mockComposer.draft).toEqual({ text: 'Who walks Biscuit?', images: [], group: DOGS });

  act(() => mockComposer.onChangeDraft({ text: '', images: [] }));
  write();
  expect(mockComposer.draft.group).toBe(EVERYONE);
});
