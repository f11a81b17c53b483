import { renderScreen } from '@app/navigation/test-support';
import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import AccountDetails from '../account/screens/AccountDetails';
import CloseAccount from './screens/CloseAccount';
import ConfirmAccountClosure from './screens/ConfirmAccountClosure';
import DisableAutoPay from './screens/DisableAutoPay';
import ForfeitPoints from './screens/ForfeitPoints';

const BesideBenefits = ({ children }: { children: ReactNode }) => (
  <>
    <p>{useGetClosureSummaryQuery().data?.declinedBenefits.length} benefits</p>
    {children}
  </>
);

test('what has stopped with the account isn’t shown as still on', async () => {
  let declinedBenefits = [{ id: '1', benefit: { ctaText: '$75 flight credit', title: 'Expires Mar 3' } }];
  const get = async () => ({ data: { statusBenefits: [], declinedBenefits } });
  const post = async () => {
    declinedBenefits = [];
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(
    store,
    { ConfirmAccountClosure, HomeTabs: null, AccountClosureSubmitted: null },
    { wrapper: BesideBenefits },
  );
  await screen.findByText('1 benefits');
  fireEvent.click(screen.getByText(/I understand/));
  fireEvent.click(screen.getByText('Close my account'));
  await screen.findByText('0 benefits');
});

test('a member who went on without logging out finds that the account is being closed, not the steps again', async () => {
  const get = async () => ({ data: { statusBenefits: [], declinedBenefits: [], requestedAt: '2026-03-02T10:00:00Z' } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { AccountDetails, CloseAccount });
  fireEvent.click(await screen.findByText('Your account is being closed'));
  await screen.findByText('We got your request. We’ll email you when your account is closed.');
  expect(screen.queryByText('Review what changes')).toBeNull();
});

test.each([
  [50, true],
  [100, false],
  // With a fixed amount.
  [0, false],
])(
  'a member whose autopay pays %d percent of the rent reads whether others’ stops with it',
  async (share, isShared) => {
    const answers: Record<string, object> = {
      '/payment/autopay': { status: 'ACTIVE', percentageOfBalance: share },
      '/payment/scheduled': { payments: [{ id: 'rent', title: 'Rent autopay', isAutopay: true }] },
    };
    const home = { uuid: 'home', parameters: { AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true } } };
    const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? home });
    const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
    renderScreen(store, { DisableAutoPay, ForfeitPoints: null });
    await screen.findByText('Autopay will stop');
    expect(screen.queryByText(/Your roommates’ autopay stops, too/) !== null).toBe(isShared);
  },
);

test('a member whose Zelk Cash or credit can’t be read still learns that it goes with the account', async () => {
  const get = async ({ url }: FetcherRequest) => {
    if (/zelk-cash|credits/.test(url)) throw { isAxiosError: true, request: {} };
    return { data: { availablePoints: 500 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { ForfeitPoints });
  await screen.findByText('You’ll lose any remaining Zelk Cash and any remaining rent credit.');
});
