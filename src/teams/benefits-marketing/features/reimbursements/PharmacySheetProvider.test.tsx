import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PharmacySheetProvider } from './PharmacySheetProvider';
import { EligibleTransactionsList } from './purchase-sections';
import { usePharmacySheets } from './sheets-context';

jest.mock('@core/features/flags/flag-client', () => ({
  ...jest.requireActual('@core/features/flags/flag-client'),
  useFlag: () => true,
}));
jest.mock('@core/features/pharmacy/use-hsa-fsa', () => ({
  useHsaFsaRTKQ: () => ({ userTPAData: { tpaName: 'Maple', subType: 'hsa', planStartDate: '2026-06-01' } }),
}));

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

test('a purchase from before the plan started isn’t offered for reimbursement', async () => {
  const item = { id: 'item', name: 'Sunscreen', amountCents: 1000, imageUrl: null };
  const bought = {
    transactionAmountCents: 1000,
    transferableItems: [item],
    originalPaymentCardId: 1,
    location: 'Walgreens',
  };
  const pharmacyTransactions = [
    { ...bought, id: 'old', transactionTime: '2026-05-02T15:00:00Z' },
    { ...bought, id: 'new', transactionTime: '2026-07-02T15:00:00Z' },
  ];
  const fetcher = { get: async () => ({ data: { pharmacyTransactions } }) };
  render(
    <Provider store={createAppStore({ fetcher } as unknown as ThunkExtra)}>
      <PharmacySheetProvider eligibleTransactions={[]} reimbursedTransactions={[]} navigateTo={jest.fn()}>
        <EligibleTransactionsList />
      </PharmacySheetProvider>
    </Provider>,
  );
  await screen.findByText('$10.00 to reimburse');
  expect(screen.getAllByRole('button', { name: 'Reimburse $10.00' })).toHaveLength(1);
  screen.getByText('Can’t be claimed');
});

const denied = {
  id: 'denied',
  claimStatus: 'CLAIM_DENIED',
  transactionTime: '2026-07-02T15:00:00Z',
  location: 'Walgreens',
  transferableItems: [],
  transferredItems: [],
} as unknown as PharmacyTransaction;

function OpenButton() {
  const { openPurchase } = usePharmacySheets();
  return <button type="button" onClick={() => openPurchase(denied)} />;
}

test('a denied claim says who can tell why', async () => {
  render(
    <Provider store={createAppStore({} as ThunkExtra)}>
      <PharmacySheetProvider eligibleTransactions={[]} reimbursedTransactions={[denied]} navigateTo={jest.fn()}>
        <OpenButton />
      </PharmacySheetProvider>
    </Provider>,
  );
  fireEvent.click(screen.getByRole('button'));
  await screen.findByText(/can tell you why/);
});
