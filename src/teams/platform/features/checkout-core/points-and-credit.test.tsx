import { setAuthTokens } from '@core/features/auth/state';
import { useAppliedZelkCash } from '@core/features/checkout/use-applied-zelk-cash';
import { ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { appliedPointsSelector } from '@core/features/dining/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, asDollars } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { createRef } from 'react';
import { Provider, useSelector } from 'react-redux';
import { PointsAndCreditSheet } from './parts/PointsAndCreditSheet';
import { ZelkCashToggleRow } from './parts/ZelkCashToggleRow';

const sheet = createRef<SheetHandle>();
/** Of the card, for a check of $50.00, where a point is worth a cent. */
let charged: number;

function Checkout() {
  const points = useSelector(appliedPointsSelector);
  const amount = asCents(5000 - points);
  charged = amount - useAppliedZelkCash({ amount, creditCardId: 7 }).appliedCash;
  return (
    <>
      <ZelkCashToggleRow amount={amount} creditCardId={7} />
      <PointsAndCreditSheet
        ref={sheet}
        checkAmount={asDollars(50)}
        appliedPoints={points}
        creditCardId={7}
        onDone={() => sheet.current?.close()}
        onPointsValue={() => {}}
        onCredit={() => {}}
      />
    </>
  );
}

async function answer({ url, params = {} }: FetcherRequest) {
  if (url === '/loyalty/user') {
    return { data: { availablePoints: 9000, currentTierName: 'Blue', nextTierName: null } };
  }
  if (url === '/neighborhood/user/credits') {
    return { data: [{ value: 60 }, { value: 60 }, { value: 7, category: 'FITNESS' }] };
  }
  if (url.includes('cash')) return { data: { zelkCashBalanceCents: 4000, eligibleToUseAmountCents: 4000 } };
  const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
  return { data: pointAmount ? { pointsValue: pointAmount / 100 } : { pointsAmount: dollarAmount * 100 } };
}

function renderCheckout(get: typeof answer) {
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <ZelkCheckoutProvider usecase={ZelkCashUseCase.DINING}>
            <Checkout />
          </ZelkCheckoutProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

const inSheet = () => within(screen.getByTestId('points-and-credit-sheet'));
const press = (role: string, name: string) =>
  act(async () => void fireEvent.click(inSheet().getByRole(role, { name })));
const open = async () => {
  await act(async () => sheet.current?.open());
  await screen.findByText('Remaining balance');
};

test('points whose balance couldn’t be read are asked for again', async () => {
  let isDown = true;
  renderCheckout(async (request) => {
    if (isDown && request.url === '/loyalty/user') throw new Error('Not available');
    return answer(request);
  });
  await open();
  await inSheet().findByText('We couldn’t check your points.');
  isDown = false;
  await press('button', 'Try again');
  await inSheet().findByText('9,000 points available');
});

test('a look at "Points and credit" changes nothing before "Apply", and shows what is applied', async () => {
  renderCheckout(answer);
  const type = (text: string) =>
    act(async () => void fireEvent.change(inSheet().getByLabelText('Points to use'), { target: { value: text } }));
  const close = async () => {
    await press('button', 'Close');
    await waitFor(() => expect(screen.queryByTestId('points-and-credit-sheet')).toBeNull());
  };

  await screen.findByText('$40.00 available');
  fireEvent.click(screen.getByRole('switch', { name: 'Use Zelk Cash' }));
  expect(charged).toBe(1000);

  await open();
  // A gym's credit doesn't pay for dinner.
  const credits = () => inSheet().getAllByRole('checkbox', { name: '$60.00 dining credit' });
  expect(inSheet().getAllByRole('checkbox')).toEqual(credits());
  await press('switch', 'Pay with points');
  await press('button', 'Enter points');
  // Otherwise a screen reader would say nothing of the field that has taken the button's place.
  screen.getByRole('dialog', { name: 'Points to use' });
  await type('2000');
  await press('button', 'Back');
  await waitFor(() => inSheet().getByText('$0.00'));
  await act(async () => void fireEvent.click(credits()[1] as HTMLElement));
  expect(credits().map((credit) => credit.getAttribute('aria-checked'))).toEqual(['false', 'true']);
  inSheet().getByText('Your points and credit cover it all');
  await press('switch', 'Zelk Cash');
  await close();
  expect(charged).toBe(1000);

  await open();
  await press('switch', 'Pay with points');
  await press('button', 'Enter points');
  await type('2000');
  await press('button', 'Apply');
  await waitFor(() => expect(charged).toBe(0));
  await open();
  await press('button', 'Enter points');
  expect(inSheet().getByLabelText('Points to use')).toHaveProperty('value', '2,000');
  await press('button', 'Back');
  await press('switch', 'Zelk Cash');
  await press('button', 'Apply');
  await waitFor(() => expect(charged).toBe(3000));
});

test('Zelk Cash turned on beside points that pay it all pays once they don’t', async () => {
  renderCheckout(answer);
  await open();
  await press('switch', 'Zelk Cash');
  await press('switch', 'Pay with points');
  await press('button', 'Enter points');
  const points = inSheet().getByLabelText('Points to use');
  await act(async () => void fireEvent.change(points, { target: { value: '5000' } }));
  await inSheet().findByText('$50.00 off');
  await press('button', 'Apply');
  await waitFor(() => expect(screen.queryByTestId('points-and-credit-sheet')).toBeNull());
  expect(charged).toBe(0);
  await open();
  await press('switch', 'Pay with points');
  await press('button', 'Apply');
  await waitFor(() => expect(charged).toBe(1000));
});
