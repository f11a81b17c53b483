import { renderHook } from '@testing-library/react';
import { useRec } from './use-rec';

interface Answer {
  currentData?: object;
  fulfilledTimeStamp?: number;
  isError?: boolean;
}

const mockAnswers = new Map<string, Answer>();
jest.mock('@travel/trips/requests', () => ({
  useRefreshSavedItemQuery: ({ savedItemId }: { savedItemId: string }) => {
    return { isFetching: false, isError: false, refetch: jest.fn(), ...mockAnswers.get(savedItemId) };
  },
}));

const priced = (id: string) => ({
  currentData: { hotelRecommendation: { id } },
  fulfilledTimeStamp: Date.now() + 1000,
});
const open = (recId: string) => ({ tripId: 'trip', recId, type: 'hotel' as const });

test('a card that changes to another hotel forgets the price of the former one', () => {
  mockAnswers.set('1', priced('1'));
  const { result, rerender } = renderHook(useRec, { initialProps: open('1') });
  expect(result.current).toMatchObject({ isFresh: true, refreshedHotel: { id: '1' } });
  rerender(open('2'));
  expect(result.current).toMatchObject({ isFresh: false, refreshedHotel: undefined });
});

test('a failed refresh keeps the last price, but no longer calls it fresh', () => {
  mockAnswers.set('1', { ...priced('1'), isError: true });
  const { result } = renderHook(() => useRec(open('1')));
  expect(result.current).toMatchObject({ isFresh: false, hasError: true, refreshedHotel: { id: '1' } });
});

test('an answer from before the card opened doesn’t count', () => {
  mockAnswers.set('1', { ...priced('1'), fulfilledTimeStamp: Date.now() - 60_000 });
  const { result } = renderHook(() => useRec(open('1')));
  expect(result.current).toMatchObject({ isFresh: false, refreshedHotel: undefined });
});
