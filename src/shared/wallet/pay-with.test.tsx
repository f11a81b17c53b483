import { TextDecoder } from 'node:util';
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { act, cleanup, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { type ReactNode, useRef, useState } from 'react';
import { Provider } from 'react-redux';
import { PayWith, type PayWithHandle } from './PayWith';
import { chooseCard, refreshPayment, useCardChoice, usePaymentRefresh } from './use-card-choice';

Object.assign(globalThis, { TextDecoder });

const mockNavigate = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  ...jest.requireActual('@core/services/navigation/use-zelk-navigation'),
  useAddPaymentNavigation: () => ({ navigateToAddPaymentByScopes: mockNavigate }),
}));

const NOW = Date.parse('2026-03-05T12:00:00Z');
const card = (id: number, ageSeconds?: number, isDefaultCard = false) =>
  ({
    id,
    isDefaultCard,
    ...(ageSeconds !== undefined && { createTime: new Date(NOW - ageSeconds * 1000).toISOString() }),
  }) as WalletCreditCard;

test.each([
  ['an empty wallet', [], {}, undefined],
  ['the default card first', [card(1), card(2, undefined, true)], {}, 2],
  ['a card that was just added', [card(1, undefined, true), card(2, 8), card(3, 4)], {}, 3],
  ['the default card over one that is 11 seconds old', [card(1, undefined, true), card(2, 11)], {}, 1],
  ['the choice over a card that was just added for another purchase', [card(1), card(2, 5)], { selectedId: 1 }, 1],
  ['the default card over one that is from later than a slow clock', [card(1, undefined, true), card(2, -3600)], {}, 1],
  ['nothing in place of a card that left the wallet', [card(2, undefined, true)], { selectedId: 1 }, 1],
])('the checkout selects %s', (_, cards, choice, selectedId) => {
  expect(chooseCard(cards, choice, NOW, getPreferredCreditCardForCheckout).selectedId).toBe(selectedId);
});

function Checkout({ useCase = 'dining' }: { useCase?: WalletUseCase }) {
  const { payWith, cardProblem } = useCardChoice(useCase);
  const refreshPayment = usePaymentRefresh();
  const row = useRef<PayWithHandle>(null);
  const [hasPrice, setHasPrice] = useState(true);
  return (
    <>
      {hasPrice && <PayWith {...payWith} ref={row} />}
      <button type="button" onClick={() => setHasPrice(!hasPrice)}>
        Load the price
      </button>
      <button type="button" onClick={() => row.current?.open()}>
        Change card
      </button>
      <p>{cardProblem}</p>
      <button type="button" onClick={() => refreshPayment()}>
        Pay
      </button>
    </>
  );
}

