import { renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { checkoutSettingsApi } from '@core/features/bill-pay/use-checkout-settings';
import { selectSelectedLeaseId, setSelection } from '@core/features/lease-management/state';
import { reloadLeases } from '@core/features/leases/requests';
import { setRenewalAnswer, setRenewalSelectedOption } from '@core/features/leases/state';
import { LeaseRenewalStatus } from '@core/features/leases/statuses';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { requestSignature } from '@platform/e-signature';
import {
  NavigationRouteContext,
  type ParamListBase,
  type RouteProp,
  StackActions,
  useRoute,
} from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { LeaseCalloutCard } from '../lease-callout/LeaseCalloutCard';
import MyHome from '../my-home/MyHome';
import LeaseConfirmation from './screens/LeaseConfirmation';
import LeaseRenewalScreen from './screens/LeaseRenewalScreen';
import MyLease from './screens/MyLease';
import NewLease from './screens/NewLease';
import PublicLeaseOffer from './screens/PublicLeaseOffer';

jest.mock('@platform/e-signature', () => ({ requestSignature: jest.fn() }));

const OFFERS = '/resident-loyalty/lease-management/offers';
const points = {
  id: 'points',
  items: [{ id: 'p', amount: 5000, unit: 'FIXED_POINT_AMOUNT', amountStrategy: 'POINTS' }],
};
const term = { leaseRenewalEventId: 'year', leaseLengthMonths: 12, bundles: [points] };
const lease = (offer?: object) => ({
  leases: [
    {
      leaseId: 'lease',
      isCurrentLease: true,
      propertyMarketingName: 'Alder Court',
      leaseRenewalOffer: offer && {
        leaseId: 'lease',
        campaignOfferEventId: 'offer',
        leaseRenewalOptions: [term],
        ...offer,
      },
    },
  ],
});

test.each([[{}], [{ leaseRenewalOptions: null, fees: [{ feeId: 'unpriced' }] }]])(
  'an offer with %j that arrives while My Home is open shows there',
  async (offer) => {
    const answers = { [OFFERS]: lease() };
    const store = showAtHome(<LeaseCalloutCard />, { answers });
    await act(() => store.dispatch(reloadLeases()));
    expect(screen.queryByText('Review renewal')).toBeNull();
    answers[OFFERS] = lease(offer);
    await act(() => store.dispatch(reloadLeases()));
    expect(await screen.findByText('Review renewal')).toBeTruthy();
  },
);

test.each([
  ['lease status', <LeaseConfirmation key="1" />, 'Renew lease'],
  ['My Home', <LeaseCalloutCard key="2" />, 'Review renewal'],
  ['the offer', <LeaseRenewalScreen key="3" />, 'Choose your term'],
])('an offer that is still listed as open after the member’s answer is closed in %s', async (_, page, action) => {
  const leaseRenewalOptions = [term, { ...term, leaseRenewalEventId: 'two-years', leaseLengthMonths: 24 }];
  const store = showAtHome(page, { answers: { [OFFERS]: lease({ leaseRenewalOptions }) } });
  expect(await screen.findByText(action)).toBeTruthy();
  act(() => {
    store.dispatch(setRenewalAnswer({ campaignOfferEventId: 'offer', status: LeaseRenewalStatus.ESIGN_OFF_PENDING }));
  });
  expect(await screen.findByText('Your property is reviewing your request.')).toBeTruthy();
  expect(screen.queryByText(action)).toBeNull();
});

test.each([
  ['its screen', <NewLease key="1" />, 'Birch Row'],
  ['My Home', <MyHome key="2" home={{ inNetwork: true } as ResidentUnit} />, 'Sign your new lease'],
])('%s shows the next home’s lease also while the current one’s is selected', async (_, page, text) => {
  const [current] = lease().leases;
  const newLeaseOffer = { leaseId: 'next', status: 'esign_on_ready_to_sign', newLeaseSelectionState: 'APPROVED' };
  const next = { leaseId: 'next', isCurrentLease: false, propertyMarketingName: 'Birch Row', newLeaseOffer };
  showAtHome(page, { answers: { [OFFERS]: { leases: [current, next] } } });
  expect(await screen.findByText(text)).toBeTruthy();
});

test('My Home leads to each new lease that the member has applied for, not only to the first', async () => {
  const [current] = lease().leases;
  const next = ['APPLIED', 'APPROVED'].map((newLeaseSelectionState) => ({
    leaseId: newLeaseSelectionState,
    isCurrentLease: false,
    propertyMarketingName: newLeaseSelectionState,
    newLeaseOffer: { leaseId: newLeaseSelectionState, newLeaseSelectionState, status: 'esign_on_ready_to_sign' },
  }));
  showAtHome(<MyHome home={{ inNetwork: true } as ResidentUnit} />, {
    answers: { [OFFERS]: { leases: [current, ...next] } },
  });
  expect(await screen.findAllByText('Sign your new lease')).toHaveLength(2);
});

test('My Home says which home the new lease is for, when it shows another one', async () => {
  const newLeaseOffer = { leaseId: 'next', status: 'esign_on_ready_to_sign', newLeaseSelectionState: 'APPROVED' };
  const next = { leaseId: 'next', isCurrentLease: false, propertyMarketingName: 'Birch Row', newLeaseOffer };
  showAtHome(<MyHome home={{ inNetwork: false } as ResidentUnit} />, { answers: { [OFFERS]: { leases: [next] } } });
  expect(await screen.findByText('Birch Row')).toBeTruthy();
});

test.each([
  ['can still claim what it awarded', [{ id: 'award', campaignType: 'REFERRAL', bundles: [points] }], 1],
  ['isn’t promised awards by a home that has none', [], 0],
])('whoever has moved out of a partner property %s', async (_, options, count) => {
  const answers = {
    [OFFERS]: { leases: [] },
    '/residential/escrow/accounts': { accounts: [] },
    '/residential/escrow/award-options': options,
  };
  showAtHome(<MyHome home={{ inNetwork: false, lineOne: '27 Linden Place' }} />, { answers });
  await screen.findByText('27 Linden Place');
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryAllByText('1 ready to claim')).toHaveLength(count);
  expect(screen.queryAllByText('Awards')).toHaveLength(count);
});

