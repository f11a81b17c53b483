import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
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

const page = () => (
  <ThemeProvider>
    <NavigationContainer>
      <CommunityFeedScreen />
    </NavigationContainer>
  </ThemeProvider>
);

test('a post that is begun in a group stays in it when the member goes on with it from another one', () => {
  const { rerender } = render(page());
  const write = () => fireEvent.click(screen.getByRole('button', { name: 'Create a post' }));
  write();
  act(() => mockComposer.onChangeDraft((draft) => ({ ...draft, text: 'Who walks Biscuit?' })));
  act(() => mockComposer.onClose());
  mockGroup = EVERYONE;
  rerender(page());
  write();
  expect(mockComposer.draft.group).toBe(DOGS);

  act(() => mockComposer.onChangeDraft({ text: '', images: [] }));
  write();
  expect(mockComposer.draft.group).toBe(EVERYONE);
});
