import type { AmenityReservation } from '@core/features/amenities/types';
import type { ChecklistItem } from '@core/features/move-in-checklist/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { BookingTask } from './BookingTask';
import MoveInChecklistScreen from './MoveInChecklistScreen';
import { PaymentItemContent } from './PaymentItemContent';

const Stack = createNativeStackNavigator();
const alder = { uuid: 'unit', inNetwork: true, propertyUuid: 'alder', residentUuid: 'ada', leaseId: 'lease' };

interface World {
  home?: Partial<ResidentUnit>;
  answers?: Record<string, unknown>;
}

function show(content: ReactNode, { home, answers = {} }: World) {
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ ...alder, ...home }, 'home', undefined));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="MoveInChecklist">{() => content}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
}

test('a resident without a lease on record has no tasks, and waits for none', async () => {
  show(<MoveInChecklistScreen route={{} as never} />, { home: { leaseId: undefined } });
  expect(await screen.findByText('No move-in tasks')).toBeTruthy();
});

test('move-in charges can’t be paid where the property takes no payments', async () => {
  const item = { id: 'charges', type: 'PAYMENT', completionTime: null } as ChecklistItem;
  show(<PaymentItemContent item={item} onLeave={() => {}} />, { home: { propertyStatus: 'OFFBOARDED' } });
  expect(await screen.findByText(/isn’t accepting payments/)).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Pay now' }).getAttribute('aria-disabled')).toBe('true');
});

test.each([
  ['APPROVED', 1, 'Reschedule'],
  ['REJECTED', 1, 'Choose a time'],
  ['APPROVED', -1, 'Choose a time'],
])('a reservation that is %s and ends in %i days is followed by "%s"', async (status, days, label) => {
  const endsAt = new Date(Date.now() + days * 86_400_000).toISOString();
  const experience = { id: 'elevator', title: 'Freight elevator', availabilities: [] };
  const booking = { id: 'first', status, startsAt: endsAt, endsAt, experience } as unknown as AmenityReservation;
  const item = { id: 'elevator', type: 'EXPERIENCE_BOOKING', bookingId: 'first' } as unknown as ChecklistItem;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'elevator' };
  show(<BookingTask item={item} task={task} onLeave={() => {}} />, {
    answers: {
      '/leases/lease/move-in-amenities': [{ id: 'elevator', name: 'Freight elevator' }],
      '/property/alder/amenity-bookings': [booking],
    },
  });
  await screen.findByText(status === 'REJECTED' ? 'Declined' : 'Approved');
  expect(screen.getByText(label)).toBeTruthy();
});
