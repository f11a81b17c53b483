import { setFlags } from '@core/features/flags/state';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PharmacySheetContextProvider, type PharmacySheets } from '../../reimbursements/sheets-context';
import { AutomaticSavingsCard } from './AutomaticSavingsCard';

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  transactionAmountCents: 45_67,
  hsaFsaTransferableAmountCents: 30_48,
  transferableItems: [],
  transferredItems: [],
  location: 'Walgreens',
} as unknown as PharmacyTransaction;

// What shows a moment later takes the press that was meant for the button in its place.
test('an eligible purchase can be reimbursed as soon as it shows', () => {
  const store = createAppStore({} as ThunkExtra);
  store.dispatch(setFlags({ 'app.local-merchants.feature.rebill-pharmacy': true }));
  render(
    <Provider store={store}>
      <PharmacySheetContextProvider value={{} as PharmacySheets}>
        <AutomaticSavingsCard purchase={purchase} />
      </PharmacySheetContextProvider>
    </Provider>,
  );
  screen.getByRole('button', { name: 'Reimburse $30.48' });
});
