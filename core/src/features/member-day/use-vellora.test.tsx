import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { timeService } from '@core/services/time/time-service';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { memberDayApi } from './requests';
import { useVellora } from './use-vellora';

const JULY = { velloraPeriodStart: '2026-07-01T04:00:00Z', velloraPeriodEnd: '2026-07-02T04:00:00Z' };
const AUGUST = { velloraPeriodStart: '2026-08-01T04:00:00Z', velloraPeriodEnd: '2026-08-02T04:00:00Z' };

afterEach(() => jest.restoreAllMocks());

test('a screen that stays open gets the next period once the current one has ended', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-07-02T03:50:00Z'));
  const listen = jest.spyOn(timeService, 'registerTimeUpdateCallback').mockReturnValue(() => {});
  const get = jest.fn().mockResolvedValueOnce({ data: JULY }).mockResolvedValue({ data: AUGUST });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const { result, unmount } = renderHook(useVellora, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.velloraPeriod).toEqual(JULY));

  clock.mockReturnValue(Date.parse(JULY.velloraPeriodEnd));
  act(() => listen.mock.lastCall?.[0]());
  await waitFor(() => expect(result.current.velloraPeriod).toEqual(AUGUST));
  expect(get).toHaveBeenCalledTimes(2);

  unmount();
  store.dispatch(memberDayApi.util.resetApiState());
});
