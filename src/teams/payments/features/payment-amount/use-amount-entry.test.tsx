import { createAutopaymentByUser } from '@core/features/autopay/requests';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { resetPaymentForm, setInitPaymentForm } from '@core/features/pay-rent/state';
import { pointsApplied } from '@core/features/payment-checkout/actions';
import { setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, asPoints } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { showToast } from '@kit/toasts/show-toast';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { providersFor } from '../../parts/test-support';
import PayByCheckScreen from '../pay-by-check/screens/PayByCheckScreen';
import { AmountField } from './parts/AmountField';
import EnterRent from './screens/EnterRent';
import { useAmountEntry } from './use-amount-entry';
import { useNothingToPay } from './use-nothing-to-pay';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  ...jest.requireActual('@core/services/navigation/use-zelk-navigation'),
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));

function setUp() {
  const get = async ({ url }: FetcherRequest) => ({
    data: url === '/resident/unit' ? { uuid: 'other', inNetwork: true } : { creditCards: [], bankAccounts: [] },
  });
  const extra = { fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, {}, { middleware: [residenceMiddleware] });
  return { store, wrapper: providersFor(store) };
}

test('a property that takes only what is due takes what payments on their way leave', () => {
  const { store, wrapper } = setUp();
  const home = { inNetwork: true, overPaymentAllowed: false, underPaymentAllowed: false };
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 4280, pendingPaymentsTotal: 2140 }, '1', undefined));
  const { result } = renderHook(() => useAmountEntry(), { wrapper });
  const confirm = (cents: number) => act(() => void result.current.confirm(cents));

  confirm(4280_00);
  expect(result.current.error).toBe('This property does not allow overpayments');
  confirm(2140_00);
  expect(result.current.error).toBeUndefined();
});

test('whoever lowers the amount below the value of their points reads that these are out', () => {
  const { store, wrapper } = setUp();
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: true }, '1'));
  const { result } = renderHook(() => useAmountEntry({ isEditing: true }), { wrapper });
  const confirm = (cents: number) => act(() => void result.current.confirm(cents));
  confirm(500_00);
  store.dispatch(pointsApplied({ points: asPoints(20_000), cashValue: asDollars(110) }));
  confirm(110_00);
  expect(showToast).not.toHaveBeenCalled();
  confirm(100_00);
  expect(showToast).toHaveBeenCalledTimes(1);
  confirm(90_00);
  expect(showToast).toHaveBeenCalledTimes(1);
});

test.each([
  ['flex', 600_00, undefined],
  ['flex', 2140_00, 'flex'],
  ['livble', 600_00, 'livble'],
  ['livble', 2500_00, 'livble'],
] as const)('with %s chosen and $2,140 due, an amount of %i cents is paid with %s', (chosen, cents, left) => {
  const { store, wrapper } = setUp();
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: true }, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, '1', undefined));
  store.dispatch(setSelectedBnplProvider(chosen));
  const { result } = renderHook(() => useAmountEntry(), { wrapper });
  act(() => void result.current.confirm(cents));
  const { amountInCents, selectedBnplProvider } = store.getState().paymentCheckout;
  expect([amountInCents, selectedBnplProvider]).toEqual([cents, left]);
});

describe.each([
  ['the amount', <EnterRent key="amount" />],
  ['a check', <PayByCheckScreen key="check" />],
])('the page for %s leads to the Rent tab', (_, page) => {
  beforeEach(() => mockNavigateTo.mockClear());

  test('while nothing is known of the home', async () => {
    render(page, { wrapper: setUp().wrapper });
    await waitFor(() => expect(mockNavigateTo).toHaveBeenCalledWith('RentHome'));
  });

  test('when the property has left the app', async () => {
    const { store, wrapper } = setUp();
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: true, propertyStatus: 'OFFBOARDED' }, '1'));
    store.dispatch(tenantLedgerGet.fulfilled({ total: 2140, acceptablePaymentMethods: ['CHECK'] }, '1', undefined));
    render(page, { wrapper });
    await waitFor(() => expect(mockNavigateTo).toHaveBeenCalledWith('RentHome'));
  });
});

