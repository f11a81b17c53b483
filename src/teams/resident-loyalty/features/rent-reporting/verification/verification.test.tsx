import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { setCurrentEnrollmentId } from '@core/features/rent-reporting/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import RentReportingPaymentVerificationFlowScreen from '../screens/RentReportingPaymentVerificationFlowScreen';

const Stack = createNativeStackNavigator();
const FLOW = 'RentReportingPaymentVerificationFlow';
const message = (type: string, title: string, action: object) => ({ type, title, content: '', actions: [action] });
const steps = {
  paymentVerification: message('info', 'Verify', { kind: 'next', stepId: 'free', label: 'It was free' }),
  free: message('info', 'Free', { kind: 'amend', amendment: 'FREE_MONTH_OF_RENT', stepId: 'thanks', label: 'Confirm' }),
  thanks: message('confirmation', 'Thanks', { kind: 'close', label: 'Done' }),
};

test('a link verifies the lease that needs it and ends on the overview', async () => {
  const former = { id: 'former', streetAddress: '210 Pine Street', enrollmentStatus: 'COMPLETED' };
  const current = { id: 'current', streetAddress: '48 Alder Court', enrollmentStatus: 'PAYMENT_VERIFICATION_REQUIRED' };
  const enrollments = { isEnrolled: true, records: [current, former] };
  const post = jest.fn(async () => {
    current.enrollmentStatus = 'ACTIVE';
    return { data: {} };
  });
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/enrollments')) return { data: JSON.parse(JSON.stringify(enrollments)) };
    return { data: url.endsWith('/flow') ? { steps } : { history: [] } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  await store.dispatch(getRentReportingRecords());
  // The member has looked at the former lease since.
  store.dispatch(setCurrentEnrollmentId('former'));
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef} initialState={{ routes: [{ name: 'HomeTabs' }, { name: FLOW }] }}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
          <Stack.Screen name="RentReportingView">{() => null}</Stack.Screen>
          <Stack.Screen name={FLOW} component={RentReportingPaymentVerificationFlowScreen as never} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  for (const label of ['It was free', 'Confirm', 'Done']) {
    const button = await screen.findByRole('button', { name: label });
    await act(async () => fireEvent.click(button));
  }
  expect(post.mock.calls).toMatchObject([[{ body: { legacyRentCreditReportId: 'current' } }]]);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'RentReportingView']);
});
