import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { SheetHandle } from '@kit/sheets/core/types';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { PlaceSheet } from './PlaceSheet';

test('a place shows what is known of it, once', async () => {
  const cafe = { name: 'Café Lina', fullAddress: 'Café Lina, 2 Main St, Brooklyn' };
  const suggestions = [{ fullAddress: '1 Main St, Brooklyn' }, { name: 'Osteria' }, {}, null, cafe];
  const extra = { fetcher: { post: async () => ({ data: { suggestions } }) }, handleError() {} };
  const ref = createRef<SheetHandle>();
  render(
    <GestureHandlerRootView>
      <Provider store={createAppStore(extra as unknown as ThunkExtra)}>
        <PlaceSheet ref={ref} title="Where is it?" mode="activity" onSelect={() => {}} />
      </Provider>
    </GestureHandlerRootView>,
  );
  act(() => ref.current?.open());
  fireEvent.change(await screen.findByPlaceholderText(/^Address/), { target: { value: 'main' } });
  await screen.findByText('Osteria');
  const texts = screen.getAllByRole('button').map(({ textContent }) => textContent);
  expect(texts.filter(Boolean)).toEqual(['1 Main St, Brooklyn', 'Osteria', 'Café Lina2 Main St, Brooklyn']);
});
