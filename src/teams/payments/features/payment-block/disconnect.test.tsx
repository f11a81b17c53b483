import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { notificationBanners } from '@core/features/ui/notifications';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import type { FetcherRequest } from '@core/services/network/types';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { presentedToasts } from '@kit/toasts/presenter';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { CheckPaymentBlock } from '../bill-pay/parts/kind-blocks';
import { AIPaymentBlock } from '../bill-pay-portal/parts/AIPaymentBlock';
import BillPayPropertyLoginScreen from '../bill-pay-portal/screens/BillPayPropertyLoginScreen';
import BillPayPropertySelectScreen from '../bill-pay-portal/screens/BillPayPropertySelectScreen';
import VAccountConfirmationScreen from '../virtual-account/screens/VAccountConfirmationScreen';

const middleware = [notificationBanners({ showErrorBanner, showInfoBanner })];

const HOME: ResidentUnit = { uuid: 'home', inNetwork: false };

const ANSWERS: Record<string, unknown> = {
  '/wallet': {
    creditCards: [],
    bankAccounts: [{ id: 1, name: 'Checking', achAccount: '1596', verificationStatus: 'VERIFIED' }],
    preFetchedCreditCards: [],
  },
  '/virtual-account': { accountNumber: '9', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' },
  '/payment/autopay': { id: 'autopay', status: 'ACTIVE' },
  '/bill-pay/connection': { portalUrl: 'portal.test', jobInfo: { jobId: 'job', success: true } },
};

const LOGIN = { route: { params: { portalUrl: 'portal.test' } } } as ScreenProps<'BillPayPropertyLogin'>;
const NUMBERS = { route: { params: { unitType: 'RENT' } } } as ScreenProps<'VAccountConfirmation'>;

type Answer = (request: FetcherRequest) => Promise<{ data: unknown }>;

function openAtHome(page: ReactNode, get: Answer, write: Answer) {
  const fetcher = { get, post: write, put: write, patch: write, delete: write };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra, {}, { middleware });
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, 'home', undefined));
  renderScreen(store, { Page: page }, { wrapper: WalletProvider });
}

test.each<[string, string[], ReactNode]>([
  ['disconnecting checks', ['Disconnect', 'Yes, disconnect'], <CheckPaymentBlock key="check" />],
  ['disconnecting a portal', ['Disconnect', 'Yes, disconnect'], <AIPaymentBlock key="portal" />],
  ['disconnecting a portal to start over', ['Disconnect and start over'], <BillPayPropertySelectScreen key="select" />],
  ['adding a portal that is ready', ['Done'], <BillPayPropertyLoginScreen key="login" {...LOGIN} />],
  ['adding account numbers', ['Done'], <VAccountConfirmationScreen key="numbers" {...NUMBERS} />],
])('%s changes no home after the member has switched to another one elsewhere', async (_, names, page) => {
  let held = HOME;
  const get = async ({ url }: FetcherRequest) => ({ data: url === '/resident/unit' ? held : (ANSWERS[url] ?? {}) });
  const write = jest.fn(async (_request: FetcherRequest) => ({ data: {} }));
  openAtHome(page, get, write);
  held = { ...HOME, uuid: 'other' };
  for (const name of names) fireEvent.click(await screen.findByRole('button', { name }));
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain('switched to another home'));
  expect(write).not.toHaveBeenCalled();
});

test('a portal that was disconnected to start over is no way to pay any more', async () => {
  let isConnected = true;
  const answers: Record<string, unknown> = {
    ...ANSWERS,
    '/resident/unit': HOME,
    '/unit/home/checkout-settings': { paymentMethods: ['CHECK', 'AI'] },
  };
  const get = async ({ url }: FetcherRequest) => ({
    data: url === '/bill-pay/connection' && !isConnected ? {} : (answers[url] ?? {}),
  });
  const write = jest.fn(async ({ url }: FetcherRequest) => {
    if (url === '/bill-pay/connection') isConnected = false;
    return { data: { paymentMethods: ['CHECK'] } };
  });
  openAtHome(<BillPayPropertySelectScreen />, get, write);
  fireEvent.click(await screen.findByRole('button', { name: 'Disconnect and start over' }));
  await screen.findByText('Most popular portals');
  await waitFor(() => expect(write.mock.lastCall?.[0].url).toBe('/unit/home/checkout-settings/AI'));
});
