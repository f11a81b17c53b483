import { useLeaseManagementData } from '@core/features/lease-management/hooks';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { UnitSelector } from './parts/UnitSelector';

const LeaseCount = () => `${useLeaseManagementData().leases.length} leases`;

function showHomes(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  // As every screen does on which it stands.
  void store.dispatch(getCurrentUnitAndDetails());
  render(
    <Provider store={store}>
      <NavigationContainer>
        <UnitSelector />
        <LeaseCount />
      </NavigationContainer>
    </Provider>,
  );
}

async function press(text: string | RegExp) {
  const target = await screen.findByText(text);
  await act(async () => fireEvent.click(target));
}

test('a home is removed once it is known what ends with it, and leaves with its lease, also if the list can’t be read again', async () => {
  let homes = ['alder', 'birch'];
  const payment = { id: 'rent', title: 'Rent autopay', unitUuid: 'birch' };
  let answerScheduled = (_: unknown) => {};
  const get = async ({ url }: { url: string }) => {
    if (url === '/payment/scheduled') {
      return new Promise((resolve) => {
        answerScheduled = resolve;
      });
    }
    if (url === '/front-end/unit-switcher') {
      if (homes.length < 2) throw new Error('down');
      return { data: { units: homes.map((uuid) => ({ uuid, address: uuid, unitName: '4B', inNetworkUnit: true })) } };
    }
    if (url.endsWith('/offers')) return { data: { leases: homes.map((leaseId) => ({ leaseId })) } };
    return { data: url === '/resident/unit' ? { uuid: 'alder', inNetwork: true } : {} };
  };
  const remove = async () => {
    homes = ['alder'];
    return { data: undefined };
  };
  showHomes({ get, delete: remove });
  await press('Remove a home');
  await press(/birch/);
  await press('Remove home');
  expect(homes).toHaveLength(2);
  expect(screen.getByText(/birch, 4B leaves your list/)).toBeTruthy();
  await act(async () => answerScheduled({ data: { payments: [payment] } }));
  await screen.findByText(/This stops if you remove it: Rent autopay/);
  await press('Remove home');
  await waitFor(() => expect(screen.getByText('1 leases')).toBeTruthy());
  expect(screen.getByText(/alder/)).toBeTruthy();
  expect(screen.queryByText(/birch/)).toBeNull();
});

test('the homes on file stay where they are when one of the member’s own is removed', async () => {
  let homes = ['alder', 'birch'];
  let lookUps = 0;
  const toUnits = (uuids: string[]) => ({ units: uuids.map((uuid) => ({ uuid, address: uuid, inNetworkUnit: true })) });
  const get = async ({ url }: { url: string }) => {
    if (url === '/units') return ++lookUps > 1 ? new Promise(() => {}) : { data: toUnits(['birch', 'cedar']) };
    if (url === '/front-end/unit-switcher') return { data: toUnits(homes) };
    return { data: url === '/resident/unit' ? { uuid: 'alder', inNetwork: true } : { payments: [] } };
  };
  const remove = async () => {
    homes = ['alder'];
    return { data: undefined };
  };
  showHomes({ get, delete: remove });
  await screen.findByText('cedar');
  await press('Remove a home');
  await press(/birch/);
  await press('Remove home');
  await waitFor(() => expect(homes).toEqual(['alder']));
  expect(screen.getByText('cedar')).toBeTruthy();
});

test.each([
  ['alder', /Your roommates’ autopay stops, too/],
  ['birch', /Your roommates’ autopay may stop, too/],
])('whoever removes %s, whose rent is split, reads what becomes of their roommates’ autopay', async (left, note) => {
  const share = { status: 'ACTIVE', percentageOfBalance: 60 };
  const answers: Record<string, unknown> = {
    '/front-end/unit-switcher': {
      units: ['alder', 'birch'].map((uuid) => ({ uuid, address: uuid, inNetworkUnit: true })),
    },
    '/resident/unit': {
      uuid: 'alder',
      inNetwork: true,
      parameters: { AUTOPAY_PERCENTAGE_SPLIT_ALLOWED_100: { value: true } },
    },
    '/payment/autopay': { ...share, id: 'current', unitUuid: 'alder' },
    '/payment/autopayments': ['alder', 'birch'].map((unitUuid) => ({ ...share, id: unitUuid, unitUuid })),
    '/payment/scheduled': { payments: [] },
  };
  showHomes({ get: async ({ url }: { url: string }) => ({ data: answers[url] ?? {} }) });
  await press('Remove a home');
  await press(new RegExp(left));
  await screen.findByText(note);
});

test.each([
  ['48 Alder Court', 1],
  ['210 Pine Street', 0],
])('whoever removes %s reads whether Credit Boost goes on for it', async (left, count) => {
  const lease = { id: 'lease', enrollmentStatus: 'ACTIVE', streetAddress: '48 Alder Ct' };
  const units = ['48 Alder Court', '210 Pine Street'].map((address) => ({
    uuid: address,
    address,
    inNetworkUnit: true,
  }));
  const answers: Record<string, unknown> = {
    '/front-end/unit-switcher': { units },
    '/resident/unit': { uuid: '210 Pine Street', lineOne: '210 Pine Street', inNetwork: true },
    '/payment/autopayments': [],
    '/payment/scheduled': { payments: [] },
    '/rent-credit-reporting/enrollments': { isEnrolled: true, records: [lease] },
  };
  showHomes({ get: async ({ url }: { url: string }) => ({ data: answers[url] ?? {} }) });
  await press('Remove a home');
  await press(new RegExp(left));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryAllByText(/Credit Boost stays on for its lease/)).toHaveLength(count);
});

test.each<[string, () => object, RegExp]>([
  [
    'are waiting',
    () => ({ accounts: [{ id: 'escrow_lease', availablePoints: 2500 }] }),
    /2,500 points from your property are waiting/,
  ],
  [
    'couldn’t be read',
    () => {
      throw { status: 500 };
    },
    /If points from your property are waiting/,
  ],
])('whoever removes a home is told to deposit its points first where they %s', async (_, readPoints, note) => {
  const answers: Record<string, () => unknown> = {
    '/front-end/unit-switcher': () => ({
      units: ['alder', 'birch'].map((uuid) => ({ uuid, address: uuid, leaseId: 'lease', inNetworkUnit: true })),
    }),
    '/resident/unit': () => ({ uuid: 'alder', inNetwork: true }),
    '/payment/scheduled': () => ({ payments: [] }),
    '/residential/escrow/accounts': readPoints,
  };
  showHomes({ get: async ({ url }: { url: string }) => ({ data: answers[url]?.() ?? {} }) });
  await press('Remove a home');
  await press(/birch/);
  await screen.findByText(note);
});
