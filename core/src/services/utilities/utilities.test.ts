import { formatDate } from '@core/services/time/date-pattern';
import { act, renderHook } from '@testing-library/react';
import { addEventToCalendar } from './add-event-to-calendar';
import { getDistance } from './distance';
import { getAllowedShippingAddresses, validateStateField } from './shipping-states';
import { useAppState } from './use-app-state';
import { useDebounce } from './use-debounce';
import { useInterval } from './use-interval';
import { usePrevious } from './use-previous';
import { wait } from './wait';

let mockTellState: (state: string) => void = () => undefined;
jest.mock('@platform/app-state', () => ({
  getAppState: () => 'active',
  onAppStateChange(listener: (state: string) => void) {
    mockTellState = listener;
    return () => undefined;
  },
}));

const mockCalendar = { requestPermissions: jest.fn(), createCalendarEvent: jest.fn() };
jest.mock('@platform/calendar', () => ({
  get deviceCalendar() {
    return mockCalendar;
  },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('useAppState tells leaving from coming back', () => {
  const calls: string[] = [];
  const [onForeground, onBackground] = [() => calls.push('front'), () => calls.push('back')];
  const { result } = renderHook(() => useAppState(onForeground, onBackground, true));
  expect(calls).toEqual(['front']);
  act(() => mockTellState('inactive'));
  act(() => mockTellState('background'));
  expect(result.current).toEqual({ appState: 'background', isAppFocused: false, isAppBackgrounded: true });
  act(() => mockTellState('active'));
  expect(calls).toEqual(['front', 'back', 'front']);
});

test('wait ends either way after the delay', async () => {
  const ends = Promise.allSettled([wait(500), wait(500, true)]);
  await jest.advanceTimersByTimeAsync(500);
  expect(await ends).toEqual([
    { status: 'fulfilled', value: undefined },
    { status: 'rejected', reason: new Error('Request timed out') },
  ]);
});

test('useDebounce follows once the typing has ended', () => {
  const { result, rerender } = renderHook(({ text }) => [useDebounce(text), usePrevious(text)], {
    initialProps: { text: '' },
  });
  for (const text of ['r', 're', 'ren', 'rent']) {
    rerender({ text });
    act(() => jest.advanceTimersByTime(499));
  }
  expect(result.current).toEqual(['', 'ren']);
  act(() => jest.advanceTimersByTime(1));
  expect(result.current[0]).toBe('rent');
});

test('useInterval runs the latest callback and pauses on null', () => {
  const calls: string[] = [];
  const { rerender } = renderHook(({ name, delay }) => useInterval(() => calls.push(name), delay), {
    initialProps: { name: 'a', delay: 1000 as number | null },
  });
  jest.advanceTimersByTime(600);
  rerender({ name: 'b', delay: 1000 });
  jest.advanceTimersByTime(400);
  rerender({ name: 'b', delay: null });
  jest.advanceTimersByTime(5000);
  expect(calls).toEqual(['b']);
});

describe('addEventToCalendar', () => {
  const dinner = { title: 'Dinner', startTime: '2025-06-10T19:00:00', endTime: '2025-06-10T23:00:00Z' };

  const onThisDevice = (instant: string) => formatDate(new Date(instant), 'YYYY-MM-DDTHH:mm:ss');

  test('hands over device times, read in the zone of the event', async () => {
    mockCalendar.requestPermissions.mockResolvedValue(['granted']);
    await addEventToCalendar({ ...dinner, timeZone: 'America/New_York' });
    expect(mockCalendar.createCalendarEvent).toHaveBeenCalledWith({
      title: 'Dinner',
      locationName: undefined,
      start: onThisDevice('2025-06-10T23:00:00Z'),
      end: onThisDevice('2025-06-10T23:00:00Z'),
      timeZone: 'America/New_York',
      geoLocation: {},
    });
    mockCalendar.createCalendarEvent.mockRejectedValueOnce(new Error('full'));
    await expect(addEventToCalendar(dinner)).rejects.toThrow('Failed to add event to calendar: full');
    mockCalendar.createCalendarEvent.mockRejectedValueOnce(undefined);
    await expect(addEventToCalendar(dinner)).rejects.toThrow('Failed to add event to calendar: Unknown error occurred');
  });

  test('needs every permission', async () => {
    mockCalendar.createCalendarEvent.mockClear();
    mockCalendar.requestPermissions.mockResolvedValue(['granted', 'denied']);
    await expect(addEventToCalendar(dinner)).rejects.toThrow('Calendar permission not granted');
    expect(mockCalendar.createCalendarEvent).not.toHaveBeenCalled();
  });
});

test.each([
  ['', undefined, 'State is required', ''],
  ['ny', undefined, '', 'NY'],
  ['hi', undefined, 'Sorry, we are not able to ship to HI', 'HI'],
  ['hi', 'residence', '', 'HI'],
  ['xx', 'residence', 'XX is not a valid state', 'XX'],
])('the state %p of a %s address', (text, type, error, code) => {
  const [errorSetter, fieldSetter] = [jest.fn(), jest.fn()];
  validateStateField({ text, type, errorSetter, fieldSetter });
  expect([errorSetter.mock.calls, fieldSetter.mock.calls]).toEqual([[[error]], [[code]]]);
});

test('predictions outside the allowed states are dropped', () => {
  const places = ['Austin, TX, USA', 'Honolulu, HI, USA', 'Toronto, ON, Canada', 'Texas', undefined];
  const predictions = places.map((secondary_text) => ({ structured_formatting: { secondary_text } }));
  const kept = (type?: string) =>
    getAllowedShippingAddresses(predictions, type).map((one) => one.structured_formatting.secondary_text);
  expect(kept()).toEqual(['Austin, TX, USA', 'Texas', undefined]);
  expect(kept('residence')).toEqual(['Austin, TX, USA', 'Honolulu, HI, USA', 'Texas', undefined]);
  expect(getAllowedShippingAddresses(undefined)).toEqual([]);
});

test('distances in miles', () => {
  const newYork = { latitude: 40.7128, longitude: -74.006 };
  expect(getDistance(newYork, newYork)).toBe(0);
  expect(getDistance(newYork, { latitude: 34.0522, longitude: -118.2437 })).toBe(2446.3);
});
