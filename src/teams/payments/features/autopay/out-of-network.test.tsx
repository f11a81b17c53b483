import { TextDecoder } from 'node:util';
import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import useAutopay from '@app/shared/home/use-autopay';
import { getZelkUser } from '@core/features/auth/actions';
import { schedulingToday } from '@core/features/autopay/schedule';
import { loadAutopay } from '@core/features/autopay/state';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useLoad } from '@core/features/store/use-load';
import { getAllUnits } from '@core/features/unit-connection/actions';
import type { WalletAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { formatDate } from '@core/services/time/date-pattern';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { CheckPaymentBlock } from '../bill-pay/parts/kind-blocks';
import BillPayOptionScreen from '../bill-pay/screens/BillPayOptionScreen';
import CheckAutoPayScreen from '../bill-pay-check/screens/CheckAutoPayScreen';
import LenderAutopaySettings from '../bill-pay-lender/screens/MortgageAutopaySettingsScreen';
import LenderAutopaySetup from '../bill-pay-lender/screens/MortgageAutopaySetupScreen';
import { PaymentBlock } from '../payment-block/PaymentBlock';
import { PaymentSettingsOon } from '../payment-block/PaymentSettingsOon';
import {
  AutopaySettingRow,
  CheckAutoPaySettingRow,
  OONMortgageAutoPaySettingRow,
  PayDiffBillSettingRow,
} from '../payment-block/setting-rows';
import { PaymentSettingsInn } from '../rent-home/parts/PaymentSettingsInn';
import { CheckAutoPaySettingBlock } from './parts/check-autopay';
import AutopayListScreen from './screens/AutopayListScreen';
import AutopaySettings from './screens/AutopaySettings';
import AutopaySetup from './screens/AutopaySetup';

Object.assign(globalThis, { TextDecoder });

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  ...jest.requireActual('@core/services/navigation/use-zelk-navigation'),
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo, navigation: { getState() {} } }),
}));

const BY_CHECK = {
  uuid: 'unit',
  propertyManagerPaymentMethod: 'PHYSICAL_CHECK',
  landlord: { name: 'Mill Street LLC', checkMailType: 'FEDEX_TWO_DAY' },
} as ResidentUnit;