describe('a checkout', () => {
  const held = (id: number, alias: string, fields: object = {}) => ({
    id,
    uuid: `c${id}`,
    alias,
    brand: 'VISA',
    cardNumber: 'tok',
    cardNumberLastFour: `000${id}`,
    issuer: 'thirdparty',
    thirdPartyCardType: 'CREDIT_CARD',
    ...fields,
  });
  const travel = held(1, 'Travel card');
  const everyday = held(2, 'Everyday');
  const health = held(3, 'Lumen HSA', { thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD', isDefaultCard: true });

  function open(creditCards: object[], isDown = false, useCase?: WalletUseCase) {
    const wallet = { creditCards, bankAccounts: [], preFetchedCreditCards: [], isDown, cardStatus: 'FROZEN' };
    const fetcher = {
      async get({ url }: FetcherRequest) {
        if (wallet.isDown) throw new Error('Offline');
        if (url.startsWith('/zelk-card/'))
          return { data: { cardId: 'c5', accountId: 'a5', cardStatus: wallet.cardStatus } };
        return { data: { ...wallet } };
      },
    };
    const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
    renderScreen(store, { Checkout: <Checkout useCase={useCase} /> }, { wrapper: WalletProvider });
    return wallet;
  }

  beforeEach(() => mockNavigate.mockClear());

  test('offers no health card, not even as the default', async () => {
    open([health, travel, everyday]);
    fireEvent.click(await screen.findByRole('button', { name: /^Travel card ••••0001/ }));
    const rows = await screen.findAllByRole('radio');
    expect(rows.map((row) => row.getAttribute('aria-label'))).toEqual([
      'Travel card, credit card, 0 0 0 1',
      'Everyday, credit card, 0 0 0 2',
    ]);
  });

  test('says before the press that a card is frozen, whether it is to pay or could be chosen', async () => {
    open([held(5, 'Zelk Card', { issuer: 'cardless', isZelkCard: true }), everyday]);
    fireEvent.click(await screen.findByRole('button', { name: /^Zelk Card ••••0005.*Can’t pay while it’s frozen/ }));
    await screen.findByRole('radio', { name: /^Zelk Card.*Can’t pay while it’s frozen$/ });
  });

  test('says so once a payment was refused because the card was frozen on another phone', async () => {
    const wallet = open([held(5, 'Zelk Card', { issuer: 'cardless', isZelkCard: true })]);
    wallet.cardStatus = 'ACTIVE';
    await screen.findByRole('button', { name: /^Zelk Card/ });
    await act(async () => {});
    wallet.cardStatus = 'FROZEN';
    fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
    await screen.findByText('Can’t pay while it’s frozen');
  });

  test('says of a chosen bank account that it has to be relinked, in the row and below it in the list', async () => {
    const account = { id: 7, name: 'Checking', achAccount: '0007', verificationStatus: 'VERIFIED' };
    const bank = { ...account, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' };
    const adding = { isExpecting: false, expect() {}, forget() {} };
    const store = createAppStore({ fetcher: { get: async () => ({ data: {} }) }, handleError() {} } as never);
    const row = <PayWith methods={[bank]} selected={bank} onSelect={() => {}} adding={adding} />;
    renderScreen(store, { Checkout: row }, { wrapper: WalletProvider });
    fireEvent.click(await screen.findByRole('button', { name: /^Checking ••••0007.*Relink required/ }));
    await screen.findByRole('button', { name: /^Relink required for Checking/ });
  });

  test('no longer calls a card frozen once somebody else has unfrozen it and the member returns', async () => {
    const wallet = open([held(5, 'Zelk Card', { issuer: 'cardless', isZelkCard: true })]);
    followDeviceSignals(getStore() as AppStore);
    await screen.findByText('Can’t pay while it’s frozen');
    await leaveAndReturn(() => {
      wallet.cardStatus = 'ACTIVE';
    });
    await waitFor(() => expect(screen.queryByText('Can’t pay while it’s frozen')).toBeNull());
  });

  test('asks for a credit card where the member’s debit card isn’t taken', async () => {
    open([held(4, 'Debit', { thirdPartyCardType: 'DEBIT_CARD' })], false, 'soul-cycle');
    fireEvent.click(
      await screen.findByRole('button', { name: /^Add a credit card.*Debit ••••0004 can’t pay for this/ }),
    );
    expect(mockNavigate).toHaveBeenLastCalledWith(['THIRD_PARTY_CREDIT_CARD']);
  });

  test('leads on from a declined card that has since expired, and says so', async () => {
    const wallet = open([travel]);
    await screen.findByRole('button', { name: /^Travel card/ });
    wallet.creditCards = [health, { ...travel, thirdPartyCardType: 'DISABLED' }];
    fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
    await screen.findByText('Travel card ••••0001 can’t be used right now');
    fireEvent.click(screen.getByRole('button', { name: 'Change card' }));
    expect(mockNavigate).toHaveBeenCalledTimes(1);
  });

  test('offers to read a wallet again that it couldn’t read, not to add a card, and shows that it does', async () => {
    const wallet = open([travel], true);
    const retry = await screen.findByRole('button', { name: /^We couldn’t load your wallet/ });
    expect(screen.queryByText('Add a card')).toBeNull();
    wallet.isDown = false;
    fireEvent.click(retry);
    // Until the answer is there, the row shows that it works.
    expect(screen.queryByRole('button', { name: /^We couldn’t load your wallet/ })).toBeNull();
    await screen.findByRole('button', { name: /^Travel card/ });
  });

  test('pays with the card that was added from it, though its issuer took a minute and the price loads', async () => {
    const wallet = open([travel]);
    fireEvent.click(await screen.findByRole('button', { name: /^Travel card/ }));
    fireEvent.click(await screen.findByRole('button', { name: 'Add a card' }));
    await waitFor(() => expect(mockNavigate).toHaveBeenCalled());
    fireEvent.click(screen.getByRole('button', { name: 'Load the price' }));
    const createTime = new Date(Date.now() - 60_000).toISOString();
    wallet.creditCards = [travel, { ...everyday, createTime }];
    fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
    fireEvent.click(screen.getByRole('button', { name: 'Load the price' }));
    await screen.findByRole('button', { name: /^Everyday ••••0002/ });
  });

  test('keeps its card when the member comes back without another, and then adds one for their ride', async () => {
    const wallet = { creditCards: [travel], bankAccounts: [] };
    const store = createAppStore({ fetcher: { get: async () => ({ data: { ...wallet } }) } } as unknown as ThunkExtra);
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    );
    const { result } = renderHook(() => ({ check: useCardChoice('dining'), ride: useCardChoice('rides') }), {
      wrapper,
    });
    await waitFor(() => expect(result.current.ride.card?.id).toBe(1));
    act(() => result.current.check.payWith.adding.expect());
    act(() => result.current.ride.payWith.adding.expect());
    wallet.creditCards = [travel, everyday];
    act(() => void store.dispatch(refreshPayment()));
    await waitFor(() => expect(result.current.ride.card?.id).toBe(2));
    expect(result.current.check.card?.id).toBe(1);
  });

  test('asks for a card when the one that was to pay has left the wallet', async () => {
    const wallet = open([travel, everyday]);
    await screen.findByRole('button', { name: /^Travel card/ });
    wallet.creditCards = [everyday];
    fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
    fireEvent.click(await screen.findByRole('button', { name: /^Choose a card/ }));
    fireEvent.click(await screen.findByRole('radio', { name: /^Everyday/ }));
    await waitFor(() => expect(screen.getByRole('button', { name: /^Everyday ••••0002/ })).toBeTruthy());
  });

  test('misses no card before the wallet has been read', async () => {
    const get = jest.fn().mockRejectedValue({ isAxiosError: true, response: { status: 400, data: {} } });
    const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    );
    const { result } = renderHook(() => useCardChoice('storefront'), { wrapper });
    const unknown = (cardProblem: string) => ({ areCardsKnown: false, cardProblem });
    expect(result.current).toMatchObject(unknown('Loading your cards'));
    await waitFor(() => expect(result.current).toMatchObject(unknown('Try again to see your cards')));
    get.mockResolvedValue({ data: { creditCards: [], bankAccounts: [] } });
    act(() => void store.dispatch(refreshPayment()));
    await waitFor(() => expect(result.current).toMatchObject({ areCardsKnown: true, cardProblem: 'Add a card' }));
  });

  test('has the member’s card when they return to what they were paying, not once it is paid, and asks for another if it is gone', async () => {
    const wallet = { creditCards: [travel, everyday], bankAccounts: [] };
    const fetcher = { get: async () => ({ data: { ...wallet } }) };
    const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    );
    async function pay(purchaseId: string) {
      const { result } = renderHook(() => useCardChoice('dining', { purchaseId }), { wrapper });
      await waitFor(() => expect(result.current.isLoading).toBe(false));
      return result;
    }
    const { payWith } = (await pay('lunch')).current;
    act(() => payWith.onSelect(payWith.methods[1] as WalletCreditCard));
    cleanup();
    expect((await pay('lunch')).current.card?.alias).toBe('Everyday');
    expect((await pay('dinner')).current.card?.alias).toBe('Travel card');
    const paid = (await pay('dinner')).current;
    act(() => paid.payWith.onSelect(payWith.methods[1] as WalletCreditCard));
    act(() => void store.dispatch(clearFormDrafts('dinner')));
    expect((await pay('dinner')).current.card?.alias).toBe('Travel card');
    wallet.creditCards = [travel];
    act(() => void store.dispatch(refreshPayment()));
    const lunch = await pay('lunch');
    await waitFor(() => expect(lunch.current.cardProblem).toBe('Choose a card'));
  });
});
