import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import AutopaySettings from '../features/autopay/screens/AutopaySettings';
import AutopaySetup from '../features/autopay/screens/AutopaySetup';
import BillPayOptionScreen from '../features/bill-pay/screens/BillPayOptionScreen';
import LedgerHistoryScreen from '../features/payment-history/screens/LedgerHistoryScreen';

Object.assign(globalThis, { TextDecoder });

const APARTMENT = {
  uuid: 'apartment',
  inNetwork: true,
  leaseId: 'lease',
  parameters: { CORVANTA_AUTOPAY_ENABLED: { value: true } },
};
const STUDIO = {
  uuid: 'studio',
  inNetwork: true,
  parameters: { AUTOPAY_ALLOW_AUTOPAYMENTS: { value: false } },
};
const CABIN = { uuid: 'cabin', inNetwork: false };
const HOUSE = { uuid: 'house', inNetwork: false, isMortgage: true, loanUuid: 'loan' };

const WALLET = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };

/** A notification opens these while the app still holds the home from before. */
test.each<[string, ReactNode, known: object, current: object | undefined, shown: string]>([
  ['bill pay', <BillPayOptionScreen key="bill" route={{} as never} />, APARTMENT, CABIN, 'What would you like to pay?'],
  ['the autopay', <AutopaySettings key="autopay" />, APARTMENT, HOUSE, 'Go to the Rent tab'],
  ['the autopay of a rental', <AutopaySettings key="rental" />, HOUSE, STUDIO, 'Autopay is off'],
  ['the autopay of a home that was left', <AutopaySettings key="left" />, HOUSE, undefined, 'Choose your home first'],
  ['the set-up of autopay', <AutopaySetup key="setup" />, HOUSE, STUDIO, 'Autopay isn’t offered for your home.'],
  ['the ledger', <LedgerHistoryScreen key="ledger" />, APARTMENT, HOUSE, 'We couldn’t load your ledger'],
  ['a ledger that the home lacks', <LedgerHistoryScreen key="none" />, HOUSE, HOUSE, 'This home has no ledger'],
])('%s shows what holds for the home that was chosen on another device', async (_, page, known, current, shown) => {
  const get = async ({ url }: FetcherRequest) => {
    if (url === '/resident/unit') return { data: current };
    // The Rent tab beneath may be the first to find out.
    if (url.includes('rentals')) await getStore().dispatch(getCurrentUnitAndDetails());
    // What only a home in the network has.
    if (/rentals|ledger/.test(url)) throw { isAxiosError: true, response: { status: 404, data: {} } };
    return { data: url.includes('autopay') ? { status: 'INACTIVE' } : WALLET };
  };
  const extra = { fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, {}, { middleware: [residenceMiddleware] });
  store.dispatch(getCurrentUnitAndDetails.fulfilled(known, 'home', undefined));
  renderScreen(store, { Screen: page }, { wrapper: WalletProvider });
  expect(await screen.findByText(shown)).toBeTruthy();
});
