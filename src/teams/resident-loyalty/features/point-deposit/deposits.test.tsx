import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { LoyaltyProvider, useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { useSplitForm } from './hooks';
import { PointDepositNotice } from './parts/PointDepositNotice';
import PointDepositScreen from './screens/PointDepositScreen';
import type { EscrowPointAccount } from './types';

const bucketOf = (home: string) =>
  ({
    id: `escrow_${home}`,
    residenceName: home,
    availablePoints: 900,
    usersResidentIds: [],
    transactions: [],
  }) as unknown as EscrowPointAccount;

function Split({ route }: { route: { params: { home: string } } }) {
  const { currentData } = useSplitForm(bucketOf(route.params.home));
  return `${route.params.home}: ${currentData?.recipients.map(({ name }) => name) ?? 'loading'}`;
}

test('two deposits for different homes, one over the other, each keep to their own residents', async () => {
  const get = async ({ url }: FetcherRequest) => {
    const name = url.includes('alder') ? 'Ada' : 'Noor';
    return { data: { residents: [{ id: name, name }], maskedResidentConnections: [] } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { PointDeposit: Split }, { params: { home: 'alder' } });
  await screen.findByText('alder: Ada');
  await act(async () => navigationRef.dispatch(StackActions.push('PointDeposit', { home: 'birch' })));
  await screen.findByText('birch: Noor');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  await screen.findByText('alder: Ada');
});

test('a roommate’s points go to the account that the member chose, also when they divide them another way', async () => {
  const lease = {
    residents: [
      { id: 'noor', name: 'Noor' },
      { id: 'ada', name: 'Ada' },
    ],
    maskedResidentConnections: [{ residentId: 'noor', maskedEmailByUserIdMap: { home: 'n@home', work: 'n@work' } }],
  };
  const deposit = (
    <LoyaltyProvider isAuthenticated>
      <PointDepositScreen />
    </LoyaltyProvider>
  );
  showAtHome(deposit, {
    answers: {
      '/residential/escrow/accounts': { accounts: [bucketOf('alder')] },
      '/lease/alder/resident-connections': lease,
    },
  });
  await screen.findByText('n@home');
  fireEvent.click(screen.getByText('Review deposit'));
  fireEvent.click(await screen.findByText('n@work'));
  fireEvent.click(screen.getByText('Continue'));
  fireEvent.click(screen.getByRole('radio', { name: 'Custom', hidden: true }));
  await screen.findAllByText('900 pts remaining');
  expect(screen.queryByText('n@home')).toBeNull();
});

test('a resident who lives alone isn’t asked how to divide the points', async () => {
  const deposit = (
    <LoyaltyProvider isAuthenticated>
      <PointDepositScreen />
    </LoyaltyProvider>
  );
  const lease = { residents: [{ id: 'ada', name: 'Ada' }], maskedResidentConnections: [] };
  const answers = {
    '/residential/escrow/accounts': { accounts: [bucketOf('alder')] },
    '/lease/alder/resident-connections': lease,
  };
  showAtHome(deposit, { answers });
  await screen.findByText('900 pts');
  expect(screen.queryByText('Split evenly')).toBeNull();
});

test('the Rewards tab, which stays open for days, follows what the property awards and a roommate deposits', async () => {
  const escrow = { accounts: [{ ...bucketOf('alder'), leaseId: 'alder' }] };
  showAtHome(<PointDepositNotice />, { answers: { '/residential/escrow/accounts': escrow } });
  await screen.findByText('900 points from your property');
  escrow.accounts = escrow.accounts.map((account) => ({ ...account, availablePoints: 1400 }));
  await leaveAndReturn();
  await screen.findByText('1,400 points from your property');
  escrow.accounts = [];
  await leaveAndReturn();
  await waitFor(() => expect(screen.queryByText(/from your property/)).toBeNull());
});

const Balance = () => `Balance: ${useLoyalty().availablePoints}`;

test('once a roommate has deposited the property’s points, the member’s balance has their share', async () => {
  const escrow = { accounts: [{ ...bucketOf('alder'), leaseId: 'alder' }] };
  const loyalty = { availablePoints: 100 };
  showAtHome(
    <LoyaltyProvider isAuthenticated>
      <Balance />
      <PointDepositNotice />
    </LoyaltyProvider>,
    { answers: { '/residential/escrow/accounts': escrow, '/loyalty/user': loyalty } },
  );
  await screen.findByText('Balance: 100');
  await screen.findByText('900 points from your property');
  escrow.accounts = [];
  loyalty.availablePoints = 550;
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  await waitFor(() => expect(screen.queryByText(/from your property/)).toBeNull());
  await screen.findByText('Balance: 550');
});
