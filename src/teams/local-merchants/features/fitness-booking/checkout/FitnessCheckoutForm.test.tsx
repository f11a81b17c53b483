import type { FitnessClassRecord } from '@core/features/fitness/types';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useContentQuery } from '@core/services/content/use-content-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { CLASS_PURCHASE } from './booking-submission';
import { type Answers, createBookingStore, showForm } from './test-support';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: jest.fn(() => ({})) }));

const instances = [{ id: 'credit', redemptionDetail: '30', typeDetails: { description: '$30 off a class' } }];

/** Opens the checkout of a class; `open` opens it again, or that of another class. */
function show(record: Partial<FitnessClassRecord> = {}, answers: Answers = []) {
  answers.push(
    [/zelk-cash/, () => ({ zelkCashBalanceCents: 5_00, eligibleToUseAmountCents: 5_00 })],
    [/credits/, () => ({ instances })],
  );
  const store = createBookingStore(answers);
  const open = (other: Partial<FitnessClassRecord> = {}) => showForm(store, { ...record, ...other });
  return { store, answers, open, ...open() };
}

test('a credit that is worth more than the class leaves nothing for Zelk Cash to pay', async () => {
  show();
  const credit = await screen.findByText('$30 off a class');
  screen.getByText('Zelk Cash');
  fireEvent.click(credit);
  await waitFor(() => expect(screen.queryByText('Zelk Cash')).toBeNull());
});

const isBusy = () => screen.getByRole('button', { name: 'Book for $28.00' }).getAttribute('aria-busy') === 'true';
/** The wallet is there by then. */
const letWalletLoad = () => act(() => new Promise((resolve) => setTimeout(resolve, 50)));

test('the terms come with the cancellation policy, and no class can be booked before', async () => {
  const answerContent = (answer: object) => jest.mocked(useContentQuery).mockReturnValue(answer as never);
  answerContent({ loading: true });
  const { change } = show();
  await letWalletLoad();
  expect(isBusy()).toBe(true);
  expect(screen.queryByRole('checkbox')).toBeNull();
  answerContent({});
  change({});
  await screen.findByRole('checkbox', { name: /terms/ });
  expect(isBusy()).toBe(false);
});

test('a class can’t be booked before the member sees what can pay for it', async () => {
  const credits = Promise.withResolvers<object>();
  show({}, [[/credits/, () => credits.promise]]);
  await letWalletLoad();
  expect(isBusy()).toBe(true);
  credits.resolve({ instances });
  await screen.findByText('$30 off a class');
  expect(isBusy()).toBe(false);
});

test('a class that has started since the checkout was opened can’t be booked any more', async () => {
  show({ startDateTime: '2020-01-05T12:00:00Z' });
  await screen.findByText('This class has started');
});

test('a credit and Zelk Cash stay chosen when the member takes another class, until one is booked', async () => {
  const { store, unmount, open } = show({ priceInDollars: 45 });
  fireEvent.click(await screen.findByText('$30 off a class'));
  await screen.findByText('Book for $15.00');
  unmount();

  const again = open({ zelkClassId: 'later' });
  await screen.findByText('Book for $15.00');
  again.unmount();
  store.dispatch(clearFormDrafts(CLASS_PURCHASE));
  open();
  await screen.findByText('$30 off a class');
  screen.getByText('Book for $45.00');
});

test.each([
  ['credit', /credits/, '$30 off a class', 'Book for $15.00'],
  ['Zelk Cash', /zelk-cash/, 'Zelk Cash', 'Book for $40.00'],
])(
  'the card doesn’t pay in place of chosen %s that couldn’t be read for another class',
  async (_, url, choice, action) => {
    const { answers, unmount, open } = show({ priceInDollars: 45 });
    await screen.findByText('$5.00 available');
    fireEvent.click(screen.getByText(choice));
    await screen.findByText(action);
    unmount();
    answers.unshift([url, () => Promise.reject({ code: 'ERR_NETWORK' })]);
    open({ zelkClassId: 'other', zelkLocationId: 'elsewhere', priceInDollars: 44 });
    await screen.findByText(/^We couldn’t check your .* Try again above, or turn/);
    fireEvent.click(screen.getByText('Turn off'));
    expect(screen.queryByText(/Try again above/)).toBeNull();
    screen.getByText('Book for $44.00');
  },
);

test.each([0, 5000])(
  'points chosen for a class stay chosen after a look at one for %s points',
  async (priceInPoints) => {
    const { unmount, open } = show({ priceInPoints: 2520 }, [[/loyalty\/user/, () => ({ availablePoints: 3000 })]]);
    await screen.findByText('You have 3,000');
    fireEvent.click(screen.getByText('Pay with 2,520 points'));
    await screen.findByText('Book for 2,520 points');
    unmount();
    const other = open({ zelkClassId: 'other', priceInPoints });
    await screen.findByText('Book for $28.00');
    other.unmount();
    open();
    await screen.findByText('Book for 2,520 points');
  },
);

test('a class can be paid with points after their balance couldn’t be read at first', async () => {
  const { answers } = show({ priceInPoints: 2520 }, [
    [/loyalty\/user/, () => Promise.reject(new Error('No connection'))],
  ]);
  await screen.findByText('We couldn’t check your points.');
  answers.unshift([/loyalty\/user/, () => ({ availablePoints: 9000 })]);
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('You have 9,000');
  fireEvent.click(screen.getByText('Pay with 2,520 points'));
  await screen.findByText('Book for 2,520 points');
});
