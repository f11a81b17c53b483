import type { SheetHandle } from '@kit/sheets/core/types';
import { fireEvent, render, screen } from '@testing-library/react';
import { act, createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { DeclineSheet } from './review';

test('the note about one idea never goes out with another', async () => {
  const ref = createRef<SheetHandle>();
  const sent: (string | undefined)[] = [];
  const sheet = (itemId: string) => (
    <GestureHandlerRootView>
      <DeclineSheet ref={ref} itemId={itemId} name={itemId} onDecline={async (note) => sent.push(note) > 0} />
    </GestureHandlerRootView>
  );
  const { rerender } = render(sheet('the hotel'));
  act(() => ref.current?.open());
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'Closer to the beach' } });
  act(() => ref.current?.close());
  rerender(sheet('the flight'));
  act(() => ref.current?.open());
  await act(async () => fireEvent.click(await screen.findByRole('button', { name: 'Decline' })));
  expect(sent).toEqual([undefined]);
});
