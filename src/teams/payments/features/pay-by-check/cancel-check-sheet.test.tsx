import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { fireEvent, screen, within } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { CancelCheckSheet } from './parts/CancelCheckSheet';

function Tracking() {
  const sheet = useZelkSheet();
  return (
    <>
      <button type="button" onClick={() => sheet.open()}>
        Cancel check
      </button>
      <CancelCheckSheet
        sheet={sheet}
        tracking={{ checkId: 'check', checkNumber: '9001', isMailed: true }}
        onRefused={jest.fn()}
      />
    </>
  );
}

test('whoever cancels a mailed check reads its number, which the recipient needs', async () => {
  showPayment(createPaymentStore({ home: {}, answers: {} }), Tracking);
  fireEvent.click(screen.getByText('Cancel check'));
  fireEvent.click(await screen.findByText('Continue with cancellation'));
  const notice = await screen.findByRole('dialog', { name: 'You must notify recipient of cancellation' });
  expect(within(notice).getByText('9001')).toBeTruthy();
});