/** Of the current home and of another one. */
function twoOffers() {
  const [current] = lease({}).leases;
  const other = {
    leaseId: 'other',
    isCurrentLease: false,
    propertyMarketingName: 'Birch Row',
    startDate: '2030-01-01',
    endDate: '2030-12-31',
    leaseRenewalOffer: { ...current?.leaseRenewalOffer, leaseId: 'other', campaignOfferEventId: 'next' },
  };
  return { leases: [current, other] };
}

test('My Home names another home’s offer, and keeps that of the current one in reach', async () => {
  const answers = { [OFFERS]: twoOffers() };
  const store = showAtHome(<MyHome home={{ inNetwork: true } as ResidentUnit} />, { answers });
  await screen.findByText('Review renewal');
  expect(screen.queryByText('Birch Row')).toBeNull();
  act(() => void store.dispatch(setSelection({ leaseId: 'other', type: 'lease-renewal' })));
  expect(await screen.findByText('Birch Row')).toBeTruthy();
  expect(screen.getByText('Alder Court')).toBeTruthy();
  expect(screen.getByText(/^Birch Row · Jan 1, 2030/)).toBeTruthy();
});

test('answering one home’s offer doesn’t open the other one’s again, which is still listed as open', async () => {
  const store = showAtHome(<LeaseConfirmation />, { answers: { [OFFERS]: twoOffers() } });
  expect(await screen.findByText('Renew lease')).toBeTruthy();
  const status = LeaseRenewalStatus.ESIGN_OFF_PENDING;
  for (const campaignOfferEventId of ['offer', 'next'])
    act(() => void store.dispatch(setRenewalAnswer({ campaignOfferEventId, status })));
  expect(await screen.findByText('Your property is reviewing your request.')).toBeTruthy();
});

