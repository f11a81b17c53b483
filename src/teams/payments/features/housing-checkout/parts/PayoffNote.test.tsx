import type { WalletAccount } from '@core/features/wallet/types';
import { render, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, providersFor, ZELK_CARD } from '../../../parts/test-support';
import { PayoffNote } from './PayoffNote';

const checking = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };
const visa = { ...ZELK_CARD, issuer: 'thirdparty', isZelkCard: false };

test.each([
  ['the Zelk Card', ZELK_CARD, [checking], /^Checking ••••4321 pays off housing charges/],
  [
    'the Zelk Card and has to relink that account',
    ZELK_CARD,
    [{ ...checking, plaidErrorCode: 'X' }],
    'Relink required',
  ],
  ['the Zelk Card without a default account', ZELK_CARD, [{ ...checking, defaultAccount: false }], undefined],
  ['another card', visa, [checking], undefined],
])('whoever pays with %s reads which account is debited for it', async (_, method, bankAccounts, text) => {
  const answers = { '/wallet': { bankAccounts, creditCards: [method] } };
  const store = createPaymentStore({ home: {}, answers });
  render(<PayoffNote method={method as WalletAccount} />, { wrapper: providersFor(store) });
  await waitFor(() => expect(JSON.stringify(store.getState())).toContain('4321'));
  if (text) await screen.findByText(text);
  else expect(screen.queryByText(/pays off/)).toBeNull();
});
