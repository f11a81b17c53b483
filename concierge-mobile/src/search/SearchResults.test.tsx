import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setInputValue } from '../state';
import { createTestStore } from '../test-support';
import { SearchResults } from './SearchResults';

test('a screen reader says how much the typed words have found, and nothing where they are a question', async () => {
  const { store, dispatch, request } = createTestStore();
  const type = (value: string) => act(() => void dispatch(setInputValue({ value })));
  type('p');
  request.mockImplementation(async ({ params }: { url: string; params?: { query: string } }) => ({
    data: { results: params?.query === 'pizza' ? [{ id: 'lina', name: 'Lina', resultType: 'merchant' }] : [] },
  }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <SearchResults onResultPress={() => {}} />
      </ThemeProvider>
    </Provider>,
  );
  type('pizza');
  expect((await screen.findByText('1 result', {}, { timeout: 3000 })).closest('[aria-live]')).toBeTruthy();
  type('pizza with my points?');
  await act(() => new Promise((resolve) => setTimeout(resolve, 1200)));
  expect(screen.queryByText(/results?$/i)).toBeNull();
});