test('an offer is still shown, with the chosen term, after a link has led to another one’s', async () => {
  const answers = { [OFFERS]: twoOffers() };
  const terms = [term, { ...term, leaseRenewalEventId: 'two-years', leaseLengthMonths: 24 }];
  for (const each of answers[OFFERS].leases)
    Object.assign(each?.leaseRenewalOffer ?? {}, { leaseRenewalOptions: terms });
  const store = showAtHome(<LeaseRenewalScreen />, { answers });
  expect(await screen.findByText('Alder Court')).toBeTruthy();
  fireEvent.click(screen.getByRole('radio', { name: /^24 months/ }));
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  act(() => {
    store.dispatch(setSelection({ leaseId: 'other', type: 'lease-renewal' }));
    store.dispatch(setRenewalSelectedOption(undefined));
  });
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(screen.getByText('Alder Court')).toBeTruthy();
  expect(screen.getByRole('radio', { name: /^24 months/ }).getAttribute('aria-checked')).toBe('true');
});

test('a term that the property withdraws while the member confirms it isn’t replaced by another one', async () => {
  const longer = { ...term, leaseRenewalEventId: 'two-years', leaseLengthMonths: 24 };
  const answers = { [OFFERS]: lease({ leaseRenewalOptions: [term, longer] }) };
  const post = jest.fn(async () => ({ data: {} }));
  const store = showAtHome(<LeaseRenewalScreen />, { answers, post });
  fireEvent.click(await screen.findByRole('radio', { name: /^24 months/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Renew lease' }));
  const dialog = await screen.findByRole('dialog', { name: 'Ready to renew?' });
  answers[OFFERS] = lease({ leaseRenewalOptions: [term] });
  await act(() => store.dispatch(reloadLeases()));
  expect(dialog.textContent).toContain('24 months');
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Confirm your renewal' })));
  expect(post).not.toHaveBeenCalledWith(expect.objectContaining({ url: '/resident-loyalty/lease-renewal/selection' }));
});

test('an offer gives way to the new home’s if the member switches homes over it', async () => {
  const answers: Record<string, unknown> = { [OFFERS]: twoOffers() };
  const store = showAtHome(<LeaseRenewalScreen />, { answers });
  expect(await screen.findByText('Alder Court')).toBeTruthy();
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  answers[OFFERS] = {
    leases: twoOffers().leases.map((each) => ({ ...each, isCurrentLease: each?.leaseId === 'other' })),
  };
  await act(async () => {
    forgetFormerHome(store);
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'birch', inNetwork: true }, 'home', undefined));
  });
  await screen.findAllByText('Birch Row');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(await screen.findByText('Birch Row')).toBeTruthy();
  expect(screen.queryByText('Alder Court')).toBeNull();
});

const OfferBeneath = () => (useRoute<RouteProp<ParamListBase>>().params ? null : <LeaseRenewalScreen />);

test('an offer beneath the screen on which the member switches homes doesn’t select the former home’s lease', async () => {
  const answers: Record<string, unknown> = { [OFFERS]: lease({}) };
  const store = showAtHome(<OfferBeneath />, { answers });
  expect(await screen.findByText('Alder Court')).toBeTruthy();
  await act(async () => navigationRef.dispatch(StackActions.push('Screen', { isOver: true })));
  const former = { ...lease({}).leases[0], isCurrentLease: false };
  answers[OFFERS] = { leases: [former, { leaseId: 'next', isCurrentLease: true, propertyMarketingName: 'Birch Row' }] };
  await act(async () => {
    forgetFormerHome(store);
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'birch', inNetwork: true }, 'home', undefined));
  });
  await waitFor(() => expect(selectSelectedLeaseId(store.getState())).toBe('next'));
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(await screen.findByText('Alder Court')).toBeTruthy();
});

test('a lease that was selected before the list came, and isn’t in it, gives way to the current one', async () => {
  const store = showAtHome(<LeaseConfirmation />, { answers: { [OFFERS]: lease({ status: 'esign_off_confirmed' }) } });
  act(() => void store.dispatch(setSelection({ leaseId: 'former', type: 'my-lease' })));
  expect(await screen.findByText('Alder Court')).toBeTruthy();
});

