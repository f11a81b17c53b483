/*
 * Renders the invoice screens and the overdue notice against a real app store whose fetcher is
 * faked, so queries, cache and payment hooks run together and only the answers are made up. Each
 * test builds its own store, lets the screen read its data, and then checks the text shown or the
 * requests posted. The payment tests at the end run once for an invoice and once for a failed
 * payment, because both must follow the same rules on switched homes and lost responses.
 */
import { invoiceApi } from '@core/features/invoices/requests';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { providersFor } from '../../parts/test-support';
import { useResolvePayment } from '../failed-payments/use-resolve-payment';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';
import { PaymentOverdueBlock } from '../payment-notices/PaymentOverdueBlock';
import InvoiceDetailsScreen from './screens/InvoiceDetailsScreen';
import SelectOverdueInvoiceScreen from './screens/SelectOverdueInvoiceScreen';
import { usePayInvoice } from './use-pay-invoice';

/** A status that this version doesn't know, no amount, and an item that says nothing. */
const INVOICE = { id: 'late', status: 'IN_COLLECTION', lineItems: [{ type: 'fee', amountCents: 2500 }, {}] };

/**
 * Default answers, which most tests wrap so that they replace just the url they are about. A url
 * outside the invoices gets empty wallet lists, so by default the resident has no bank account.
 */
async function request({ url }: FetcherRequest) {
  if (url === '/invoices') return { data: { invoices: [INVOICE] } };
  if (url.startsWith('/invoices/')) return { data: INVOICE };
  return { data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } };
}

// Each row gives a name, the content to render and a text that proves the data has arrived.
// Without waiting for that text, the checks for absent texts would pass on a page that is still
// loading.
test.each<[string, ReactNode, string]>([
  ['the notice', <PaymentOverdueBlock key="notice" />, 'You have a payment to settle'],
  ['the list', <SelectOverdueInvoiceScreen key="list" />, 'Continue'],
  ['the invoice', <InvoiceDetailsScreen key="one" route={{ params: { invoiceId: 'late' } } as never} />, 'Return fee'],
])('%s of an open invoice without an amount never says $0.00', async (_, content, shown) => {
  const store = createAppStore({ fetcher: { get: request }, handleError: () => {} } as unknown as ThunkExtra);
  render(content, { wrapper: providersFor(store) });
  await screen.findByText(shown);
  // The pattern matches a dollar sign followed by a zero anywhere in a text, so "$0.00" fails the
  // test while "$25.00" for the fee doesn't. A missing amount must stay unknown and not turn into
  // zero.
  expect(screen.queryByText(/\$0/)).toBeNull();
  expect(screen.queryByText('Pay now')).toBeNull();
});

// Zero is a known amount, unlike the missing one above: the screen prints it but offers no
// payment, as only an amount over 0 is payable. The help row has to stay, since it is then the one
// thing left to do.
test('an invoice with nothing left to pay can’t be paid', async () => {
  const get = async (asked: FetcherRequest) =>
    asked.url.startsWith('/invoices/') ? { data: { ...INVOICE, amountRemainingCents: 0 } } : request(asked);
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const page = <InvoiceDetailsScreen route={{ params: { invoiceId: 'late' } } as never} />;
  render(page, { wrapper: providersFor(store) });
  await screen.findByText('$0.00');
  expect(screen.getByText('Get help with this invoice')).toBeTruthy();
  expect(screen.queryByText('Pay now')).toBeNull();
});