async function show(children: ReactNode, home: ResidentUnit, answer: object, creditCards: object[] = []) {
  const wallet = { creditCards, bankAccounts: [], preFetchedCreditCards: [] };
  const get = jest.fn(async ({ url }: FetcherRequest) => {
    if (url === '/payment/autopayments') return { data: [] };
    if (url === '/payment/scheduled') return { data: { payments: [] } };
    return { data: /autopay|settings|rpps/.test(url) ? answer : wallet };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  renderScreen(store, { Screen: children }, { wrapper: WalletProvider });
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  return { store, get };
}

test.each([
  [undefined, 'FedEx 2-day', true],
  ['USPS_FIRST_CLASS', 'USPS First-Class', false],
])('a check autopay with the mail type %s is sent by %s', async (checkMailType, sentBy, isExpress) => {
  const { store } = await show(<CheckAutoPaySettingBlock />, BY_CHECK, { status: 'ACTIVE', checkMailType });
  await act(() => store.dispatch(loadAutopay()));
  screen.getByText('Mill Street LLC');
  screen.getByText(sentBy);
  expect(screen.queryByText('A FedEx fee applies to each check') !== null).toBe(isExpress);
  expect(screen.queryByRole('button', { name: 'About USPS delivery' }) !== null).toBe(!isExpress);
});

test.each<[RegExp, unknown[], ReactNode]>([
  [/^Autopay for check\s*Off/, ['CheckAutoPay'], <CheckAutoPaySettingRow key="check" />],
  [/different bill/, ['BillPayRentOption'], <PayDiffBillSettingRow key="rent" variant="oon-rent" />],
  [
    /different bill/,
    ['BillPayOption', { showMortgageOnly: true }],
    <PayDiffBillSettingRow key="loan" variant="oon-mortgage" />,
  ],
])('the row %s opens %j', async (name, destination, row) => {
  const { store } = await show(row, BY_CHECK, { status: 'INACTIVE' });
  await act(() => store.dispatch(loadAutopay()));
  fireEvent.click(await screen.findByRole('button', { name }));
  expect(mockNavigateTo).toHaveBeenLastCalledWith(...destination);
});

test('an owner who pays association dues by check can add the mortgage as a different bill', async () => {
  await show(<PaymentSettingsOon />, BY_CHECK, { unitType: 'RENT', paymentMethods: ['CHECK'] });
  fireEvent.click(screen.getByRole('button', { name: 'Pay for a different bill' }));
  expect(mockNavigateTo).toHaveBeenLastCalledWith('BillPayOption', { showMortgageOnly: false });
});

test.each([
  ['without autopay leads to that of a former home', undefined, 1],
  ['with autopay has its own page, which leads there', <CheckAutoPaySettingRow key="check" />, 0],
])('a way to pay %s', async (_, row, count) => {
  const former = { id: 'former', title: 'Rent autopay', unitUuid: 'former' };
  const answers = { '/payment/autopay': { status: 'INACTIVE' }, '/payment/scheduled': { payments: [former] } };
  showPayment(createPaymentStore({ home: { uuid: 'unit' }, answers }), () => (
    <PaymentSettingsOon>{row}</PaymentSettingsOon>
  ));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryAllByRole('button', { name: 'Autopay for other homes' })).toHaveLength(count);
});

test('whoever has moved reads that autopay is off for this home, not that the former home’s is on', async () => {
  // It waits for a roommate, and so has no date.
  const former = { id: 'former', title: 'Rent autopay', unitUuid: 'former', isAutopay: true };
  const answers = { '/payment/autopay': { status: 'INACTIVE' }, '/payment/scheduled': { payments: [former] } };
  const store = createPaymentStore({ home: { uuid: 'unit' }, answers });
  showPayment(store, () => <AutopaySettingRow />);
  await act(() => store.dispatch(loadAutopay()));
  await screen.findByRole('button', { name: /^Autopay\s*Off for this home$/ });
});

test('an autopay that goes on although the property has left the network can be turned off', async () => {
  const answers = { '/payment/autopay': { id: 'old', status: 'ACTIVE', payInFull: true }, '/payment/scheduled': {} };
  const home = { uuid: 'unit', inNetwork: false };
  showPayment(createPaymentStore({ home, answers: { ...answers, '/resident/unit': home } }), () => (
    <>
      <PaymentSettingsOon />
      <AutopaySettings />
    </>
  ));
  await screen.findByRole('button', { name: /^Autopay\s*On/ });
  await screen.findByRole('button', { name: 'Turn off autopay' });
  expect(screen.queryByRole('button', { name: 'Change autopay' })).toBeNull();
});

test('the way to a former home’s autopay goes when that home is removed', async () => {
  const answers: Record<string, unknown> = {
    '/front-end/unit-switcher': { units: [{ uuid: 'unit' }, { uuid: 'former' }] },
    '/payment/scheduled': { payments: [{ id: 'former', title: 'Rent autopay', unitUuid: 'former' }] },
  };
  const store = createPaymentStore({ home: { uuid: 'unit' }, answers });
  await act(() => store.dispatch(getAllUnits()));
  showPayment(store, () => <PaymentSettingsOon />);
  await screen.findByText('Autopay for other homes');
  answers['/front-end/unit-switcher'] = { units: [{ uuid: 'unit' }] };
  answers['/payment/scheduled'] = { payments: [] };
  await act(() => store.dispatch(getAllUnits()));
  await waitFor(() => expect(screen.queryByText('Autopay for other homes')).toBeNull());
});

test.each([
  ['rent', 'RENT', ['VACCOUNT'], 'BillPayRentOption'],
  ['mortgage', 'MORTGAGE', ['VACCOUNT'], 'BillPayMortgageOption'],
  ['dues, beside a connected loan', 'MORTGAGE', ['VACCOUNT', 'RPPS'], 'BillPayRentOption'],
])('“Pay another way” than by account numbers is about the %s', async (_, unitType, paymentMethods, destination) => {
  const home = { uuid: 'unit', inNetwork: false } as ResidentUnit;
  await show(<PaymentBlock kind="VACCOUNT" />, home, { unitType, paymentMethods });
  fireEvent.click(screen.getByRole('button', { name: 'Pay another way' }));
  expect(mockNavigateTo).toHaveBeenLastCalledWith(destination);
});

test.each<[string, ResidentUnit, string]>([
  ['outside the network', {}, 'What would you like to pay?'],
  ['in the network', { inNetwork: true }, 'Not available for this home'],
  [
    'with a mortgage at the servicer, whose page would show no other bill',
    { isMortgage: true },
    'Not available for this home',
  ],
])('a link to bill pay at a home %s', async (_, fields, text) => {
  const home = { uuid: 'unit', inNetwork: false, ...fields };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home } });
  showPayment(store, BillPayOptionScreen as ComponentType);
  await screen.findByText(text);
});

