import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { BenefitsExplorerInner } from './BenefitsExplorerInner';

jest.mock('@app/teams/member-rewards/features/placements/PlxPlacementRenderer', () => ({
  PlxPlacementRenderer: jest.fn(),
}));

let reportOffers: (offerCount: number) => void;

/** Reports no offers at first, as where the member's home has no partners around it. */
jest.mocked(PlxPlacementRenderer).mockImplementation(function Placement({ item, offers, onPLXStateChange }) {
  useEffect(() => {
    if (offers) return;
    reportOffers = (offerCount) => onPLXStateChange?.(item.id, { isLoading: false, offerCount });
    reportOffers(0);
    return () => {
      reportOffers = () => {};
    };
  }, []);
  return <p>{[item.heading, 'description' in item && item.description].join(': ')}</p>;
});

async function show(campaigns: object[]) {
  const value = { options: [{ key: 'home', displayName: 'Home' }] };
  const compositeFilters = [{ key: 'benefitCategoryFilters', value }];
  const placements = [{ id: 'p', name: 'category_home', compositeFilters }];
  const answer = { campaigns, categories: [], placements };
  const get = async () => ({ data: answer });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  render(
    <Provider store={store}>
      <BenefitsExplorerInner />
    </Provider>,
  );
  await act(async () => {});
}

const EMPTY = 'No benefits here yet';

test('the explorer says that there are no benefits only while it shows none', async () => {
  await show([]);
  await screen.findByText(EMPTY);
  act(() => reportOffers(1));
  expect(screen.queryByText(EMPTY)).toBeNull();
});

test('the benefits of the promotion day are benefits too', async () => {
  await show([{ title: 'Free coffee', category: 'DINING', offers: [] }]);
  await screen.findByText(/^Benefits on/);
  expect(screen.queryByText(EMPTY)).toBeNull();
});

test('the last hour of the promotion day isn’t counted as none', async () => {
  jest.useFakeTimers({ now: new Date(2031, 0, 1, 23, 30), advanceTimers: true });
  await show([{ title: 'Free coffee', category: 'DINING', offers: [] }]);
  await screen.findByText('Benefits on Jan 1: Ends in less than an hour');
  jest.useRealTimers();
});

test('a screen reader says how many benefits a category has', async () => {
  await show([]);
  act(() => reportOffers(4));
  fireEvent.click(screen.getByText('Home'));
  expect((await screen.findByText('4 results')).closest('[aria-live=polite]')).toBeTruthy();
});
