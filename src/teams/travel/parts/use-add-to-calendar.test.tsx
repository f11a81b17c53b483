import type { CalendarEvent } from '@platform/calendar/types';
import { act, renderHook } from '@testing-library/react';
import type { CalendarEventDetails } from '@travel/bookings/calendar-events';
import { useAddToCalendar } from './use-add-to-calendar';

const mockWritten: CalendarEvent[] = [];
let mockAccess = 'granted';
let mockFailsAt = '';
jest.mock('@platform/calendar', () => ({
  deviceCalendar: {
    requestPermissions: async () => [mockAccess],
    createCalendarEvent: async (event: CalendarEvent) => {
      if (event.title === mockFailsAt) throw new Error('full');
      mockWritten.push(event);
    },
  },
}));
const mockToasts: (string | undefined)[] = [];
jest.mock('@kit/toasts/show-toast', () => ({
  showToast: ({ title }: { title: string }) => mockToasts.push(title),
}));
jest.mock('react-redux', () => ({
  useDispatch: () => (action: { payload: { title: string } }) => mockToasts.push(action.payload.title),
}));

const event = (label: string, times: Partial<CalendarEventDetails> = {}): CalendarEventDetails => ({
  label,
  locationName: 'Rome',
  startDateTime: '2026-06-01T14:30:00',
  endDateTime: '2026-06-01T15:30:00',
  timeZone: 'Europe/Rome',
  ...times,
});

async function add(...events: CalendarEventDetails[]) {
  const { result } = renderHook(() => useAddToCalendar(events, 'trip'));
  await act(() => result.current.addToCalendar());
  const { addedToCalendar, isAddingToCalendar } = result.current;
  return {
    addedToCalendar,
    isAddingToCalendar,
    toast: mockToasts.at(-1),
    written: mockWritten.map((one) => one.title),
  };
}

beforeEach(() => {
  mockWritten.length = 0;
  mockAccess = 'granted';
  mockFailsAt = '';
});

const HINT = ' to your calendar. \nPlease enable calendar permissions in your device settings and try again.';

test.each([
  ['three bookings', {}, ['a', 'b', 'c'], 'All bookings added to your calendar.', ['a', 'b', 'c']],
  ['a refused booking', { failsAt: 'b' }, ['a', 'b', 'c'], `Couldn't add bookings${HINT}`, ['a']],
  ['refused access', { access: 'denied' }, ['a'], `Couldn't add booking${HINT}`, []],
  ['no bookings', {}, [], 'No calendar events available to add.', []],
])(
  '%s',
  async (_, { failsAt = '', access = 'granted' }: { failsAt?: string; access?: string }, labels, toast, written) => {
    mockFailsAt = failsAt;
    mockAccess = access;
    expect(await add(...labels.map((label) => event(label)))).toEqual({
      toast,
      written,
      isAddingToCalendar: false,
      addedToCalendar: labels.length === 3 && !failsAt,
    });
  },
);

test('a ride at 14:30 in Rome is written at that moment, from whichever form its time has', async () => {
  await add(event('clock'), event('instant', { startDateTime: '2026-06-01T12:30:00Z' }));
  expect(mockWritten.map(({ start, timeZone }) => [new Date(start).toISOString(), timeZone])).toEqual([
    ['2026-06-01T12:30:00.000Z', 'Europe/Rome'],
    ['2026-06-01T12:30:00.000Z', 'Europe/Rome'],
  ]);
});

test('a flight that joins the trip later, and the rest after a failure, are added without the others', async () => {
  mockFailsAt = 'b';
  const { result, rerender } = renderHook((events: CalendarEventDetails[]) => useAddToCalendar(events, 'trip'), {
    initialProps: [event('a'), event('b')],
  });
  await act(() => result.current.addToCalendar());
  mockFailsAt = '';
  await act(() => result.current.addToCalendar());
  expect(result.current.addedToCalendar).toBe(true);
  rerender([event('imported'), event('a'), event('b')]);
  expect(result.current.addedToCalendar).toBe(false);
  await act(() => result.current.addToCalendar());
  expect(result.current.addedToCalendar).toBe(true);
  expect(mockWritten.map(({ title }) => title)).toEqual(['a', 'b', 'imported']);
});