// The first answer is payable with 2500 cents. The flag then turns the same url into a 404, as if
// the invoice had been withdrawn between two reads.
test('an invoice that the property withdraws while it is open can’t be paid anymore', async () => {
  let isWithdrawn = false;
  const get = async (asked: FetcherRequest) => {
    if (!asked.url.startsWith('/invoices/')) return request(asked);
    // A plain object in the shape of an axios error is enough here, because the status is what
    // tells a withdrawn invoice from another failure.
    if (isWithdrawn) throw { isAxiosError: true, response: { status: 404 } };
    return { data: { ...INVOICE, amountRemainingCents: 2500 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(<InvoiceDetailsScreen route={{ params: { invoiceId: 'late' } } as never} />, { wrapper: providersFor(store) });
  await screen.findByText('Pay now');
  isWithdrawn = true;
  // Invalidating the tag makes the mounted query read again without a remount. The invoice from
  // the first answer may still be cached at that point, so the screen has to let the 404 win over
  // it.
  await act(async () => void store.dispatch(invoiceApi.util.invalidateTags(['Invoices'])));
  await screen.findByText('This invoice is no longer available');
  expect(screen.queryByText('Pay now')).toBeNull();
});

// The invoice loads and everything else fails, the wallet included. An empty wallet and an unread
// one must look different: only the first is a reason to add an account.
test('nobody is told to add a bank account while theirs can’t be read', async () => {
  const get = async (asked: FetcherRequest) => {
    if (asked.url.startsWith('/invoices/')) return { data: { ...INVOICE, amountRemainingCents: 2500 } };
    throw new Error('offline');
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(<InvoiceDetailsScreen route={{ params: { invoiceId: 'late' } } as never} />, { wrapper: providersFor(store) });
  await screen.findByText('Try again to see your bank accounts');
});

// The error body carries a message marked as human readable, and the screen must show that very
// text instead of its own general description.
test('an invoice that the service refuses to show says why', async () => {
  const error = { code: 'NOT_YOURS', message: 'Only the leaseholder can see this.', humanReadableMessage: true };
  const get = (asked: FetcherRequest) =>
    asked.url.startsWith('/invoices/')
      ? Promise.reject({ isAxiosError: true, response: { status: 403, data: { error } } })
      : request(asked);
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const page = <InvoiceDetailsScreen route={{ params: { invoiceId: 'late' } } as never} />;
  render(page, { wrapper: providersFor(store) });
  await screen.findByText(error.message);
});

// Starts with no invoices and adds one later, which is how a returned payment shows up between two
// reads of the list.
test('a payment that the bank has returned is to be settled as soon as the payments are read again', async () => {
  const invoices: object[] = [];
  const get = async (asked: FetcherRequest) => (asked.url === '/invoices' ? { data: { invoices } } : request(asked));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // refreshBalances takes no store as an argument, so the store under test is registered as the
  // current one as well as being given to the providers.
  setStore(store);
  render(<PaymentOverdueBlock />, { wrapper: providersFor(store) });
  // Lets the first read finish while the list is still empty. If the invoice were added sooner,
  // the notice could appear without any refresh and the test would prove nothing.
  await act(async () => {});
  invoices.push(INVOICE);
  act(refreshBalances);
  await screen.findByText('Settle now');
});

// Once the payment is posted, reads never settle. The notice must therefore change from what the
// store already knows, and not wait for a fresh list that says the invoice is processing.
test('a paid invoice is not asked for again while the invoices are read again', async () => {
  let isPaid = false;
  const get = (asked: FetcherRequest) => (isPaid ? new Promise(() => {}) : request(asked));
  async function post() {
    isPaid = true;
    return { data: {} };
  }
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  render(<PaymentOverdueBlock />, { wrapper: providersFor(store) });
  await screen.findByText('Settle now');
  const payment = { invoiceId: 'late', bankAccountId: 31, amountCents: toCents(25), headers: {} };
  await act(async () => void store.dispatch(invoiceApi.endpoints.payInvoice.initiate(payment)));
  await screen.findByText('Your invoice payment is processing');
});

// The history isn't an invoice query, so this checks that paying an invoice also causes that other
// data to be read again.
test('the payment history is read again once an invoice for one of its payments is paid', async () => {
  // Each history read takes the next status off this array: the first gets "Returned", the second
  // "Settled". A third read would find it empty and get undefined, so the order and the number of
  // reads matter.
  const statuses = ['Returned', 'Settled'];
  const get = async ({ url }: FetcherRequest) =>
    url.startsWith('/payment/history') ? { data: { payments: [{ id: 'rent', status: statuses.shift() }] } } : {};
  const fetcher = { get, post: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useGetPaymentHistoryQuery({}), { wrapper: providersFor(store) });
  await waitFor(() => expect(result.current.data?.payments[0]?.status).toBe('Returned'));
  const payment = { invoiceId: 'late', bankAccountId: 31, amountCents: toCents(25), headers: {} };
  await act(async () => void store.dispatch(invoiceApi.endpoints.payInvoice.initiate(payment)));
  await waitFor(() => expect(result.current.data?.payments[0]?.status).toBe('Settled'));
});

// Each row holds a name, the bank account id expected in the posted body, and a hook that returns
// a pay function. The invoice sends the account's accountId, "named-31", while the retry sends the
// number 31. Both functions take an optional id that defaults to 31, which lets the tests below
// call them alike.
describe.each([
  [
    'an invoice',
    'named-31',
    function useInvoice() {
      const { pay } = usePayInvoice('late', '');
      return (id = 31) => pay(INVOICE as never, { id, accountId: `named-${id}` } as never);
    },
  ],
  [
    'a failed payment',
    31,
    function useRetry() {
      const { resolve } = useResolvePayment('dues', '');
      return (bankAccountId = 31) => resolve({ kind: 'retry', bankAccountId });
    },
  ],
])('%s', (_, bankAccountId, usePayment) => {
  // The store first loads the home "shown", then the service starts to answer "other". The first
  // press must notice the difference and post nothing, or the resident would pay for a home that
  // isn't the one on screen.
  test('isn’t paid after the home was switched on another device', async () => {
    let uuid = 'shown';
    const post = jest.fn(async () => ({ data: {} }));
    const get = async (asked: FetcherRequest) => (asked.url === '/resident/unit' ? { data: { uuid } } : request(asked));
    const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
    setStore(store);
    await store.dispatch(getCurrentUnitAndDetails());
    // Changed after the store has read the unit but before the press, so the store and the service
    // now disagree.
    uuid = 'other';
    const { result } = renderHook(usePayment, { wrapper: providersFor(store) });
    await act(() => result.current());
    expect(post).not.toHaveBeenCalled();
    // The app follows the switch, and what it shows then can be paid.
    await act(() => result.current());
    // Counts both presses together: none from the first, one from the second.
    expect(post).toHaveBeenCalledTimes(1);
    expect(post).toHaveBeenCalledWith(expect.objectContaining({ body: expect.objectContaining({ bankAccountId }) }));
  });

  // One press leads to two posts: the first fails without a response, so nobody knows whether the
  // service took the payment. Sending the same headers again lets it recognise the repeat instead
  // of charging twice.
  test('is asked for again, under the same key, when the response is lost', async () => {
    const post = jest.fn(async (_request: FetcherRequest) => ({ data: {} }));
    // Rejects just the first call; later ones fall back to the successful answer. The error has a
    // network code and no response, which sets a lost answer apart from a refusal.
    post.mockRejectedValueOnce({ isAxiosError: true, code: 'ERR_NETWORK' });
    const get = async (asked: FetcherRequest) => (asked.url === '/resident/unit' ? { data: {} } : request(asked));
    const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
    setStore(store);
    const { result } = renderHook(usePayment, { wrapper: providersFor(store) });
    await act(() => result.current());
    const [first, second] = post.mock.calls.map(([{ extraHeaders }]) => extraHeaders);
    // Two missing header objects would also count as equal, so this has to hold before the
    // comparison means anything.
    expect(second).toBeDefined();
    expect(second).toEqual(first);
  });

  // The first press uses up both lost posts, its own and its repeat. The press with account 32
  // then has to send a third one; if the unknown outcome blocked other accounts, the count would
  // stay at 2.
  test('can be paid from another account at once after a lost response: the service takes one payment', async () => {
    const post = jest.fn(async (_request: FetcherRequest) => ({ data: {} }));
    for (let lost = 0; lost < 2; lost += 1) post.mockRejectedValueOnce({ isAxiosError: true, code: 'ERR_NETWORK' });
    const get = async (asked: FetcherRequest) => (asked.url === '/resident/unit' ? { data: {} } : request(asked));
    const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
    setStore(store);
    const { result } = renderHook(usePayment, { wrapper: providersFor(store) });
    await act(() => result.current());
    await act(() => result.current(32));
    expect(post).toHaveBeenCalledTimes(3);
  });
});

// The two types differ in which accounts can pay them. For HOUSING_VENMO the default account 1111
// is passed over in favour of the linked 2222, while INN_RENT keeps the default.
test.each([
  ['HOUSING_VENMO', 'Linked ••••2222'],
  ['INN_RENT', 'By numbers ••••1111'],
])('for an invoice of type %s, the account chosen at first is one that the list offers', async (invoiceType, label) => {
  // Both accounts are verified, so what separates them is their source and the default flag. That
  // leaves the invoice type to decide which one is chosen.
  const bankAccounts = [
    { id: 1, name: 'By numbers', achAccount: '1111', defaultAccount: true, bankAccountSource: 'MANUALLY_LINKED' },
    { id: 2, name: 'Linked', achAccount: '2222', bankAccountSource: 'PLAID' },
  ].map((account) => ({ ...account, verificationStatus: 'VERIFIED' }));
  const get = async ({ url }: FetcherRequest) =>
    url.startsWith('/invoices/')
      ? { data: { ...INVOICE, invoiceType, amountRemainingCents: 2500 } }
      : { data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const page = <InvoiceDetailsScreen route={{ params: { invoiceId: 'late' } } as never} />;
  render(page, { wrapper: providersFor(store) });
  expect(await screen.findByText(label)).toBeTruthy();
});
