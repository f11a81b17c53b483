import { render, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import { CreditBoostSettingRow } from './setting-rows';

test.each([
  ['is reported', [{ id: 'lease', enrollmentStatus: 'ACTIVE' }], 'On'],
  ['was reported until the lease was renewed', [{ id: 'lease', enrollmentStatus: 'COMPLETED' }], 'Off'],
  ['was never reported', [], undefined],
])('the row of a member whose rent %s', async (_, records, badge) => {
  const isEnrolled = records.some(({ enrollmentStatus }) => enrollmentStatus === 'ACTIVE');
  const answers = { '/rent-credit-reporting/enrollments': { isEnrolled, records } };
  const store = createPaymentStore({ home: { uuid: 'home' }, answers });
  render(<CreditBoostSettingRow />, { wrapper: providersFor(store) });
  await waitFor(() => expect(JSON.stringify(store.getState())).toContain('"status":"loaded"'));
  expect(screen.queryByText(/^(On|Off)$/)?.textContent).toBe(badge);
});
