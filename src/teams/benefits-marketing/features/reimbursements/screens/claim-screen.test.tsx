import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import ClaimScreen from './AutomaticHealthcareSavingsScreen';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual('@core/features/user/selectors'),
  selectUserId: () => 'ada',
}));

const mockNavigate = jest.fn();
beforeEach(() => mockNavigate.mockClear());
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  ...jest.requireActual('@core/services/navigation/use-zelk-navigation'),
  useAddPaymentNavigation: () => ({ navigateToAddPaymentByScopes: mockNavigate }),
}));

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  transactionAmountCents: 45_67,
  hsaFsaTransferableAmountCents: 30_48,
  instantClaimFeeCents: 2_50,
  originalPaymentCardId: 2102,
  location: 'Walgreens',
};
const healthCard = {
  id: 77,
  uuid: 'health',
  brand: 'VISA',
  cardNumberLastFour: '4242',
  issuer: 'thirdparty',
  thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD',
};

const travelCard = {
  id: 5,
  uuid: 'travel',
  alias: 'Travel card',
  brand: 'VISA',
  cardNumberLastFour: '0005',
  issuer: 'thirdparty',
  thirdPartyCardType: 'CREDIT_CARD',
};

function openClaim(creditCards: object[]) {
  const service = { creditCards, isDown: false };
  const get = async ({ url }: { url: string }) => {
    if (service.isDown && url.includes('/users/')) throw { isAxiosError: true, response: { status: 503, data: {} } };
    const answers: [part: string, answer: object][] = [
      ['/pharmacy/transactions/', purchase],
      ['/wallet', { creditCards: service.creditCards, bankAccounts: [] }],
      ['/administrators', []],
      ['/consent', { instantAutoClaimConsent: { consentProvided: true } }],
      ['/users/', { tpaName: 'Maple Benefits', subType: 'hsa' }],
    ];
    return { data: answers.find(([part]) => url.includes(part))?.[1] };
  };
  const changes: string[] = [];
  const change =
    (method: string) =>
    async ({ url, body = {} }: { url: string; body?: { type?: string } }) => {
      changes.push([method, url.split('/').at(-1), body.type].filter(Boolean).join(' '));
      return { data: null };
    };
  const fetcher = { get, post: change('POST'), delete: change('DELETE') };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const route = { key: 'claim', name: 'AutomaticHealthcareSavingsV2', params: { transactionId: 'purchase' } } as const;
  const show = () => renderScreen(store, { ClaimScreen: <ClaimScreen route={route} /> }, { wrapper: WalletProvider });
  return { service, store, show, changes };
}

test('while a linked account can’t be read, no claim begins with the method that has a fee', async () => {
  const { service, show } = openClaim([healthCard]);
  service.isDown = true;
  show();
  const retry = await screen.findByRole('button', { name: 'Try again' });
  service.isDown = false;
  fireEvent.click(retry);
  await screen.findByRole('radio', { name: /^Traditional/, checked: true });
});

test('a card that is added to say how the purchase was paid is the one that the claim names', async () => {
  const { service, store, show } = openClaim([healthCard]);
  show();
  fireEvent.click(await screen.findByText('Select a payment method'));
  fireEvent.click(await screen.findByText('Add a card'));
  await waitFor(() => expect(mockNavigate).toHaveBeenCalled());
  service.creditCards = [healthCard, travelCard];
  act(() => void store.dispatch(zelkApiSlice.util.invalidateTags(['Wallet' as never])));
  await screen.findByText(/^Travel card/);
  expect(screen.queryByText('Select a payment method')).toBeNull();
});

test('the method that is to be used from now on takes the place of the one that has a fee', async () => {
  const { show, changes } = openClaim([healthCard, travelCard]);
  show();
  fireEvent.click(await screen.findByRole('switch', { name: 'Auto reimbursement', checked: false }));
  fireEvent.click(await screen.findByRole('button', { name: 'Enable' }));
  await waitFor(() => expect(changes).toEqual(['DELETE instant', 'POST consent traditional']));
});

test('an instant claim leads to adding the card that its refund needs', async () => {
  const { service, store, show } = openClaim([healthCard, travelCard]);
  show();
  fireEvent.click(await screen.findByRole('radio', { name: /^Instant/ }));
  fireEvent.click(await screen.findByText('Add the card you paid with'));
  expect(mockNavigate).toHaveBeenCalled();
  service.creditCards = [healthCard, { ...travelCard, id: purchase.originalPaymentCardId }];
  act(() => void store.dispatch(zelkApiSlice.util.invalidateTags(['Wallet' as never])));
  await screen.findByRole('radio', { name: /Back on Travel card/ });
  expect(screen.queryByText('Add the card you paid with')).toBeNull();
});