const Kind = ({ card }: { card: WalletAccount }) => <p>{useIsTierCard(card).isTierCard ? 'tier' : 'other'}</p>;

test.each([
  ['cardless', 'HOUSING_ONLY', 'tier'],
  ['cardless', 'EVERYDAY', 'other'],
  ['thirdparty', 'HOUSING_ONLY', 'other'],
])('a %s card that earns on %s', async (issuer, value, kind) => {
  const card = { id: 1, uuid: 'card', issuer, cardNumber: 'token', cardNumberLastFour: '0087' } as WalletAccount;
  const { get } = await show(<Kind card={card} />, {}, [{ key: 'rewards.earn_option', value }]);
  await screen.findByText(kind);
  expect(get.mock.calls.some(([{ url }]) => url.endsWith('/settings'))).toBe(issuer === 'cardless');
});

const COULD_NOT_TELL = 'We couldn’t tell whether your home offers autopay';

test.each<[string, ResidentUnit, string]>([
  ['whose settings are missing', { inNetwork: true }, COULD_NOT_TELL],
  ['whose settings don’t name autopay', { parameters: {} }, COULD_NOT_TELL],
  [
    'that doesn’t offer autopay',
    { parameters: { AUTOPAY_ALLOW_AUTOPAYMENTS: { value: false } } },
    'Autopay isn’t offered for your home.',
  ],
  ['that is paid by check', { ...BY_CHECK, inNetwork: false }, 'Set up autopay'],
  ['with a mortgage', { inNetwork: false, isMortgage: true }, 'Go to the Rent tab'],
])('the set-up for a home %s', async (_, home, text) => {
  await show(<AutopaySetup />, { uuid: 'unit', ...home }, { status: 'INACTIVE' });
  await screen.findByText(text);
});

test.each<[string, ResidentUnit, string, string]>([
  ['paid by check', BY_CHECK, 'Set up autopay', 'CheckAutoPay'],
  ['paid in another way', {}, 'Go to Rent', 'RentHome'],
  ['with a mortgage', { inNetwork: true, isMortgage: true }, 'Go to Rent', 'RentHome'],
  ['in the network', { inNetwork: true }, 'Set up autopay', 'AutopaySetup'],
])('the settings and the list lead to the autopay of a home %s', async (_, home, button, destination) => {
  for (const Screen of [AutopaySettings, AutopayListScreen]) {
    mockNavigateTo.mockClear();
    await show(<Screen />, { uuid: 'unit', inNetwork: false, ...home }, { status: 'INACTIVE' });
    fireEvent.click(await screen.findByRole('button', { name: button }));
    expect(mockNavigateTo).toHaveBeenLastCalledWith(destination);
    cleanup();
  }
});

const LANDLORD = { ...BY_CHECK.landlord, address: { lineOne: '1 Mill Street' } } as ResidentUnit['landlord'];

test.each<[string, string, ReactNode]>([
  ['a lender’s row', 'Needs a payment method', <OONMortgageAutoPaySettingRow key="row" loanId="loan" />],
  [
    'the lender’s settings page',
    'Choose a new payment method so autopay can run.',
    <LenderAutopaySettings key="settings" route={{ params: { loanId: 'loan' } } as never} />,
  ],
  ['the check’s settings page', 'Autopay’s card is no longer in your wallet.', <CheckAutoPayScreen key="check" />],
])('after autopay’s card has left the wallet, %s says “%s”', async (_, text, children) => {
  const autopay = {
    status: 'ACTIVE',
    autopaymentMethod: 'ZELK_CARD',
    zelkCardId: '7',
    config: { paymentMethodId: 'card' },
  };
  await show(children, { ...BY_CHECK, inNetwork: false, landlord: LANDLORD }, autopay);
  expect(await screen.findByText(text, { exact: false })).toBeTruthy();
});

