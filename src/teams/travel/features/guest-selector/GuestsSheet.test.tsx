import type { SheetHandle } from '@kit/sheets/core/types';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { type RefObject, useRef, useState } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { TravelersSheet } from '../travel-search/parts/TravelersSheet';
import { GuestsSheet } from './GuestsSheet';

function Guests({ sheet }: { sheet: RefObject<SheetHandle | null> }) {
  const [guests, setGuests] = useState({ numAdults: 2, childrenAges: [] as number[] });
  return <GuestsSheet ref={sheet} guests={guests} onChange={setGuests} hasRooms={false} />;
}

function FlightTravelers({ sheet }: { sheet: RefObject<SheetHandle | null> }) {
  const [travelers, setTravelers] = useState({ numAdults: 2, numChildren: 0, numInfants: 0 });
  return <TravelersSheet ref={sheet} travelers={travelers} onChange={setTravelers} />;
}

const adults = () => screen.getByRole('group', { name: 'Adults' });
const press = (name: string, within: ParentNode = document) =>
  fireEvent.click(within.querySelector(`[aria-label="${name}"]`) as Element);

test.each([
  ['hotel', Guests],
  ['flight', FlightTravelers],
])('a %s’s travelers count from the first press, and only "Done" keeps them', async (_kind, Travelers) => {
  let sheet: RefObject<SheetHandle | null> = { current: null };
  function Screen() {
    sheet = useRef<SheetHandle>(null);
    return (
      <GestureHandlerRootView>
        <Travelers sheet={sheet} />
      </GestureHandlerRootView>
    );
  }
  const hasSettled = () => act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  render(<Screen />);

  act(() => sheet.current?.open());
  press('Increment', adults());
  await hasSettled();
  expect(adults().textContent).toContain('3');

  press('Close');
  await waitFor(() => expect(screen.queryByRole('group')).toBeNull());
  act(() => sheet.current?.open());
  expect(adults().textContent).toContain('2');

  press('Increment', adults());
  press('Done');
  await waitFor(() => expect(screen.queryByRole('group')).toBeNull());
  act(() => sheet.current?.open());
  expect(adults().textContent).toContain('3');
});

test('adults that only more rooms needed go with these', async () => {
  const sheet: RefObject<SheetHandle | null> = { current: null };
  const onChange = jest.fn();
  render(
    <GestureHandlerRootView>
      <GuestsSheet ref={sheet} guests={{ numAdults: 2, childrenAges: [] }} onChange={onChange} />
    </GestureHandlerRootView>,
  );
  act(() => sheet.current?.open());
  const rooms = screen.getByRole('group', { name: 'Rooms' });
  for (const name of ['Increment', 'Increment']) press(name, rooms);
  expect(adults().textContent).toContain('3');
  for (const name of ['Decrement', 'Decrement']) press(name, rooms);
  press('Done');
  expect(onChange).toHaveBeenCalledWith({ numAdults: 2, childrenAges: [], numRooms: 1 });
});
