import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { submit } from '@core/services/submission/submission';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import GiftCardBrandScreen from './GiftCardBrandScreen';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory refer to outside variables if
 * their names start with `mock`. The factory wraps the variable in a function, so a value assigned
 * later is picked up by the next render.
 */
let mockContent: { loading: boolean; data?: object };
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => mockContent }));
jest.mock('@core/services/navigation/use-previous-route', () => ({ usePreviousRoute: () => undefined }));

/**
 * Without a suggestion the screen starts at the lowest amount, $5. At the 100 points per dollar
 * that several tests answer with, that is 500 points, or 200 once $3 of credit is taken off.
 */
const brand = {
  id: 'books',
  name: 'Books',
  faceplateUrl: '/books.png',
  variableRedeemMinDollars: 5,
  variableRedeemMaxDollars: 100,
};

type Get = (request: FetcherRequest) => Promise<{ data: object }>;

/**
 * Returns a function rather than an element: calling it again builds a fresh tree over the same
 * store, so a test can rerender or remount the screen and still find the cached answers and the
 * choices made before.
 */
function createPage(get: Get, post?: () => Promise<never>) {
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return () => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <GiftCardBrandScreen route={{ params: { brandId: 'books' } }} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
}

test('no amount has a price while another one may still take its place, and then only the member changes it', async () => {
  // Collects the dollar amounts that a price was asked for, to show at the end that none was asked
  // for an amount that was still open to change.
  const asked: unknown[] = [];
  const page = createPage(async ({ url, params }) => {
    if (url === '/gift-cards/brands') return { data: { brands: [brand] } };
    if (url !== '/loyalty/points/conversion') return { data: {} };
    asked.push(params?.dollarAmount);
    return { data: { pointsAmount: Number(params?.dollarAmount) * 100 } };
  });
  // While the content loads, a suggestion may still replace the lowest amount, so the screen holds
  // back the text field along with the price.
  mockContent = { loading: true };
  const { rerender } = render(page());
  await screen.findByText('You pay');
  // Lets pending answers and state updates settle first. Without it the missing text field could
  // just mean that the test looked too early.
  await act(async () => {});
  expect(screen.queryByRole('textbox')).toBeNull();

  // $25 lies within the brand's $5 to $100, so it becomes the amount: 25 × 100 gives 2,500 points.
  mockContent = { loading: false, data: { giftCardPage: { redemptionOptions: [{ value: 25 }] } } };
  rerender(page());
  await screen.findByText('2,500 pts');
  // What failed to load is read again when the member returns.
  mockContent = { loading: false, data: { giftCardPage: { redemptionOptions: [{ value: 50 }] } } };
  // The new $50 suggestion turns up as a chip, and waiting for that chip proves that it has
  // arrived. The amount is still $25, and `asked` still holds that one request.
  rerender(page());
  await screen.findByRole('button', { name: '$50' });
  expect(screen.getByText('2,500 pts')).toBeTruthy();
  expect(asked).toEqual([25]);
});

test('a card has no price in points while the member’s credit can’t be read', async () => {
  let isDown = true;
  const page = createPage(async ({ url, params }) => {
    if (url === '/gift-cards/brands') return { data: { brands: [brand] } };
    if (url === '/loyalty/points/conversion') return { data: { pointsAmount: Number(params?.dollarAmount) * 100 } };
    // Credit alone fails here, while the conversion would answer. A price on the screen would
    // therefore mean that unknown credit was taken for none.
    if (url === '/gift-cards/credit' && isDown) throw new Error('offline');
    return { data: { totalValue: 3 } };
  });
  mockContent = { loading: false };
  render(page());
  await screen.findByText('We couldn’t load the price');
  expect(screen.queryByText(/pts$/)).toBeNull();
  expect(screen.queryByText('Swipe to buy')).toBeNull();

  isDown = false;
  // Trying again has to read the credit, since that is what failed. Then $5 less $3 leaves $2,
  // which is 200 points.
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('$3 credit + 200 pts');
});

test('the amount stays, and saved credit isn’t spent, once a member has gone back to change something else', async () => {
  const page = createPage(async ({ url, params }) => {
    if (url === '/gift-cards/brands') return { data: { brands: [brand] } };
    if (url === '/loyalty/points/conversion') return { data: { pointsAmount: Number(params?.dollarAmount) * 100 } };
    return { data: { totalValue: 3 } };
  });
  mockContent = { loading: false };
  const { unmount } = render(page());
  await screen.findByText('$3 credit + 200 pts');
  // Turning the credit off and going up one step makes it $6 paid in points alone, hence 600.
  fireEvent.click(screen.getByRole('switch'));
  fireEvent.click(screen.getByRole('button', { name: 'Higher amount' }));
  await screen.findByText('600 pts');
  // The second render uses the same store. Had the choices been lost with the screen, it would
  // show $3 of credit and 200 points again.
  unmount();
  render(page());
  await screen.findByText('600 pts');
});

