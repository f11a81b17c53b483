import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { act, render, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import { CreditBoostSettingRow } from './setting-rows';

test.each([
  ['is reported', [{ id: 'lease', enrollmentStatus: 'ACTIVE' }], 'On'],
  [
    'is reported for another home',
    [{ id: 'lease', enrollmentStatus: 'ACTIVE', streetAddress: '7 Oak Street' }],
    'Off for this home',
  ],
  ['was reported until the lease was renewed', [{ id: 'lease', enrollmentStatus: 'COMPLETED' }], 'Off'],
  ['was never reported', [], undefined],
])('the row of a member whose rent %s', async (_, records, badge) => {
  const isEnrolled = records.some(({ enrollmentStatus }) => enrollmentStatus === 'ACTIVE');
  const answers = { '/rent-credit-reporting/enrollments': { isEnrolled, records } };
  const store = createPaymentStore({ home: { uuid: 'home', lineOne: '12 Elm Street' }, answers });
  render(<CreditBoostSettingRow />, { wrapper: providersFor(store) });
  await waitFor(() => expect(JSON.stringify(store.getState())).toContain('"status":"loaded"'));
  expect(screen.queryByText(/^(On|Off)/)?.textContent).toBe(badge);
});

test('the row follows an enrollment that ends while the tab stays open', async () => {
  const home = { uuid: 'home' };
  const records = [{ id: 'lease', enrollmentStatus: 'ACTIVE' }];
  const answers = { '/resident/unit': home, '/rent-credit-reporting/enrollments': { isEnrolled: true, records } };
  const store = createPaymentStore({ home, answers });
  render(<CreditBoostSettingRow />, { wrapper: providersFor(store) });
  await screen.findByText('On');
  answers['/rent-credit-reporting/enrollments'] = {
    isEnrolled: false,
    records: [{ id: 'lease', enrollmentStatus: 'COMPLETED' }],
  };
  await act(() => store.dispatch(getCurrentUnitAndDetails()));
  await screen.findByText('Off');
});
