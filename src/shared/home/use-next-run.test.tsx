import { createAutopaymentByUser, findAutopaymentByUser } from '@core/features/autopay/requests';
import type { AutopayConfig } from '@core/features/autopay/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useAutopayDate, useMayRunToday } from './use-next-run';

afterEach(() => jest.useRealTimers());

function renderFor<Result>(useResult: () => Result, config: Partial<AutopayConfig>, savedOn?: string): Result {
  const store = createAppStore({} as ThunkExtra);
  const record = { status: 'ACTIVE', payInFull: true, paymentDayOfMonth: 1, ...config } as AutopayConfig;
  if (savedOn) {
    jest.useFakeTimers({ now: Date.parse(`${savedOn}T14:00:00Z`) });
    store.dispatch(createAutopaymentByUser.fulfilled(record, 'save', {}));
  }
  jest.useFakeTimers({ now: Date.parse('2027-02-01T14:00:00Z') });
  store.dispatch(findAutopaymentByUser.pending('read'));
  store.dispatch(findAutopaymentByUser.fulfilled(record, 'read'));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return renderHook(useResult, { wrapper }).result.current;
}

test.each<[string, Partial<AutopayConfig>, string]>([
  ['still runs today', { nextProcessingDate: '2027-02-01' }, '2027-02-01'],
  ['has run since it was read', { nextProcessingDate: '2027-01-31' }, '2027-03-01'],
  ['is Corvanta’s', { nextProcessingDate: '2027-02-01', corvantaAutopayConfig: {} as never }, '2027-03-01'],
])('on its day, an autopay that %s', (_, config, date) => {
  expect(renderFor(useAutopayDate, config)).toBe(date);
});

test.each<[Partial<AutopayConfig>, boolean]>([
  [{}, true],
  [{ paymentDayOfMonth: 2 }, false],
  [{ lastPaymentDate: '2027-01-01' }, true],
  [{ lastPaymentDate: '2027-02-01' }, false],
  [{ lastFailure: { date: '2027-02-01', reason: 'Your card is frozen.' } }, false],
])('on the 1st, Corvanta’s autopay for the 1st with %j may yet run: %s', (config, mayRun) => {
  expect(renderFor(useMayRunToday, { corvantaAutopayConfig: {} as never, ...config })).toBe(mayRun);
});

test.each([
  ['2027-02-01', false],
  ['2027-01-31', true],
])('on the 1st, Corvanta’s autopay that was saved here on %s may yet run: %s', (savedOn, mayRun) => {
  expect(renderFor(useMayRunToday, { corvantaAutopayConfig: {} as never }, savedOn)).toBe(mayRun);
});
