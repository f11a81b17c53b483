import { setFlags } from '@core/features/flags/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { getOpenSettlements, keepSettlement, removeSettlement } from '@core/services/submission/open-settlements';
import { DAY_MS } from '@core/services/time/durations';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createPaymentStore, showPayment } from '../../../parts/test-support';
import { useBnplEligibilityPrefetch } from '../eligibility';
import { BnplUpsellBanners } from '../parts/BnplUpsellBanners';
import { OpenSettlementNotice } from './LivbleServicingBlock';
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

function Home() {
  useBnplEligibilityPrefetch();
  return (
    <>
      <OpenSettlementNotice />
      <BnplUpsellBanners />
    </>
  );
}

test('nobody is invited to split the rent again while the split of it is being confirmed', async () => {
  getOpenSettlements().forEach(removeSettlement);
  const settlement = { livbleSessionId: 'session', settlementId: 'open' };
  const store = createPaymentStore({
    home: { id: 'unit', uuid: 'unit', leaseId: 'lease', residentId: 'resident', inNetwork: true },
    answers: { '/bnpl/eligibility': { providers: ['flex', 'livble'] }, '/payment/tenant-ledger': { total: 1200 } },
  });
  store.dispatch(setFlags({ 'app.enable-flex-checkout-inn': true, 'app.enable-livble-checkout-inn': true }));
  await store.dispatch(tenantLedgerGet());
  showPayment(store, <Home />);
  await screen.findByText(/^Powered by/);
  act(() => keepSettlement(settlement));
  screen.getByText('We’re confirming your Livble payment');
  expect(screen.queryByText(/^Powered by/)).toBeNull();
  act(() => removeSettlement(settlement));
  screen.getByText(/^Powered by/);
});
