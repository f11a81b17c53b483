/*
 * Mounts the cover-with-points offer and the statement credit screen on faked network answers,
 * then drives them from the tap to the words the member reads. The first four tests go through
 * openPurchase, whose answers are functions over a mutable `world`, so a test can change a price
 * or balance after mounting and the next request sees it. The last test has fixed answers of its
 * own, because it navigates to the whole screen instead of rendering one part.
 */
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { CardTransaction, ZelkCard } from '@core/features/zelk-card/types';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import { CoverWithPoints } from './parts/CoverWithPointsSheet';
import StatementCreditSheetV2Screen from './screens/StatementCreditSheetV2Screen';

// Only the signed-in check is replaced; the other selectors stay real.
jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  isAuthenticatedSelector: () => true,
}));

const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' } as ZelkCard;
const purchase: CardTransaction = {
  transactionId: 'a',
  type: 'PURCHASE',
  status: 'SETTLED',
  description: 'Pharmacy',
  createdAt: '2030-01-01T12:00:00Z',
  benefitsEligible: true,
  amount: { amount: 20, currencyCode: 'USD' },
};

function openPurchase(balance: number, shownCard = card) {
  const world = { balance, pointsAmount: 2000 };
  const answers: Record<string, () => object> = {
    '/loyalty/user': () => ({ availablePoints: 9000 }),
    '/loyalty/points/conversion': () => ({ pointsAmount: world.pointsAmount }),
    '/zelk-card/cards/card/account': () => ({ currentBalance: { amount: world.balance } }),
  };
  // A URL that isn't listed resolves to an empty list, so requests that a test doesn't care about
  // don't reject.
  const get = async ({ url }: { url: string }) => ({ data: answers[url]?.() ?? [] });
  const post = jest.fn(async (_: FetcherRequest) => ({ data: { pointAmount: 2100, amount: purchase.amount } }));
  const { store } = showCardScreen(() => <CoverWithPoints card={shownCard} transaction={purchase} />, { get, post });
  return { world, post, store };
}

test('a purchase whose price in points has changed is covered at the new one', async () => {
  const { world, post } = openPurchase(20);
  fireEvent.click(await screen.findByText('Cover with points'));
  // act lets the promises started by the swipe settle, which the check that nothing was posted
  // relies on.
  const swipe = async () => act(async () => void fireEvent.click(await screen.findByText('Swipe to redeem')));
  // The sheet was opened at 2,000 points, so the first swipe agrees to a price that no longer
  // holds.
  world.pointsAmount = 2100;
  await swipe();
  // The first swipe only brings in the new price. Points are spent on the second, after 2,100 has
  // been shown.
  expect(post).not.toHaveBeenCalled();
  await screen.findByText('2,100');
  await swipe();
  await screen.findByText(/You used 2,100 points/);
  expect(post).toHaveBeenCalledTimes(1);
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ pointAmount: 2100, useCaseIdentifier: 'a' });
});

test('an authorized user reads whose account their points are credited to', async () => {
  // The role is the only difference from the default card, so the changed wording must come from
  // it.
  openPurchase(20, { ...card, role: 'PARTNER' });
  fireEvent.click(await screen.findByText('Cover with points'));
  await screen.findByText(/^The card owner’s account will get a statement credit/);
});

test('what the HTTP client says of a refusal isn’t shown to the member', async () => {
  const { post } = openPurchase(20);
  const message = 'Request failed with status code 422';
  // The response has a status but no text for the member, so the fallback of getCoverErrorMessage
  // has to appear.
  post.mockRejectedValue({ isAxiosError: true, message, response: { status: 422, data: {} } });
  fireEvent.click(await screen.findByText('Cover with points'));
  await act(async () => void fireEvent.click(await screen.findByText('Swipe to redeem')));
  await screen.findByText('Something went wrong. Please try again.');
  expect(screen.queryByText(message)).toBeNull();
});

test('a purchase that was paid off isn’t offered to be covered until the balance has room for its credit', async () => {
  // One cent short of the $20 purchase hides the offer; a balance of exactly 20 is enough.
  const { world, store } = openPurchase(19.99);
  // Gives the queries time to answer. Checked at once, the offer would be missing just because the
  // balance was still loading.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByText('Cover with points')).toBeNull();
  world.balance = 20;
  // Makes the mounted account query fetch again, which then reads the new `world.balance`.
  await act(async () => void store.dispatch(zelkCardServicingApi.util.invalidateTags(['cardAccount'])));
  await screen.findByText('Cover with points');
});

test('Back leads from an error to the review, with the points that were entered', async () => {
  const due = { amount: 100, currencyCode: 'USD' };
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints: 9000 },
    '/loyalty/points/conversion': { pointsValue: 30 },
    '/zelk-card/cards/card': card,
    '/zelk-card/cards/card/account': { currentBalance: due, remainingStatementBalance: due, minimumPaymentDue: due },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? [] });
  const post = jest.fn().mockRejectedValue({ isAxiosError: true, response: { status: 422, data: {} } });
  showCardScreen(() => null, { get, post }, undefined, { StatementCreditSheetV2Screen });
  act(() => navigationRef.navigate('StatementCreditSheetV2Screen', { cardId: 'card' }));
  const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole('button', { name }));
  await press(/^Edit points/);
  // Differs from the 1,000 that the screen starts with, so finding 3,000 at the end proves that
  // the entry outlived the error.
  fireEvent.change(await screen.findByLabelText('Points'), { target: { value: '3000' } });
  await press('Save');
  await press('Redeem 3,000 points');
  await screen.findByRole('button', { name: 'Close' });
  // The screen must take this as a step back; leaving would unmount it and lose the points.
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Redeem 3,000 points' });
});
