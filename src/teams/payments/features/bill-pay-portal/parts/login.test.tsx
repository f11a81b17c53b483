import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { BillPayPropertyLogin } from './BillPayPropertyLogin';

let mockAccountOpened: () => Promise<void>;
let mockWallet: { method?: { id: number }; error?: string };
const mockProvision = jest.fn(async () => {});

jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ loadingWallet: false, walletError: mockWallet.error }),
}));
jest.mock('@app/shared/wallet/WalletNotLoaded', () => ({ WalletNotLoaded: () => 'Not loaded' }));
jest.mock('../../virtual-account/parts/VirtualAccountVerificationSheet', () => ({
  VirtualAccountVerificationSheet: () => null,
}));
jest.mock('../../virtual-account/use-virtual-account', () => ({
  usePreferredFundingMethod: () => mockWallet.method,
  useVirtualAccountQuery: () => ({ hasVAccount: false, loadingAccount: false }),
  useVAccountSetup(_: unknown, onOpened: () => Promise<void>) {
    mockAccountOpened = onOpened;
    return { provision: mockProvision, sheetProps: { onClose() {} } };
  },
}));
jest.mock('../../../parts/BillPayScreenView', () => ({
  BillPayScreenView: ({ children }: { children: React.ReactNode }) => children,
}));
jest.mock('../../housing-checkout/parts/terms-links', () => ({ TermsLink: () => null }));
jest.mock('./sheets', () => ({ PaymentMethodNotFoundSheet: () => null }));

test('a wallet that couldn’t be loaded isn’t taken for an empty one', () => {
  mockWallet = { error: 'offline' };
  render(<BillPayPropertyLogin portalName="portal.test" username="dev" onLogin={async () => {}} />);
  expect(screen.getByText('Not loaded')).toBeTruthy();
});

test('no second login starts while the one that waited for the member’s verification is sent', async () => {
  mockWallet = { method: { id: 31 } };
  let answer = () => {};
  const onLogin = jest.fn(() => new Promise<void>((resolve) => (answer = resolve)));
  render(<BillPayPropertyLogin portalName="portal.test" username="dev" onLogin={onLogin} />);
  const askForCode = () => fireEvent.click(screen.getByText('Log in with one-time code'));

  askForCode();
  await waitFor(() => expect(mockProvision).toHaveBeenCalledTimes(1));
  await act(async () => void mockAccountOpened());
  expect(onLogin).toHaveBeenCalledTimes(1);
  await act(async () => askForCode());
  expect(mockProvision).toHaveBeenCalledTimes(1);
  await act(async () => answer());
  await act(async () => askForCode());
  await waitFor(() => expect(mockProvision).toHaveBeenCalledTimes(2));
});
