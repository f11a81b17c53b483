import type { AutopayConfig } from '@core/features/autopay/types';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { AutopayPointsRow } from './parts/AutopayPointsRow';

test('points can go toward an autopay of the whole balance that comes with an amount of 0', async () => {
  const config = { status: 'ACTIVE', amount: 0, payInFull: true } as AutopayConfig;
  const answers = { '/loyalty/points/conversion': { pointsValue: 5.5 } };
  showPayment(createPaymentStore({ home: {}, answers }), () => <AutopayPointsRow config={config} />);
  fireEvent.click(await screen.findByRole('button', { name: 'Change points' }));
  fireEvent.change(await screen.findByLabelText('Points'), { target: { value: '1000' } });
  await screen.findByText('$5.50 off each payment');
  const save = screen.getByRole('button', { name: 'Save points' });
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
});