test('whoever pays a part of the rent by check reads what autopay will take of the rest', async () => {
  const { store, wrapper } = setUp();
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: true }, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140, acceptablePaymentMethods: ['CHECK'] }, '1', undefined));
  const autopay = { status: 'ACTIVE', percentageOfBalance: 60, paymentDayOfMonth: 1 } as const;
  store.dispatch(createAutopaymentByUser.fulfilled(autopay, '1', {} as never));
  render(<PayByCheckScreen />, { wrapper });
  const note = /autopay will still take \$684\.00 of the \$1,140\.00 that this payment leaves/;
  expect(screen.queryByText(note)).toBeNull();
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '1000' } });
  await screen.findByText(note);
});

test('a link to pay by check says so where the property takes none', () => {
  const { store, wrapper } = setUp();
  store.dispatch(tenantLedgerGet.fulfilled({ total: 1515, acceptablePaymentMethods: ['ACH'] }, '1', undefined));
  render(<PayByCheckScreen />, { wrapper });
  expect(screen.queryByRole('textbox')).toBeNull();
  fireEvent.click(screen.getByText('See other ways to pay'));
  expect(mockNavigateTo).toHaveBeenLastCalledWith('RentHome');
});

test('whoever scans a check for a home that was switched on another device reads so, not that it takes no checks', async () => {
  const { store, wrapper } = setUp();
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: true }, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 1515, acceptablePaymentMethods: ['CHECK'] }, '1', undefined));
  render(<PayByCheckScreen />, { wrapper });
  fireEvent.click(screen.getByText('Scan check'));
  await screen.findByText(/switched to another home/);
});

test('a payment leads to the Rent tab when its home is switched, but not when it has been made', async () => {
  const { store, wrapper } = setUp();
  const reopen = () => {
    store.dispatch(tenantLedgerGet.fulfilled({ total: 900 }, '1', undefined));
    store.dispatch(setInitPaymentForm({ paymentAmount: asDollars(900) }));
    mockNavigateTo.mockClear();
    return renderHook(() => useNothingToPay(), { wrapper });
  };
  const paid = reopen();
  act(() => void store.dispatch(resetPaymentForm()));
  expect([paid.result.current, mockNavigateTo.mock.calls]).toEqual([false, []]);
  paid.unmount();

  const { result } = reopen();
  act(() => forgetFormerHome(store));
  expect([result.current, mockNavigateTo.mock.calls]).toEqual([true, [['RentHome']]]);
});

test('a link to the rent over the checkout of a home without a ledger leads to the Rent tab', () => {
  const { store, wrapper } = setUp();
  store.dispatch(setInitPaymentForm({ paymentAmount: asDollars(2500) }));
  mockNavigateTo.mockClear();
  const { result } = renderHook(() => [useNothingToPay(true), useNothingToPay()], { wrapper });
  expect([result.current, mockNavigateTo.mock.calls]).toEqual([[true, false], [['RentHome']]]);
});

function Amount() {
  const [text, setText] = useState('');
  return (
    <>
      <AmountField text={text} onChange={setText} onSubmit={() => {}} />
      <button type="button" onClick={() => setText('$2,140.00')}>
        Balance due
      </button>
    </>
  );
}

test('a screen reader says an amount that a button fills in, but not what is typed', () => {
  render(<Amount />, { wrapper: setUp().wrapper });
  fireEvent.change(screen.getByLabelText('Amount to pay'), { target: { value: '50' } });
  expect(screen.queryByText('$50')).toBeNull();
  fireEvent.click(screen.getByText('Balance due'));
  expect(screen.getByText('$2,140.00')).toBeTruthy();
});
