import { createAutopaymentByUser } from '@core/features/autopay/requests';
import type { AutopayConfig } from '@core/features/autopay/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useAutopayDate } from './use-next-run';

afterEach(() => jest.useRealTimers());

test.each<[string, Partial<AutopayConfig>, string]>([
  ['still runs today', { nextProcessingDate: '2027-02-01' }, '2027-02-01'],
  ['has run since it was read', { nextProcessingDate: '2027-01-31' }, '2027-03-01'],
  ['is Corvanta’s', { nextProcessingDate: '2027-02-01', corvantaAutopayConfig: {} as never }, '2027-03-01'],
])('on its day, an autopay that %s', (_, config, date) => {
  jest.useFakeTimers({ now: Date.parse('2027-02-01T14:00:00Z') });
  const store = createAppStore({} as ThunkExtra);
  const record = { status: 'ACTIVE', payInFull: true, paymentDayOfMonth: 1, ...config } as AutopayConfig;
  store.dispatch(createAutopaymentByUser.fulfilled(record, 'save', {}));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  expect(renderHook(useAutopayDate, { wrapper }).result.current).toBe(date);
});
