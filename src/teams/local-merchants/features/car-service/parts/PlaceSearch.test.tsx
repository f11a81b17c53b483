import { fetchPlaceSuggestions } from '@core/features/places/requests';
import { fetchRidePlace } from '@core/features/rides/places';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { PlaceSearch } from './PlaceSearch';

jest.mock('@core/features/places/requests', () => ({
  ...jest.requireActual<object>('@core/features/places/requests'),
  fetchPlaceSuggestions: jest.fn(),
}));
jest.mock('@core/features/rides/places', () => ({ fetchRidePlace: jest.fn() }));

const onPlace = jest.fn();

async function pressPlace() {
  const suggestion = { locationProviderPlaceId: 'sora', name: 'Sora Table', types: [] };
  jest.mocked(fetchPlaceSuggestions).mockResolvedValue([suggestion] as never);
  const view = render(
    <ThemeProvider>
      <PlaceSearch label="Destination" onPlace={onPlace} />
    </ThemeProvider>,
  );
  fireEvent.change(screen.getByLabelText('Destination'), { target: { value: 'Sora' } });
  fireEvent.click(await screen.findByRole('button', { name: /^Sora Table/ }));
  return view;
}

test('a place that can’t be looked up is reported, and listed again', async () => {
  jest.mocked(fetchRidePlace).mockRejectedValue(new Error('Offline'));
  await pressPlace();
  await screen.findByRole('button', { name: /^Sora Table/ });
  expect(onPlace).toHaveBeenCalledWith(undefined, expect.anything());
});

test('a place that is found after the sheet was closed changes nothing', async () => {
  onPlace.mockClear();
  let answer = (_place: object) => {};
  jest.mocked(fetchRidePlace).mockReturnValue(new Promise((resolve) => (answer = resolve as never)));
  const { unmount } = await pressPlace();
  unmount();
  await act(async () => answer({ mainText: 'Sora Table' }));
  expect(onPlace).not.toHaveBeenCalled();
});
