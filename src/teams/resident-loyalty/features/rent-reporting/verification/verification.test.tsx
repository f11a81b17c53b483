import { renderScreen } from '@app/navigation/test-support';
import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { selectCurrentEnrollmentId, setCurrentEnrollmentId } from '@core/features/rent-reporting/state';
import { createAppStore } from '@core/features/store/create-store';
import { getStore, setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';
import CreditBoostModalScreen from '../../credit-score/screens/CreditBoostModalScreen';
import { WithEnrollment } from '../parts/WithEnrollment';
import RentReportingPaymentVerificationFlowScreen from '../screens/RentReportingPaymentVerificationFlowScreen';
import RentReportingViewScreen from '../screens/RentReportingViewScreen';
import { LongTermConcession } from './amendments';

const FLOW = 'RentReportingPaymentVerificationFlow';
const message = (type: string, title: string, action: object) => ({ type, title, content: '', actions: [action] });
const steps = {
  paymentVerification: message('info', 'Verify', { kind: 'next', stepId: 'free', label: 'It was free' }),
  free: message('info', 'Free', { kind: 'amend', amendment: 'FREE_MONTH_OF_RENT', stepId: 'thanks', label: 'Confirm' }),
  thanks: message('confirmation', 'Thanks', { kind: 'close', label: 'Done' }),
  chooseAccount: { type: 'client_only', component: 'ChooseBankAccount' },
};
const bankAccount = { id: 31, name: 'Everyday Checking', achAccount: '4821', verificationStatus: 'VERIFIED' };

const lease = (id: string, enrollmentStatus = 'PAYMENT_VERIFICATION_REQUIRED') => ({
  id,
  streetAddress: `48 ${id} Street`,
  enrollmentStatus,
});

const Details = () => (
  <WithEnrollment>{({ streetAddress }) => <Text>{`Details of ${streetAddress}`}</Text>}</WithEnrollment>
);

/** Opens a link to the verification. Each accepted answer settles its lease. */
async function openLink(records: ReturnType<typeof lease>[], currentId: string, over = 'HomeTabs') {
  const verified: string[] = [];
  const post = async ({ body }: { body: { legacyRentCreditReportId: string } }) => {
    verified.push(body.legacyRentCreditReportId);
    for (const record of records) if (verified.includes(record.id)) record.enrollmentStatus = 'ACTIVE';
    return { data: {} };
  };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/enrollments'))
      return { data: { isEnrolled: true, records: records.map((record) => ({ ...record })) } };
    if (url.includes('wallet'))
      return { data: { creditCards: [], bankAccounts: [bankAccount], preFetchedCreditCards: [] } };
    return { data: url.endsWith('/flow') ? { steps } : { history: [] } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  await store.dispatch(getRentReportingRecords());
  store.dispatch(setCurrentEnrollmentId(currentId));
  renderScreen(
    store,
    {
      HomeTabs: null,
      RentReportingView: RentReportingViewScreen,
      RentReportingDetails: Details,
      CreditBoostModal: CreditBoostModalScreen,
      [FLOW]: RentReportingPaymentVerificationFlowScreen,
    },
    { routes: [{ name: over }, { name: FLOW }], wrapper: WalletProvider },
  );
  return verified;
}

async function press(...labels: string[]) {
  for (const label of labels) {
    const button = await screen.findByRole('button', { name: label });
    await act(async () => fireEvent.click(button));
  }
}

test('a link verifies the lease that needs it and ends on the overview', async () => {
  // The member has looked at the former lease since.
  const verified = await openLink([lease('current'), lease('former', 'COMPLETED')], 'former');
  await press('It was free', 'Confirm', 'Done');
  expect(verified).toEqual(['current']);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'RentReportingView']);
});

test('whoever comes back from one lease verifies the next', async () => {
  const verified = await openLink([lease('one'), lease('two')], 'two');
  await press('It was free', 'Confirm');
  await screen.findByText('Thanks');
  await act(async () => navigationRef.dispatch(StackActions.pop(2)));
  await press('It was free', 'Confirm');
  expect(verified).toEqual(['two', 'one']);
});

test('a double tap on a bank account opens its payments once', async () => {
  await openLink([lease('current')], 'current');
  await screen.findByText('Verify');
  await act(async () => navigationRef.dispatch(StackActions.replace(FLOW, { stepId: 'chooseAccount' })));
  const account = await screen.findByText('Everyday Checking');
  fireEvent.click(account);
  fireEvent.click(account);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', FLOW, FLOW]);
});

test('the details beneath stay those of their lease', async () => {
  await openLink([lease('current'), lease('former', 'COMPLETED')], 'former', 'RentReportingDetails');
  await screen.findByText('Verify');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  await screen.findByText('Details of 48 former Street');
});

test('the overview keeps the lease that was enrolled or chosen from it', async () => {
  await openLink([lease('former', 'COMPLETED'), lease('current')], 'former', 'RentReportingView');
  await screen.findByText('Verify');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(selectCurrentEnrollmentId(getStore().getState())).toBe('current');
});

test('the credit boost follows the lease that was enrolled or chosen over it', async () => {
  await openLink([lease('former', 'COMPLETED'), lease('current')], 'former', 'CreditBoostModal');
  await screen.findByText('Verify');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  await screen.findByText(/48 current Street/);
});

const Rent = () => <LongTermConcession record={{ ...lease('1'), monthlyRent: 2000 } as never} />;

test('a new rent is called too high until it is lower', async () => {
  const get = async () => ({ data: {} });
  renderScreen(createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra), { Rent });
  const type = (value: string) => fireEvent.change(screen.getByLabelText(/New monthly rent/), { target: { value } });
  type('2100');
  await act(async () => fireEvent.click(screen.getByText('Update rent')));
  expect(screen.getByText(/lower than your current rent/)).toBeTruthy();
  type('1900');
  expect(screen.queryByText(/lower than your current rent/)).toBeNull();
});
