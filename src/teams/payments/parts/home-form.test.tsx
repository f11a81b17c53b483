import { renderScreen } from '@app/navigation/test-support';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { oonCheckScreens } from '../features/bill-pay-check/routes';
import BillPayCheckConfirmationScreen from '../features/bill-pay-check/screens/BillPayCheckConfirmationScreen';
import { oonMortgageScreens } from '../features/bill-pay-lender/routes';
import MortgageAutopaySetupScreen from '../features/bill-pay-lender/screens/MortgageAutopaySetupScreen';
import VerifyYourLoanNumberScreen from '../features/bill-pay-lender/screens/VerifyYourLoanNumberScreen';
import { ZELK_CARD } from './test-support';

const address = { lineOne: '1 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
const HOME: ResidentUnit = { uuid: 'home', inNetwork: false, landlord: { name: 'Mill LLC', address } };

const ANSWERS: Record<string, object> = {
  '/wallet': { creditCards: [ZELK_CARD], bankAccounts: [], preFetchedCreditCards: [] },
  '/unit/home/rpps-loans': { claimedLoans: [{ id: 'loan', billerName: 'Larch', suggestedPaymentCents: 900_00 }] },
  '/rpps/billers/larch': { id: 'larch', name: 'Larch' },
};
const HELD_PARTY = { paymentPartyId: ZELK_CARD.id, paymentPartyType: 'ZELK_CARD' };

registerRoutes([...oonCheckScreens, ...oonMortgageScreens]);

afterEach(() => {
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
});

test.each([
  ['a lender’s autopay', 'OONMortgageAutopaySetup', MortgageAutopaySetupScreen, 'Turn on autopay', {}],
  [
    'one whose account stays as it is',
    'OONMortgageAutopaySetup',
    MortgageAutopaySetupScreen,
    'Turn on autopay',
    HELD_PARTY,
  ],
  ['a loan', 'VerifyYourLoanNumber', VerifyYourLoanNumberScreen, 'Verify loan', {}],
  ['the payee of checks', 'BillPayCheckConfirmation', BillPayCheckConfirmationScreen, 'Confirm', {}],
])(
  'whoever saves %s for a home that was switched on another device reads so',
  async (_, name, page, button, account) => {
    let held = HOME;
    const get = async ({ url }: FetcherRequest) => {
      if (url === '/resident/unit') return { data: held };
      return { data: url === '/virtual-account' ? account : (ANSWERS[url] ?? {}) };
    };
    const refuse = () => Promise.reject({ status: 409, code: 'NO_OUT_OF_NETWORK_HOME' });
    const fetcher = { get, post: refuse, put: refuse };
    const store = createAppStore(
      { fetcher, handleError() {} } as unknown as ThunkExtra,
      {},
      { middleware: [residenceMiddleware] },
    );
    store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, 'home', undefined));
    const params = { loanId: 'loan', billerDirectoryId: 'larch' };
    const routes = [{ name: 'HomeTabs' }, { name, params }];
    renderScreen(store, { HomeTabs: null, [name]: page }, { routes, wrapper: WalletProvider });
    const press = await screen.findByRole('button', { name: button });
    for (const label of screen.queryAllByLabelText(/loan number$/i)) {
      fireEvent.change(label, { target: { value: '4410027358' } });
    }
    held = { uuid: 'other', inNetwork: false };
    fireEvent.click(press);
    // Asked once the account is settled.
    if (account === HELD_PARTY) fireEvent.click(await screen.findByRole('button', { name: 'I understand' }));
    await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain('switched to another home'));
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name.startsWith('OON') ? name : 'HomeTabs'));
  },
);