test('an autopay whose card was disabled asks for another one', async () => {
  const card = {
    id: 7,
    uuid: 'card',
    issuer: 'thirdparty',
    brand: 'VISA',
    cardNumber: 'token',
    cardNumberLastFour: '1881',
  };
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'THIRD_PARTY_CARD', thirdPartyCreditCardId: '7' };
  const disabled = { ...card, thirdPartyCardType: 'DISABLED' };
  await show(<AutopaySettings />, { uuid: 'unit', inNetwork: true }, autopay, [disabled]);
  await screen.findByText('Choose a new payment method so autopay can run.');
  screen.getByText('••••1881', { exact: false });
});

test('the list leads to another method for the home on screen, and says where to choose one for any other', async () => {
  const lastPaymentDate = formatDate(schedulingToday(), 'YYYY-MM-DD');
  const autopay = { id: 'own', unitUuid: 'unit', status: 'ACTIVE', thirdPartyCreditCardId: '7', lastPaymentDate };
  const property = { id: 'alder', name: 'Alder Court' };
  const answers = {
    '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
    '/payment/autopay': autopay,
    '/payment/autopayments': [
      { ...autopay, property },
      { ...autopay, property, id: 'other', unitUuid: 'other' },
    ],
    '/front-end/unit-switcher': {
      units: [
        { uuid: 'unit', unitName: '5B' },
        { uuid: 'other', unitName: '2C' },
      ],
    },
  };
  const home = { uuid: 'unit', inNetwork: true, propertyName: 'Alder Court' };
  showPayment(createPaymentStore({ home, answers }), AutopayListScreen);
  await screen.findByText('Alder Court, 5B');
  await screen.findByText('Alder Court, 2C');
  fireEvent.click(await screen.findByRole('button', { name: 'Choose a payment method' }));
  expect(mockNavigateTo).toHaveBeenLastCalledWith('AutopaySetup');
  screen.getByText(/switch to this home first/);

  fireEvent.click(screen.getAllByRole('button', { name: 'Turn off' })[0] as HTMLElement);
  await screen.findByText(/Today’s payment was already sent/);
});

test('the list names what else is paid for other homes, and where to change it', async () => {
  const lender = { id: 'lender', title: 'Mortgage autopay', payee: 'Keystone', unitUuid: 'cabin' };
  const own = { id: 'numbers', title: 'Payments from your Zelk account numbers', unitUuid: 'unit' };
  const rent = { id: 'former', title: 'Rent autopay', unitUuid: 'former' };
  const once = { ...lender, id: 'once', title: 'Mortgage payment', date: '2087-01-20' };
  const answers = {
    '/payment/autopay': { status: 'INACTIVE' },
    '/payment/autopayments': [{ id: 'former', unitUuid: 'former', status: 'ACTIVE', payInFull: true }],
    '/payment/scheduled': { payments: [lender, own, rent, once] },
    '/front-end/unit-switcher': { units: [{ uuid: 'cabin', address: '9 Birch Hollow Road' }] },
  };
  showPayment(createPaymentStore({ home: { uuid: 'unit' }, answers }), AutopayListScreen);
  await screen.findByText('Mortgage autopay to Keystone');
  await screen.findByText('To change it, switch to 9 Birch Hollow Road');
  expect(screen.queryByText(/^(Rent autopay|Payments from|Mortgage payment)/)).toBeNull();
});

test('the list knows the current home’s autopay also where the service leaves out whose it is', async () => {
  const autopay = { id: 'own', status: 'ACTIVE', thirdPartyCreditCardId: '7' };
  const wallet = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };
  const answers = { '/wallet': wallet, '/payment/autopay': autopay, '/payment/autopayments': [autopay] };
  const home = { uuid: 'unit', inNetwork: true, propertyName: 'Alder Court' };
  showPayment(createPaymentStore({ home, answers }), AutopayListScreen);
  await screen.findByText('Alder Court');
  await screen.findByRole('button', { name: 'Choose a payment method' });
});

test('the list names a former home whose property the service leaves out', async () => {
  const answers = {
    '/payment/autopay': { status: 'INACTIVE' },
    '/payment/autopayments': [{ id: 'former', unitUuid: 'former', status: 'ACTIVE', amount: 1650 }],
    '/front-end/unit-switcher': { units: [{ uuid: 'former', address: '163 Mill Street', unitName: '3R' }] },
  };
  showPayment(createPaymentStore({ home: { uuid: 'unit' }, answers }), AutopayListScreen);
  await screen.findByText('163 Mill Street, 3R');
});