test('whoever picks a second card while the first one is being bought is told to wait', async () => {
  const page = createPage(async ({ url }) => {
    if (url === '/gift-cards/brands') return { data: { brands: [brand] } };
    return { data: url === '/loyalty/points/conversion' ? { pointsAmount: 500 } : {} };
  });
  mockContent = { loading: false };
  render(page());
  await screen.findByText('Swipe to buy');
  // Filled in once `send` runs. Until the test calls it, the purchase stays under way.
  let answer = (_: object) => {};
  const send = () => new Promise<object>((resolve) => (answer = resolve));
  // Bought outside the screen, under the name of a gift card purchase, so the screen meets a
  // submission that it didn't start itself.
  const buying = submit({ name: 'gift-card', readAnswer: acceptAnyAnswer, send }, {});
  await screen.findByRole('button', { name: 'Your last card isn’t ready yet' });
  // The answer and the updates that follow from it run inside `act`, so the button is looked for
  // after the purchase has settled.
  await act(async () => {
    answer({});
    await buying;
  });
  await screen.findByText('Swipe to buy');
});

// A message marked as readable for people is shown word for word, which is why the first row needs
// no second entry: `text` defaults to the message. The second row lacks the mark, so its code
// gives way to a general text.
test.each([
  [{ message: 'This card doesn’t come in that amount.', humanReadableMessage: true }],
  [{ message: 'amount_not_in_range' }, 'Something went wrong. Please try again later.'],
])(
  'why an amount was refused (%j) is said until the member chooses another one',
  async (refusal, text = refusal.message) => {
    // Any URL that isn't listed, the conversion included, is answered with 500 points. A balance
    // of 9,000 is more than enough, so nothing but the refusal stands in the way.
    const answers: Record<string, object> = {
      '/gift-cards/brands': { brands: [brand] },
      '/gift-cards/credit': {},
      '/loyalty/user': { availablePoints: 9000 },
    };
    mockContent = { loading: false };
    render(
      createPage(
        async ({ url }) => ({ data: answers[url] ?? { pointsAmount: 500 } }),
        async () => {
          // A plain object passes for an Axios error because of its `isAxiosError` flag, which
          // spares the test a real request.
          throw {
            isAxiosError: true,
            response: { status: 409, data: { error: { code: 'AMOUNT_UNAVAILABLE', ...refusal } } },
          };
        },
      )(),
    );
    await screen.findByText('500 pts');
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Swipe to buy' })));
    await screen.findByText(text);
    fireEvent.click(screen.getByRole('button', { name: 'Higher amount' }));
    // Looked up at once, without waiting: the reason belongs to the former amount and has to go
    // together with it.
    expect(screen.queryByText(text)).toBeNull();
  },
);

test('a brand that sells fixed amounts only needs no range', async () => {
  // Takes both limits off the brand, so that the fixed amounts are all there is to go by.
  const { variableRedeemMinDollars: _, variableRedeemMaxDollars: __, ...fixed } = brand;
  // Listed from high to low on purpose, since the chips are expected from low to high.
  const brands = [{ ...fixed, fixedLoadAmountsDollars: [60, 30] }];
  mockContent = { loading: false };
  render(createPage(async ({ url }) => ({ data: url === '/gift-cards/brands' ? { brands } : {} }))());
  expect((await screen.findAllByRole('button', { name: /^\$/ })).map(({ textContent }) => textContent)).toEqual([
    '$30',
    '$60',
  ]);
});

test('an answer without the price is no reason to wait for it', async () => {
  mockContent = { loading: false };
  // The conversion succeeds here, but with an empty object. The screen has to treat that as a
  // price that failed to load, or the member would wait for good.
  render(createPage(async ({ url }) => ({ data: url === '/gift-cards/brands' ? { brands: [brand] } : {} }))());
  await screen.findByText('We couldn’t load the price');
  expect(screen.queryByText('Swipe to buy')).toBeNull();
});

test('a brand that sells from a cent on sells no card for nothing', async () => {
  // Neither limit is a whole dollar. The range closes inward, to $1 and $99, because rounding the
  // lower one down would offer a card for $0.
  const brands = [{ ...brand, variableRedeemMinDollars: 0.01, variableRedeemMaxDollars: 99.5 }];
  const get: Get = async ({ url }) => ({
    data: url === '/gift-cards/brands' ? { brands } : { pointsAmount: 100 },
  });
  mockContent = { loading: false };
  render(createPage(get)());
  await screen.findByText('$1 to $99');
  // An emptied field leaves no amount that is sold, so the button names that as the reason and the
  // swipe is gone.
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '' } });
  await screen.findByRole('button', { name: 'Choose another amount' });
  expect(screen.queryByText('Swipe to buy')).toBeNull();
});

test('a brand that a former list lacks isn’t called gone while the new list is read, or can’t be', async () => {
  // The first visit leaves an empty list in the store. The second one starts from that list while
  // its own request fails.
  let isDown = false;
  const page = createPage(async () => {
    if (isDown) throw new Error('offline');
    return { data: { brands: [] } };
  });
  mockContent = { loading: false };
  const { unmount } = render(page());
  await screen.findByText('We no longer sell this gift card');
  unmount();

  isDown = true;
  render(page());
  // Checked twice: here while the new list is still being read, and once more below after the
  // request has failed. Neither moment says anything about whether the brand is sold.
  expect(screen.queryByText('We no longer sell this gift card')).toBeNull();
  await screen.findByText('We couldn’t load this gift card');
  expect(screen.queryByText('We no longer sell this gift card')).toBeNull();
});