test('My Home asks who the landlord is, unless a lender is paid for the home', async () => {
  const home = { uuid: 'cabin', inNetwork: false, residentUuid: undefined, leaseId: undefined };
  const answers = { '/unit/cabin/checkout-settings': { unitType: 'RENT', paymentMethods: ['VENMO'] } };
  const store = showAtHome(<MyHome home={home} />, { home, answers });
  expect(await screen.findByText(/^Add your landlord/)).toBeTruthy();
  answers['/unit/cabin/checkout-settings'] = { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] };
  await act(async () => store.dispatch(checkoutSettingsApi.util.invalidateTags(['CheckoutSettings'])));
  await waitFor(() => expect(screen.queryByText(/^Add your landlord/)).toBeNull());
});

test.each([
  ['the renewal shows the offer that waits for an answer', <LeaseRenewalScreen key="1" />, 'Birch Row'],
  ['its status shows the one that the resident has renewed', <LeaseConfirmation key="2" />, 'Alder Court'],
])('of two offers, %s', async (_, page, place) => {
  const [renewed] = lease({ status: LeaseRenewalStatus.ESIGN_OFF_CONFIRMED }).leases;
  const other = {
    leaseId: 'other',
    campaignOfferEventId: 'next',
    leaseRenewalOptions: [term],
    status: 'esign_off_none',
  };
  const open = { leaseId: 'other', propertyMarketingName: 'Birch Row', leaseRenewalOffer: other };
  showAtHome(page, { answers: { [OFFERS]: { leases: [renewed, open] } } });
  expect(await screen.findByText(place)).toBeTruthy();
});

const canceled = {
  isAutoPay: true,
  status: 'Submitted',
  time: new Date().toISOString(),
  paymentProgress: [{ name: 'Payment canceled', isReached: true, isErrorState: false }],
};

test.each([
  ['was canceled today', [canceled], 'Autopay canceled'],
  ['has run since its date was read', [], /is scheduled for (?!January 31)/],
])('My lease tells of an autopay that %s what the payment pages do', async (_, payments, text) => {
  const autopay = { status: 'ACTIVE', payInFull: true, paymentDayOfMonth: 1, nextProcessingDate: '2020-01-31' };
  const answers = { [OFFERS]: lease(), '/payment/autopay': autopay, '/payment/history/v2': { payments } };
  showAtHome(
    <WalletProvider>
      <MyLease />
    </WalletProvider>,
    { answers },
  );
  expect(await screen.findByText(text)).toBeTruthy();
});

test.each([
  // Its ids may come as numbers.
  [1, '24 months'],
  // The chosen term is one that can’t be read.
  [7, null],
])('an answered renewal with the term %i shows that one or none: %s', async (selectedLeaseRenewalEventId, text) => {
  const leaseRenewalOptions = [12, 24].map((leaseLengthMonths, leaseRenewalEventId) => ({
    ...term,
    leaseLengthMonths,
    leaseRenewalEventId,
  }));
  const offer = { leaseRenewalOptions, selectedLeaseRenewalEventId, status: LeaseRenewalStatus.ESIGN_OFF_PENDING };
  showAtHome(<LeaseConfirmation />, { answers: { [OFFERS]: lease(offer) } });
  await screen.findByText('Thanks for confirming!');
  expect(screen.queryByText(/^\d+ months$/)?.textContent ?? null).toBe(text);
});

test('roommates who each pay a part by autopay read that the parts won’t cover the new rent', async () => {
  const leaseRenewalOptions = [{ ...term, monthlyRentCents: 195_000 }];
  const [current] = lease({ leaseRenewalOptions, status: LeaseRenewalStatus.ESIGN_OFF_PENDING }).leases;
  const part = { status: 'ACTIVE', paymentDayOfMonth: 1, percentageOfBalance: null };
  const answers = {
    [OFFERS]: { leases: [{ ...current, monthlyRentCents: 185_000 }] },
    '/property/rentals/autopay': [
      { ...part, id: 'own', zelkMemberId: 'me', amount: 900 },
      { ...part, id: 'other', zelkMemberId: 'roommate', amount: 950 },
      { ...part, id: 'former', zelkMemberId: 'former', amount: 900, status: 'INACTIVE' },
    ],
  };
  const home = { parameters: { CORVANTA_AUTOPAY_ENABLED: { value: true } } };
  const store = showAtHome(<LeaseConfirmation />, { home, answers });
  act(() => void store.dispatch(getZelkUser({ zelkMemberId: 'me' })));
  await screen.findByText('Your household’s autopay pays $1,850.00 a month, and your new rent is $1,950.00');
});

