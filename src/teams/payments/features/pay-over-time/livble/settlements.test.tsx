import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { getOpenSettlements, keepSettlement } from '@core/services/submission/open-settlements';
import { DAY_MS } from '@core/services/time/durations';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import SettlementSender from './SettlementSender';

test('a split rent that the service refuses is sent less and less often, after a day once, and holds up no other', async () => {
  const sent: string[] = [];
  async function post({ url, body }: FetcherRequest) {
    if (!url.endsWith('/split-rent')) return { data: {} };
    const { settlementId } = body as { settlementId: string };
    sent.push(settlementId);
    if (settlementId !== 'taken') throw { status: 404, code: 'SETTLEMENT_NOT_FOUND' };
    return { data: {} };
  }
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  jest.useFakeTimers({ now: Date.now() - 2 * DAY_MS });
  keepSettlement({ livbleSessionId: 'session', settlementId: 'stuck' });
  jest.useRealTimers();
  for (const settlementId of ['refused', 'taken']) keepSettlement({ livbleSessionId: 'session', settlementId });

  jest.useFakeTimers();
  render(
    <Provider store={store}>
      <SettlementSender />
    </Provider>,
  );
  for (let passed = 0; passed < 60; passed += 5) await act(() => jest.advanceTimersByTimeAsync(5000));
  jest.useRealTimers();
  expect(sent).toEqual(['stuck', 'refused', 'taken', 'refused', 'refused', 'refused']);
  expect(getOpenSettlements().map(({ settlementId }) => settlementId)).toEqual(['stuck', 'refused']);
});
