/*
 * Drives the checkout against a store whose requests are answered by address pattern, and reads
 * the outcome mostly from the text of the book button. Where a choice should carry over between
 * classes, a test unmounts the screen and opens another class on the same store, so that only the
 * store can have kept it.
 */
import { renderScreen } from '@app/navigation/test-support';
import type { AppStore } from '@core/features/store/create-store';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { CARD, createBookingStore } from '../checkout/test-support';
import FitnessCheckoutScreen from './FitnessCheckoutScreen';

// Content queries answer with an empty object, so the screen has to work without any content.
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

const pricing = [{ pricingType: 'CC', amount: 45 }];
/**
 * The start lies far in the future, so the class doesn't count as past when the tests run. The
 * changes replace single fields of summaryDetails, such as the pricing.
 */
const detailsOf = (changes: object = {}) => ({
  brand: 'y7',
  summaryDetails: { title: 'Flow', startDateTime: '2099-01-04T23:00:00Z', pricing, ...changes },
});

const open = (store: AppStore, zelkClassId: string) =>
  renderScreen(store, { FitnessCheckoutScreen }, { params: { brand: 'y7', zelkClassId }, wrapper: WalletProvider });

test('once Zelk Cash was spent elsewhere, the checkout shows what is left beside a class credit', async () => {
  // The handler below reads this variable on each request, so lowering it later acts like spending
  // the cash elsewhere.
  let eligibleToUseAmountCents = 10_00;
  const instances = [{ id: 'credit', redemptionDetail: '30', typeDetails: { description: '$30 off' } }];
  const post = jest.fn();
  const store = createBookingStore(
    [
      [/zelk-cash$/, () => ({ zelkCashBalanceCents: eligibleToUseAmountCents, eligibleToUseAmountCents })],
      [/credits/, () => ({ instances })],
      [/details$/, () => detailsOf()],
    ],
    post,
  );
  open(store, 'class');

  fireEvent.click(await screen.findByText('$30 off'));
  await screen.findByText('$10.00 available');
  fireEvent.click(screen.getByRole('switch', { name: /Zelk Cash/ }));
  fireEvent.click(screen.getByRole('checkbox', { name: /terms/ }));
  // $45 less the $30 credit leaves $15, and $10 of Zelk Cash brings that to $5.
  const book = await screen.findByRole('button', { name: 'Book for $5.00' });
  const stop = subscribeToPrompts(() => {});
  eligibleToUseAmountCents = 4_00;
  fireEvent.click(book);
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/Zelk Cash has changed/) }));
  answerPrompt(false);
  // With $4 of cash left the same sum is 45 - 30 - 4 = 11. The prompt was declined, so nothing may
  // have been posted.
  await screen.findByRole('button', { name: 'Book for $11.00' });
  expect(post).not.toHaveBeenCalled();
  stop();
});

test('the card that a member chose for a class also pays for the one that they take in its place', async () => {
  // The second card differs in its id, uuid and last four digits, so the buttons can tell the two
  // apart.
  const creditCards = [CARD, { ...CARD, id: 8, uuid: 'other', cardNumberLastFour: '0008' }];
  const store = createBookingStore([
    [/details$/, () => detailsOf()],
    [/wallet/, () => ({ creditCards, bankAccounts: [] })],
  ]);

  const { unmount } = open(store, 'early');
  fireEvent.click(await screen.findByRole('button', { name: /0007/ }));
  fireEvent.click(await screen.findByRole('radio', { name: /0 0 0 8/ }));
  await screen.findByRole('button', { name: /0008/ });
  unmount();
  open(store, 'late');
  await screen.findByRole('button', { name: /0008/ });
});

test('Zelk Cash that was chosen for a class without points pays for the next one too, not the points of an earlier one', async () => {
  // Adds a price of 2,520 points to the $45 one. Only the early class gets it, and the 3,000
  // available points cover it.
  const inPoints = { pricing: [...pricing, { pricingType: 'PWP', amount: 2520 }] };
  const store = createBookingStore([
    [/zelk-cash$/, () => ({ zelkCashBalanceCents: 10_00, eligibleToUseAmountCents: 10_00 })],
    [/early.*details$/, () => detailsOf(inPoints)],
    [/details$/, () => detailsOf()],
    [/loyalty\/user$/, () => ({ availablePoints: 3000 })],
  ]);

  const first = open(store, 'early');
  await screen.findByText('You have 3,000');
  fireEvent.click(screen.getByText('Pay with 2,520 points'));
  await screen.findByRole('button', { name: 'Book for 2,520 points' });
  first.unmount();
  const other = open(store, 'late');
  await screen.findByText('$10.00 available');
  fireEvent.click(screen.getByRole('switch', { name: /Zelk Cash/ }));
  // $45 less $10 of Zelk Cash. The points chosen for the early class must not show up here, since
  // this class has no price in points.
  await screen.findByRole('button', { name: 'Book for $35.00' });
  other.unmount();
  const again = open(store, 'late');
  await screen.findByRole('button', { name: 'Book for $35.00' });
  again.unmount();
  // The early class could be paid with points again, but the cash was the later choice and
  // replaces them, so the button asks for $35.
  open(store, 'early');
  await screen.findByRole('button', { name: 'Book for $35.00' });
});