test('why another reward wasn’t saved stays with the choices until they are opened again', async () => {
  const message = 'Your property has closed this choice.';
  const { promise, reject } = Promise.withResolvers<never>();
  const refuse = () => reject({ status: 422, code: 'CLOSED', message, humanReadableMessage: true });
  const offer = { status: LeaseRenewalStatus.ESIGN_OFF_PENDING, selectedLeaseRenewalEventId: 'year' };
  showAtHome(<LeaseConfirmation />, { answers: { [OFFERS]: lease(offer) }, put: () => promise });
  fireEvent.click(await screen.findByText('Choose your reward'));
  fireEvent.click(await screen.findByRole('radio', { name: /5,000 points/ }));
  // The sheet can't be closed before the answer: nothing else would tell of it.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await act(async () => refuse());
  expect((await screen.findByText(message)).closest('[role=dialog]')).toBeTruthy();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  fireEvent.click(screen.getByText('Choose your reward'));
  await screen.findByRole('radio', { name: /5,000 points/ });
  expect(screen.queryByText(message)).toBeNull();
});

test('a link to the status of a new lease doesn’t offer to renew the current one', async () => {
  showAtHome(
    <NavigationRouteContext value={{ key: 'status', name: 'NewLeaseConfirmation' }}>
      <LeaseConfirmation />
    </NavigationRouteContext>,
    { answers: { [OFFERS]: lease({}) } },
  );
  expect(await screen.findByText('No lease in progress')).toBeTruthy();
});

test('a link to a renewal leads a member to add their home if they haven’t, but not if it can’t be loaded', async () => {
  const loadHome = jest.fn().mockRejectedValue({ isAxiosError: true, request: {} });
  const get = ({ url }: { url: string }) => (url === OFFERS ? { data: { leases: [] } } : loadHome());
  renderScreen(createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra), {
    Screen: <LeaseRenewalScreen />,
    UnitSelectorModal: null,
  });
  await waitFor(() => expect(loadHome).toHaveBeenCalled());
  await act(async () => {});
  expect(screen.queryByText('Choose or add a home')).toBeNull();
  loadHome.mockResolvedValue({ data: '' });
  act(() => retryFailed());
  fireEvent.click(await screen.findByText('Choose or add a home'));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('UnitSelectorModal'));
});

test('the term that a guest has chosen in a linked offer is still chosen once they have signed in', async () => {
  const longer = { ...term, leaseRenewalEventId: 'two', leaseLengthMonths: 24 };
  const offer = { ...lease({}).leases[0]?.leaseRenewalOffer, leaseRenewalOptions: [term, longer] };
  const fetcher = { get: async () => ({ data: offer }) };
  renderScreen(
    createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra),
    { PublicLeaseOffer, LoginPrompt: null },
    { params: { offerEventId: 'offer' } },
  );
  fireEvent.click(await screen.findByRole('radio', { name: /^24 months/ }));
  await act(async () => fireEvent.click(screen.getByText('Sign in to renew')));
  const prompt = navigationRef.getCurrentRoute() as RouteProp<ParamListBase> & {
    params: { successParams: { screenName: string; params: object } };
  };
  const { screenName: name, params } = prompt.params.successParams;
  await act(async () => navigationRef.resetRoot({ routes: [{ name, params }] }));
  expect((await screen.findByRole('radio', { name: /^24 months/ })).getAttribute('aria-checked')).toBe('true');
});

test('an offer whose terms can’t be read says so', async () => {
  showAtHome(<LeaseRenewalScreen />, { answers: { [OFFERS]: lease({ leaseRenewalOptions: [{}] }) } });
  expect(await screen.findByText('We couldn’t load your renewal terms')).toBeTruthy();
});

