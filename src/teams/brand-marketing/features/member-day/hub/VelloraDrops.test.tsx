/*
 * Feeds useDrops one placement report after another and checks when hasDrops turns false and true
 * again.
 */
import { act, renderHook } from '@testing-library/react';
import { useDrops } from './VelloraDrops';

const mockPlacements = [{ id: 'drops' }, { id: 'more-drops' }];
jest.mock('@core/features/placements/requests', () => ({
  ...jest.requireActual('@core/features/placements/requests'),
  usePLXScreenPlacements: () => ({ data: { placements: mockPlacements }, isLoading: false }),
}));

test('drops are on the page until no placement draws any', () => {
  const { result } = renderHook(useDrops);
  const report = (id: string, state: { isLoading: boolean; offerCount: number; isError?: boolean }) => {
    act(() => result.current.onPlacementChange(id, state));
    return result.current.hasDrops;
  };
  expect(report('drops', { isLoading: false, offerCount: 0 })).toBe(true);
  // A loading report with 0 offers doesn't count as empty. Of the two ids only 'drops' is in the
  // empty list here, so 'more-drops' still keeps hasDrops true until its own finished report
  // arrives.
  expect(report('more-drops', { isLoading: true, offerCount: 0 })).toBe(true);
  expect(report('more-drops', { isLoading: false, offerCount: 0 })).toBe(false);
  // Its error is on the page, with a retry that may bring them back.
  expect(report('drops', { isLoading: false, offerCount: 0, isError: true })).toBe(true);
});
