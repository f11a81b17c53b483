import { act, renderHook } from '@testing-library/react';
import type { ItineraryItem } from '@travel/trips/types';
import { useBooking } from './use-booking';

const mockAnswer = jest.fn();
const mockTrips = jest.fn();
const mockNavigateTo = jest.fn();
const mockShowError = jest.fn();
let mockIsFocused = true;
jest.mock('@travel/trips/requests', () => ({
  tripsApi: { useLazyRefreshSavedItemQuery: () => [() => ({ unwrap: async () => mockAnswer() })] },
  useGetTripsQuery: () => ({ refetch: async () => mockTrips() }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo, navigation: { isFocused: () => mockIsFocused } }),
}));
jest.mock('@travel/errors/content-messages', () => ({ useErrorMessages: () => ({}) }));
jest.mock('@core/services/errors/use-error-handler', () => ({ useErrorHandler: () => ({}) }));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: (title: string) => mockShowError(title) }));

beforeEach(() => {
  jest.clearAllMocks();
  mockTrips.mockReturnValue({ isSuccess: false });
  mockIsFocused = true;
});

const withRates = (...rates: object[]) => ({
  id: '7',
  quoteDetails: {
    stayDetails: { checkInDate: '2026-03-05', checkOutDate: '2026-03-07' },
    hotelDetails: { id: 'h', name: 'Hotel Lina', rooms: [{ name: 'King', rates }] },
  },
});
const room = { hotelRecommendation: withRates({ id: 'rate', priceDetails: { usdAmounts: { total: 400 } } }) };
const flight = { flightRecommendation: { id: '8', offerDetails: { id: 'offer', slices: [], passengers: [] } } };

test.each([
  ['a flight without a new record', flight, {}, 'FlightCheckout'],
  ['a room without a new record', room, {}, 'HotelCheckout'],
  ['a room that is gone', room, { hotelRecommendation: withRates() }, undefined],
])('"Book" on %s leads on or says why not', async (_, item, answer, screen) => {
  mockAnswer.mockReturnValue(answer);
  const { result } = renderHook(() => useBooking('trip'));
  const hasOpened = await act(() => result.current.book(item as unknown as ItineraryItem));
  expect(hasOpened).toBe(screen !== undefined);
  expect(mockNavigateTo.mock.lastCall?.[0]).toBe(screen);
  expect(mockShowError.mock.calls).toEqual(screen ? [] : [['This room is gone']]);
});

test('a member who went back before the price was there isn’t taken to the checkout', async () => {
  mockAnswer.mockReturnValue({});
  const { result } = renderHook(() => useBooking('trip'));
  mockIsFocused = false;
  expect(await act(() => result.current.book(flight as unknown as ItineraryItem))).toBe(false);
  expect(mockNavigateTo).not.toHaveBeenCalled();
});

const toIdea = (state: string) => ({ id: 'i', type: 'FLIGHT', status: 'RECOMMENDED', flightRecommendation: { state } });

test.each([
  ['still accepted', [toIdea('USER_ACCEPTED')], true],
  ['declined on another phone', [toIdea('USER_REJECTED')], false],
  ['booked on another phone', [], false],
])('"Book" on a flight that is %s', async (_, items, canBook) => {
  mockAnswer.mockReturnValue({});
  mockTrips.mockReturnValue({ isSuccess: true, data: { sentCount: 1, trips: [{ id: 'trip', itinerary: { items } }] } });
  const { result } = renderHook(() => useBooking('trip'));
  const item = { id: 'i', ...flight } as unknown as ItineraryItem;
  expect(await act(() => result.current.book(item))).toBe(canBook);
  expect(mockShowError.mock.calls).toEqual(canBook ? [] : [['Your proposal has changed']]);
});