test.each([
  ['2000-02-28', 'Your lease has ended'],
  ['2100-02-28', 'Your current lease stays the same'],
])('after an offer that was declined, a lease until %s reads “%s”', async (endDate, text) => {
  const [declined] = lease({ status: LeaseRenewalStatus.ESIGN_OFF_VACATE_PENDING }).leases;
  showAtHome(<LeaseRenewalScreen />, { answers: { [OFFERS]: { leases: [{ ...declined, endDate }] } } });
  expect(await screen.findByText(text)).toBeTruthy();
});

const campaignOffers = ['EARLY_LEASE_RENEWAL', 'RESIDENT_BIRTHDAY'].map((campaignType, index) => ({
  id: ['offer', 'birthday'][index],
  campaignType,
  offerExpiration: '2100-01-01T00:00:00.000Z',
}));

test('the offers on My Home are about its own lease, not also about another home’s', async () => {
  const [, birthday] = campaignOffers;
  const renewals = ['offer', 'next'].map((id) => ({ ...campaignOffers[0], id }));
  const answers = {
    [OFFERS]: twoOffers(),
    '/residential/escrow/accounts': { campaignOffers: [...renewals, birthday] },
  };
  showAtHome(<MyHome home={{ inNetwork: true } as ResidentUnit} />, { answers });
  expect(await screen.findByText('View your lease renewal offer')).toBeTruthy();
  fireEvent.click(screen.getByLabelText('Next offer'));
  expect(await screen.findByRole('button', { name: 'View your birthday offer' })).toBeTruthy();
});

test.each([
  [
    'without a lease of its own shows neither that of another home nor its renewal offer',
    { ...lease({}).leases[0], isCurrentLease: false },
    ['My lease', 'Review renewal', 'View your lease renewal offer'],
  ],
  [
    'whose lease is renewed no longer shows the offer',
    lease({ status: 'esign_on_ready_to_sign' }).leases[0],
    ['View your lease renewal offer'],
  ],
])('a partner home %s', async (_, managed, hidden) => {
  const other = { leaseId: 'other', isCurrentLease: false, propertyMarketingName: 'Birch Row' };
  const answers = { [OFFERS]: { leases: [managed, other] }, '/residential/escrow/accounts': { campaignOffers } };
  const store = showAtHome(<MyHome home={{ inNetwork: true } as ResidentUnit} />, { answers });
  expect(await screen.findByText('View your birthday offer')).toBeTruthy();
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
  act(() => void store.dispatch(setSelection({ leaseId: 'other', type: 'my-lease' })));
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

test.each([
  ['is on record', 'esign_on_all_signed_waiting_for_pm', false],
  ['isn’t', 'esign_on_ready_to_sign', true],
])(
  'a signature whose answer was lost, and that %s, with the status %s, is called failed: %s',
  async (_, status, isFailed) => {
    const answers = {
      [OFFERS]: lease({ status: 'esign_on_ready_to_sign', selectedLeaseRenewalEventId: 'year' }),
      '/listing/lease/lease/document/signing-status': {
        documents: [
          { esignatureId: 'one', status: 'IN_PROGRESS', signers: [{ zelk_member_id: 'ada', signer_entity_id: 'ada' }] },
        ],
      },
    };
    jest.mocked(requestSignature).mockImplementation(async () => {
      answers[OFFERS] = lease({ status, selectedLeaseRenewalEventId: 'year' });
      throw new Error('No answer');
    });
    const store = showAtHome(<LeaseConfirmation />, { answers });
    const idToken = `.${btoa(JSON.stringify({ zelkMemberId: 'ada' }))}.`;
    act(() => void store.dispatch(setAuthTokens({ idToken, accessToken: 'access' })));
    fireEvent.click(await screen.findByRole('button', { name: 'Sign lease' }));
    await waitFor(() => expect(requestSignature).toHaveBeenCalled());
    await act(async () => {});
    expect(JSON.stringify(presentedToasts()).includes('couldn’t confirm your signature')).toBe(isFailed);
  },
);