test('the list says that autopay can’t pay a property that has left the app, but not so of another home', async () => {
  const autopay = { id: 'own', unitUuid: 'unit', status: 'ACTIVE', payInFull: true };
  const answers = {
    '/payment/autopay': autopay,
    '/payment/autopayments': [autopay, { ...autopay, id: 'other', unitUuid: 'other' }],
  };
  const home = { uuid: 'unit', inNetwork: true, propertyStatus: 'OFFBOARDED' };
  showPayment(createPaymentStore({ home, answers }), AutopayListScreen);
  expect(await screen.findAllByText('Autopay can’t pay while payments are paused.')).toHaveLength(1);
  expect(screen.getAllByRole('button', { name: 'Turn off' })).toHaveLength(2);
});

test('the page of an autopay that can’t pay now doesn’t announce a payment', async () => {
  const home = { uuid: 'unit', inNetwork: true, propertyStatus: 'OFFBOARDED' };
  showPayment(createPaymentStore({ home, answers: { '/payment/autopay': { status: 'ACTIVE' } } }), AutopaySettings);
  await screen.findByText('Autopay can’t pay while payments are paused.');
  screen.getByText(/^Planned for/);
});

test.each([
  ['another home has a mortgage', { isMortgage: true }, 'RENT', true],
  ['the current home has a lender outside the network', {}, 'MORTGAGE', true],
  ['all homes are rented', {}, 'RENT', false],
])('the list of autopays tells where a mortgage’s is, if %s', async (_, other, unitType, isSaid) => {
  const autopay = { id: 'own', unitUuid: 'unit', status: 'ACTIVE', payInFull: true };
  const units = [
    { uuid: 'unit', unitName: '5B' },
    { uuid: 'house', ...other },
  ];
  const answers = {
    '/payment/autopay': autopay,
    '/payment/autopayments': [autopay],
    '/front-end/unit-switcher': { units },
    '/unit/unit/checkout-settings': { unitType, paymentMethods: ['CHECK'] },
  };
  const home = { uuid: 'unit', inNetwork: false, propertyName: 'Alder Court' };
  showPayment(createPaymentStore({ home, answers }), AutopayListScreen);
  await screen.findByText('Alder Court, 5B');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText(/^Looking for your mortgage/) !== null).toBe(isSaid);
});

function RentSettings() {
  useLoad(true, useAutopay().getAutopayConfiguration);
  return <PaymentSettingsInn />;
}

test.each<[string, ComponentType, Partial<ResidentUnit>, string?]>([
  ['row', RentSettings, { inNetwork: true }, 'Zelk Card is frozen'],
  ['row for a lender', () => <OONMortgageAutoPaySettingRow loanId="loan" />, {}, 'Zelk Card is frozen'],
  ['settings', AutopaySettings, { inNetwork: true }],
  ['list', AutopayListScreen, { inNetwork: true }],
  ['check’s page', CheckAutoPayScreen, { ...BY_CHECK, inNetwork: false, landlord: LANDLORD }],
  [
    'lender’s settings',
    () => <LenderAutopaySettings route={{ params: { loanId: 'loan' } } as never} />,
    { inNetwork: false },
  ],
  [
    'check’s form',
    CheckAutoPayScreen,
    { ...BY_CHECK, inNetwork: false, landlord: LANDLORD },
    'Can’t pay while it’s frozen',
  ],
])(
  'while the Zelk Card is frozen, the autopay’s %s says that it can’t pay',
  async (_, Page, home, text = 'Autopay can’t pay while your Zelk Card is frozen.') => {
    const card = {
      id: 7,
      uuid: 'card',
      issuer: 'cardless',
      isZelkCard: true,
      brand: 'MASTERCARD',
      cardNumber: 'token',
    };
    const autopay = { id: 'own', status: 'ACTIVE', autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7' };
    const answers = {
      '/wallet': {
        creditCards: [{ ...card, cardNumberLastFour: '0087' }],
        bankAccounts: [],
        preFetchedCreditCards: [],
      },
      '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus: 'FROZEN' },
      '/payment/autopay': autopay,
      '/payment/autopayments': [autopay],
      '/rpps/loans/loan/autopay': { config: { paymentMethodId: 'card' } },
    };
    showPayment(createPaymentStore({ home: { uuid: 'unit', ...home }, answers }), Page);
    await screen.findByText(text);
  },
);

test.each<[string, ReactNode]>([
  ['check', <CheckPaymentBlock key="check" />],
  ['lender', <OONMortgageAutoPaySettingRow key="lender" loanId="loan" />],
])('a %s’s autopay that was turned off on another device reads so once the Rent tab is refreshed', async (_, row) => {
  const answers: Record<string, object> = {
    '/payment/autopay': { status: 'ACTIVE' },
    '/rpps/loans/loan/autopay': { config: { amountCents: 900_00 } },
  };
  const home = { ...BY_CHECK, inNetwork: false, landlord: LANDLORD };
  const store = createPaymentStore({ home, answers });
  showPayment(store, () => row);
  await screen.findByText('On');

  answers['/payment/autopay'] = { status: 'INACTIVE' };
  answers['/rpps/loans/loan/autopay'] = {};
  act(() => {
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ ...home }, 'refresh', undefined));
    store.dispatch(paymentHistoryApi.util.invalidateTags(['PaymentHistory']));
  });
  await screen.findByText('Off');
});

