import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PharmacySheetProvider } from './PharmacySheetProvider';
import { usePharmacySheets } from './sheets-context';

function ReimburseButton() {
  const { reimburse } = usePharmacySheets();
  return <button type="button" onClick={() => reimburse({ id: 'purchase' } as PharmacyTransaction)} />;
}

test('a press on the page leads to the claim at once, without the wait for a sheet to close', () => {
  const navigateTo = jest.fn();
  render(
    <Provider store={createAppStore({} as ThunkExtra)}>
      <PharmacySheetProvider eligibleTransactions={[]} reimbursedTransactions={[]} navigateTo={navigateTo}>
        <ReimburseButton />
      </PharmacySheetProvider>
    </Provider>,
  );
  fireEvent.click(screen.getByRole('button'));
  expect(navigateTo).toHaveBeenCalledWith('AutomaticHealthcareSavingsV2', { transactionId: 'purchase' });
});
