import { REMOVED } from '@core/features/residence/recheck-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { recheckLoanHome } from './submissions';

test.each([
  ['removed on another device takes its loan along', true, undefined, REMOVED],
  ['only switched there keeps its loan', false, { uuid: 'other' }, undefined],
])('a home that was %s', async (_, isLoanGone, current, message) => {
  async function get({ url }: { url: string }) {
    if (url === '/resident/unit') return { data: current };
    if (isLoanGone) throw { status: 404, code: 'LOAN_NOT_FOUND' };
    return { data: { isAllowed: true } };
  }
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'shown', loanUuid: 'loan' }, 'home'));
  expect(await recheckLoanHome('loan')).toBe(message);
});
