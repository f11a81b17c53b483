import { useVisibility } from '@app/shared/offers/use-visibility';
import { usePolling } from '@app/shared/rides/polling';
import { useAppState } from '@core/services/utilities/use-app-state';
import { act, renderHook } from '@testing-library/react';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
jest.mock('@core/services/utilities/use-app-state', () => ({ useAppState: jest.fn() }));

const setAppFocused = (isAppFocused: boolean) => (useAppState as jest.Mock).mockReturnValue({ isAppFocused });

test('a ride is looked up only while its card is on screen and the app in front, and at once on the way back', () => {
  jest.useFakeTimers();
  const poll = jest.fn();
  setAppFocused(true);
  const { rerender, unmount } = renderHook(({ everyMs }: { everyMs?: number }) => usePolling(poll, everyMs), {
    initialProps: { everyMs: 1000 as number | undefined },
  });
  const callsIn = (ms: number) => {
    poll.mockClear();
    act(() => jest.advanceTimersByTime(ms));
    return poll.mock.calls.length;
  };
  const scrollTo = (percent: number) => act(() => (useVisibility as jest.Mock).mock.lastCall?.[0](percent));

  expect(callsIn(3000)).toBe(3);
  scrollTo(0);
  expect(callsIn(3000)).toBe(0);
  scrollTo(40);
  expect(poll).toHaveBeenCalledTimes(1);
  expect(callsIn(2000)).toBe(2);

  setAppFocused(false);
  rerender({ everyMs: 1000 });
  expect(callsIn(3000)).toBe(0);
  setAppFocused(true);
  rerender({ everyMs: 1000 });
  expect(poll).toHaveBeenCalledTimes(1);

  rerender({ everyMs: undefined });
  expect(callsIn(3000)).toBe(0);
  unmount();
});