test.each([
  [undefined, /^Next payment today or /],
  [formatDate(schedulingToday(), 'YYYY-MM-DD'), /^Next payment (?!today)/],
])('on its day, the page of a household’s autopay that last paid on %s says “%s”', async (lastPaymentDate, text) => {
  const config = {
    id: 'own',
    zelkMemberId: 'me',
    status: 'ACTIVE',
    percentageOfBalance: 100,
    amount: null,
    paymentDayOfMonth: schedulingToday().getDate(),
    lastPaymentDate,
  };
  const home = {
    uuid: 'unit',
    inNetwork: true,
    leaseId: 'lease',
    parameters: { CORVANTA_AUTOPAY_ENABLED: { value: true } },
  };
  const store = createPaymentStore({ home, answers: { '/property/rentals/autopay': [config] } });
  store.dispatch(getZelkUser({ zelkMemberId: 'me' }));
  showPayment(store, AutopaySettings);
  await screen.findByText(text);
});

test('a member who returns to the app sees that autopay failed meanwhile', async () => {
  const autopay = { id: 'own', status: 'ACTIVE', payInFull: true, bankAccountId: '1' };
  const answers: Record<string, object> = { '/payment/autopay': autopay };
  showPayment(createPaymentStore({ home: { uuid: 'unit', inNetwork: true }, answers }), AutopaySettings);
  await screen.findByText('Full balance');

  const lastFailure = { date: '2027-01-01', reason: 'Your bank declined this payment.' };
  answers['/payment/autopay'] = { ...autopay, lastFailure };
  await leaveAndReturn();
  await screen.findByText('Your January 1 payment didn’t go through');
});

test('the autopay of another home, to which the member has switched elsewhere, isn’t passed off as this one’s', async () => {
  const home = { uuid: 'unit', inNetwork: true };
  const autopay = { id: 'own', status: 'ACTIVE', payInFull: true, bankAccountId: '1', unitUuid: 'other' };
  const answers = { '/payment/autopay': autopay, '/resident/unit': { ...home, uuid: 'other' } };
  const store = createPaymentStore({ home, answers });
  showPayment(store, AutopaySettings);
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain('switched to another home'));
  expect(selectUnitUuid(store.getState())).toBe('other');
  await screen.findByText('Full balance');
});

const ALL_BUT_DATE = [
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'setImmediate',
  'clearImmediate',
  'queueMicrotask',
  'nextTick',
  'requestAnimationFrame',
  'performance',
] as const;

test.each<[string, ReactNode, object]>([
  [
    'check',
    <CheckAutoPayScreen key="check" />,
    { status: 'ACTIVE', autopaymentMethod: 'ZELK_CARD', amount: 900, paymentDayOfMonth: 25 },
  ],
  [
    'mortgage payment',
    <LenderAutopaySetup key="lender" route={{ params: { loanId: 'loan' } } as never} />,
    { claimedLoans: [{ id: 'loan' }], config: { scheduleDay: 25 } },
  ],
])(
  'a month whose %s was sent gets no other one, whatever day the member moves autopay to',
  async (_, page, autopay) => {
    jest.useFakeTimers({ now: new Date('2027-01-22T17:00:00Z'), doNotFake: [...ALL_BUT_DATE] });
    const home = { ...BY_CHECK, inNetwork: false, landlord: LANDLORD };
    await show(page, home, { ...autopay, lastPaymentDate: '2027-01-20' });
    await screen.findByText('Feb 25, 2027');
    jest.useRealTimers();
  },
);
