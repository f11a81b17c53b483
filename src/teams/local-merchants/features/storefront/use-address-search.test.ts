import { act, renderHook } from '@testing-library/react';
import { useAddressSearch } from './use-address-search';

const mockQuery = jest.fn((_request: object, _options: object) => ({ isFetching: false }));
jest.mock('@core/services/utilities/reverse-geocode', () => ({
  useGetSearchAddressAutocompleteQuery: (request: object, options: object) => mockQuery(request, options),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an empty list counts only once the typed text was searched for', () => {
  const { result, rerender } = renderHook(() => useAddressSearch());
  act(() => result.current.setSearchValue('400 Mill'));
  expect(result.current.isOutdated).toBe(true);

  mockQuery.mockReturnValue({ isFetching: true });
  act(() => jest.advanceTimersByTime(300));
  expect(mockQuery.mock.lastCall).toMatchObject([{ query: '400 Mill' }, { skip: false }]);
  expect(result.current.isOutdated).toBe(true);

  mockQuery.mockReturnValue({ isFetching: false });
  rerender();
  expect(result.current.isOutdated).toBe(false);
});
