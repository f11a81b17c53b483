import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { StackActions } from '@react-navigation/native';
import { act, screen } from '@testing-library/react';
import { useSplitForm } from './hooks';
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
