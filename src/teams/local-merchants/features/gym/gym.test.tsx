/*
 * Tests the gym feature from its rules up to whole screens. Most of them run on a real store whose
 * fetcher is faked, so the queries, the hooks and the components work together as they do in the
 * app. Links, alerts and navigation are mocked, and their recorded calls show where a press has
 * led. Several tests hold an answer back and release it by hand, to look at what is on screen in
 * between.
 */
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { EQUINOX_LINK_URL } from '@core/features/gym/constants';
import { useEquinoxMemberStatus } from '@core/features/gym/member-status';
import {
  EquinoxSignUpStateContext,
  type EquinoxSignUpStateValue,
  useEquinoxSignUpState,
} from '@core/features/gym/sign-up-state';
import type { EquinoxMemberDetails } from '@core/features/gym/types';
import { setHomeCoordinates, setLocationCoordinates, setLocationMode } from '@core/features/location/state';
import { createAppStore } from '@core/features/store/create-store';
import { reloadQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { openLink } from '@core/services/links/open-link';
import { navigate } from '@core/services/navigation/navigation-ref';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showAlert } from '@platform/alert';
import { openSystemLink } from '@platform/links';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import EquinoxSignUpScreen from '../gym-sign-up/screens/EquinoxSignUpScreen';
import { getClassPressTarget, openEquinoxDeepLink } from './class-press';
import { FitnessClassRow } from './classes/ClassRows';
import { EquinoxClasses } from './classes/EquinoxClasses';
import {
  getTopAmenities,
  toSelectedLocation,
  useEffectiveCoordinates,
  useFitnessLocations,
  useMerchantClub,
} from './clubs';
import { getPromoConfig, toPromo } from './content';
import { EquinoxProfileCard } from './EquinoxProfileCard';
import { useSelectBonusStep } from './flow/bonuses';
import { EquinoxFlowProvider, WithinEquinoxFlow } from './flow/EquinoxFlowProvider';
import { useEquinoxFlow } from './flow/flow';
import type { SelectedLocation } from './flow/sign-up-data';
import { EquinoxActionTiles } from './landing/EquinoxActionTiles';
import EquinoxLanding from './landing/EquinoxLanding';
import { openEquinoxFitnessSheetDeepLink } from './links';
import { useMembershipStatusText } from './parts/MembershipPass';

jest.mock('@core/services/links/open-link', () => ({ openLink: jest.fn() }));
// Just `navigate` exists here. A test that reached `askToSignIn` would fail on calling undefined,
// so the guest's way through `connectMembership` can't be run with this mock.
jest.mock('@core/services/navigation/navigation-ref', () => ({ navigate: jest.fn() }));
jest.mock('@kit/layout/Deferred', () => ({ Deferred: () => null }));
jest.mock('@platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@platform/links', () => ({ openSystemLink: jest.fn() }));
// Everyone is signed in inside the flow, so the provider reads the member details at once. The
// test of a guest calls `useEquinoxMemberStatus` directly and passes its own value.
jest.mock('./flow/use-is-signed-in', () => ({ useIsSignedIn: () => true }));

// Some tests compare the complete list of calls, so calls must not carry over from the test
// before. Clearing keeps the implementations that the mocks were given.
beforeEach(() => jest.clearAllMocks());

/**
 * Both values may be left out, which stands for a member of whom the partner knows nothing.
 */
const details = (linkStatus?: string, membershipStatus?: string) =>
  ({ linkStatus, equinoxMembershipInfo: { membershipStatus } }) as EquinoxMemberDetails;

// In the last column null is a promotion without an action and undefined is no promotion at all.
// The two rules differ on purpose: with several matching accounts a class leads to `redirect` or
// `signup` depending on the membership, while the promotion offers `link` both times.
test.each([
  ['USER_LINKED', 'ACTIVE', 'partner-app', null],
  ['USER_LINKED', 'CANCELLED', 'signup', 'signup'],
  ['USER_UNLINKED', 'CANCELED', 'signup', 'signup'],
  ['USER_UNLINKED', 'ACTIVE', 'redirect', undefined],
  ['ACCESS_DENIED', undefined, 'redirect', undefined],
  ['PENDING', undefined, 'redirect', 'link'],
  ['MULTIPLE_MEMBER_EMAIL_MATCHED', 'ACTIVE', 'redirect', 'link'],
  ['MULTIPLE_MEMBER_EMAIL_MATCHED', undefined, 'signup', 'link'],
  ['NO_USER', undefined, 'signup', 'signup'],
  [undefined, undefined, 'signup', 'signup'],
])('%s with a %s membership: a class leads to %s, the promotion to %s', (linkStatus, status, target, promotion) => {
  // The texts are all undefined here, which is enough because the test looks at `ctaAction` alone.
  const promo = toPromo({ raffleHero: null } as never);
  expect(getClassPressTarget(details(linkStatus, status))).toBe(target);
  expect(getPromoConfig({ promo, memberDetails: details(linkStatus, status) })?.ctaAction).toBe(promotion);
});

test('a class opens in the partner’s app, or else on the website, and a failure of both stays quiet', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const missing = new Error('No app takes this link');
  // The first link opens, so the one recorded call proves that the website isn't tried as well.
  const open = jest.mocked(openSystemLink).mockResolvedValueOnce();
  await openEquinoxDeepLink('eqx://class/1');
  expect(open.mock.calls).toEqual([['eqx://class/1']]);

  // The queued answers are used in order: the app refuses, then the website opens. `slice(1)`
  // leaves out the call for the first class.
  open.mockRejectedValueOnce(missing).mockResolvedValueOnce();
  await openEquinoxDeepLink('eqx://class/2');
  expect(open.mock.calls.slice(1)).toEqual([['eqx://class/2'], [EQUINOX_LINK_URL]]);
  expect(warn).not.toHaveBeenCalled();

  // Now both refuse. The `await` below would throw if the function passed the failure on, so
  // reaching the last line is part of the test.
  open.mockRejectedValueOnce(missing).mockRejectedValueOnce(missing);
  await openEquinoxDeepLink('eqx://class/3');
  expect(warn).toHaveBeenCalled();
});

// The key is encoded, so "&" becomes %26 and "=" becomes %3D and both stay inside the value of
// `sheet`.
test('a sheet’s key can’t add parameters to its link', () => {
  openEquinoxFitnessSheetDeepLink('manage');
  openEquinoxFitnessSheetDeepLink('a&merchantId=b');
  expect(jest.mocked(openLink).mock.calls.map(([link]) => link?.split('sheet=')[1])).toEqual([
    'manage',
    'a%26merchantId%3Db',
  ]);
});

/**
 * Builds a store whose requests all get the same answer, or all fail when it is an `Error`. The
 * store is created once per call and not per render, so what one mounted screen leaves in it is
 * there for the next. `inFlow` adds the sign-up around the children, without the manage sheet.
 */
function setUp(answer: EquinoxMemberDetails | Error = details('NO_USER')) {
  const get = jest.fn(async () => {
    if (answer instanceof Error) throw answer;
    return { data: answer };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const inStore = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const inFlow = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <EquinoxFlowProvider mountManageSheet={false}>{children}</EquinoxFlowProvider>
    </Provider>
  );
  return { store, inStore, inFlow };
}

/**
 * The name serves as id, so two names are two clubs to `withLocation`, which compares ids.
 */
const club = (name: string): SelectedLocation => ({ id: name, name, region: '', imageUrl: '', zelkLocationId: name });

/**
 * Reads all three hooks in one component, so that they share one flow and a change through one
 * shows in the others.
 */
function useStep() {
  const flow = useEquinoxFlow();
  return { flow, bonus: useSelectBonusStep(flow), gym: useEquinoxSignUpState() };
}

/**
 * Keeps the context value that was seen last at each place, so that two places can be compared by
 * identity.
 */
const seenStates = new Map<string, EquinoxSignUpStateValue>();

function SeeState({ from }: { from: string }) {
  seenStates.set(from, useEquinoxSignUpState());
  return null;
}

describe('the sign-up', () => {
  // Undefined means that nobody knows yet who this is, so nothing is settled. For a guest there is
  // nothing to read, so the answer is settled in the first render.
  test.each([
    ['a member whose session is being restored', undefined, false],
    ['a guest', false, true],
  ])('%s: can be offered to join at once?', (_, isAuthenticated, isSettled) => {
    const { result } = renderHook(() => useEquinoxMemberStatus(isAuthenticated), { wrapper: setUp().inStore });
    expect(result.current.isMemberDetailsSettled).toBe(isSettled);
  });

  test('drops a bonus that another club doesn’t offer, but not the plan', async () => {
    const { result } = renderHook(useStep, { wrapper: setUp().inFlow });
    const { current } = result;
    // The setter from the first render is good enough, since it updates from the latest data. The
    // steps after it read `result.current` again, because `handleContinue` works with the bonus of
    // its own render and needs the one after the choice.
    act(() => current.flow.setSelectedLocation(club('Equinox')));
    act(() => result.current.flow.setSelectedMembership({ id: 'all' } as never));
    act(() => result.current.bonus.handleSelectBonus('spa'));
    act(() => result.current.bonus.handleContinue());
    // The flow began at SELECT_LOCATION, and continuing moved it by one step.
    expect(result.current.flow).toMatchObject({
      step: 'SELECT_BONUS',
      stepData: { selectedMembership: { id: 'all' }, selectedBonus: { benefitSelection: 'Spa' } },
    });

    // Riverside has no spa, so the stored bonus goes, while the plan stays until the new club's
    // plans are known.
    act(() => result.current.flow.setSelectedLocation(club('Equinox Riverside')));
    expect(result.current.flow.stepData).toMatchObject({ selectedMembership: { id: 'all' }, selectedBonus: undefined });
    // The step's own choice is gone too, so continuing does nothing and the step stays where it
    // was.
    act(() => result.current.bonus.handleContinue());
    expect(result.current.flow.step).toBe('SELECT_BONUS');

    act(() => result.current.gym.resetState());
    expect(result.current.flow).toMatchObject({ step: 'SELECT_LOCATION', stepData: {} });
  });

  test('shares the flow above it instead of starting a second one', () => {
    const { inFlow: Flow } = setUp();
    render(
      <Flow>
        <SeeState from="outside" />
        <WithinEquinoxFlow>
          <SeeState from="inside" />
        </WithinEquinoxFlow>
      </Flow>,
    );
    // Compared by identity: a second provider would have built a value of its own, however equal
    // its contents.
    expect(seenStates.get('inside')).toBe(seenStates.get('outside'));
  });

  test('a class that is pressed while the membership loads opens once it is known', async () => {
    const { result } = renderHook(useEquinoxSignUpState, { wrapper: setUp(details('USER_LINKED', 'ACTIVE')).inFlow });
    // Makes sure that the press below comes before the answer, so that `openClass` has to wait for
    // the read.
    expect(result.current.isMemberDetailsSettled).toBe(false);
    act(() => result.current.openClass('eqx://class/1'));
    await waitFor(() => expect(jest.mocked(openSystemLink).mock.calls).toEqual([['eqx://class/1']]));
  });

  // A cancelled membership is treated like no account, even though the member is still linked.
  test.each([
    ['NO_USER', undefined, 'No Account Found'],
    ['USER_LINKED', 'CANCELED', 'No Account Found'],
    ['MULTIPLE_MEMBER_EMAIL_MATCHED', undefined, 'Multiple Accounts Found'],
  ])('a member with %s and a %s membership who wants to connect reads "%s"', async (linkStatus, status, title) => {
    const { result } = renderHook(useEquinoxSignUpState, { wrapper: setUp(details(linkStatus, status)).inFlow });
    await waitFor(() => expect(result.current.isMemberDetailsSettled).toBe(true));
    act(() => result.current.connectMembership());
    // True right after the press, before the fresh read has answered.
    expect(result.current.isConnecting).toBe(true);
    await waitFor(() => expect(result.current.isConnecting).toBe(false));
    const [shown, , buttons] = jest.mocked(showAlert).mock.calls[0] ?? [];
    expect(shown).toBe(title);
    // Presses the button as the member would. The title decides what is expected: the alert about
    // several accounts must not lead to the sign-up screen.
    act(() => buttons?.find(({ text }) => text === 'Sign Up')?.onPress?.());
    expect(jest.mocked(navigate).mock.calls).toEqual(title === 'No Account Found' ? [['EquinoxSignUpScreen']] : []);
  });
});

const Stack = createNativeStackNavigator();

/**
 * Gives a screen the theme and the navigation it expects. The store comes from the wrapper, so a
 * test can mount several screens on the same one.
 */
function InStack({ component = EquinoxSignUpScreen }) {
  return (
    <ThemeProvider>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Join" component={component} />
        </Stack.Navigator>
      </NavigationContainer>
    </ThemeProvider>
  );
}

/**
 * `catalogId` is what ties this merchant to a club: it equals the `merchantCatalogId` of one of
 * the locations in the test below.
 */
const riverside = {
  id: '7',
  entityData: { category: 'FITNESS', catalogId: 'Riverside', latitude: 40, longitude: -74 },
};
const ClubPage = () => <EquinoxActionTiles merchant={riverside as never} />;

test('a sign-up from a club’s page suggests that club, and a later one the nearest', async () => {
  const at = (name: string) => ({
    location: { zelkLocationId: name, brandLocationId: name, merchantCatalogId: name, name: `Equinox ${name}` },
    distanceInKm: 1,
  });
  // "Next Door" is listed first and counts as the nearest, so "Riverside" can come up just through
  // the page that the sign-up started from.
  const { inStore } = setUp({ ...details('NO_USER'), nearestLocations: [at('Next Door'), at('Riverside')] } as never);
  const page = render(<InStack component={ClubPage} />, { wrapper: inStore });
  fireEvent.click(await screen.findByText('Sign up'));
  expect(jest.mocked(navigate)).toHaveBeenCalledWith('EquinoxSignUpScreen');
  page.unmount();

  // The suggestion holds for one visit. The first screen shows Riverside, and the second, on the
  // same store, is back to the nearest club.
  const signUp = render(<InStack />, { wrapper: inStore });
  expect(await screen.findByText('Equinox Riverside')).toBeTruthy();
  signUp.unmount();
  render(<InStack />, { wrapper: inStore });
  expect(await screen.findByText('Equinox Next Door')).toBeTruthy();
});

// A failed read must not pass for a member without an account, who would be offered a plan and
// might join twice.
test('nobody whose membership can’t be checked is led through the sign-up', async () => {
  const { inStore } = setUp(new Error('offline'));
  render(<InStack />, { wrapper: inStore });
  expect(await screen.findByText('We couldn’t check your Equinox membership')).toBeTruthy();
  expect(screen.queryByText('Choose your membership')).toBeNull();
});

// Both places must agree on a PENDING link: the member has done their part, so neither may ask
// them to connect again.
test.each([
  ['the gym’s pages', () => <EquinoxProfileCard />],
  ['the way to join', EquinoxSignUpScreen],
])('a member who has just connected reads on %s that the partner is confirming it', async (_, component) => {
  const { inStore } = setUp(details('PENDING'));
  render(<InStack component={component} />, { wrapper: inStore });
  await screen.findByText('Equinox is confirming your membership');
  expect(screen.queryByText('We found your Equinox membership')).toBeNull();
});

// The years are far from the present on both sides, so the results don't change with the day of
// the run. A start in the future changes the text of an active membership but not of a frozen one,
// and a status without a text of its own gets the neutral one.
test.each([
  ['ACTIVE', '2020-01-15', 'Active membership'],
  ['ACTIVE', '2999-01-15', 'Starts January 15'],
  ['FROZEN', '2999-01-15', 'Frozen membership'],
  ['ON_TRIAL', undefined, 'Equinox membership'],
])('the pass of a membership that is %s from %s on says "%s"', (membershipStatus, membershipStartDate, text) => {
  const { result } = renderHook(() => useMembershipStatusText({ membershipStatus, membershipStartDate }));
  expect(result.current).toBe(text);
});

describe('the clubs near a point', () => {
  test('come a page at a time behind those that are listed, and start over at another point', async () => {
    // The limits in the order they were asked for. A page is read by raising the limit, from 20 to
    // 40, and not by an offset.
    const asked: number[] = [];
    // Each request puts its own functions here, so the test decides when the latest one is
    // answered or fails.
    let answer = () => {};
    let fail = () => {};
    const get = ({ params }: { params: { locationsLimit: number } }) => {
      asked.push(params.locationsLimit);
      // One of the clubs that are sent can't be read.
      const nearestLocations = Array.from({ length: Math.min(params.locationsLimit, 27) }, (_, id) =>
        id === 3 ? {} : { location: { zelkLocationId: `${id}` }, distanceInKm: id },
      );
      return new Promise((resolve, reject) => {
        answer = () => resolve({ data: { nearestLocations } });
        fail = () => reject({ status: 503 });
      });
    };
    const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
    const { result, rerender } = renderHook(({ latitude }) => useFitnessLocations({ latitude, longitude: 1 }), {
      initialProps: { latitude: 1 },
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    });
    // The four values that must fit together at each moment, with the list reduced to its length.
    const state = () => {
      const { nearestLocations, hasMoreLocations, isLoadingLocations, isPaginating } = result.current;
      return [nearestLocations.length, { hasMoreLocations, isLoadingLocations, isPaginating }];
    };
    const settled = { hasMoreLocations: true, isLoadingLocations: false, isPaginating: false };
    await waitFor(() => expect(asked).toEqual([20]));
    expect(state()).toEqual([0, { ...settled, hasMoreLocations: false, isLoadingLocations: true }]);
    await act(async () => answer());
    // 20 clubs were sent and the one with id 3 can't be read, so 19 are listed. The page was full
    // as sent, so there may be more.
    await waitFor(() => expect(state()).toEqual([19, settled]));

    // Three presses in a row must cause one request. The 19 clubs stay listed meanwhile, and the
    // state is paginating, not loading.
    for (let press = 0; press < 3; press++) act(() => result.current.loadMore());
    await waitFor(() => expect(asked).toEqual([20, 40]));
    expect(state()).toEqual([19, expect.objectContaining({ isLoadingLocations: false, isPaginating: true })]);
    await act(async () => fail());
    await waitFor(() => expect(result.current.isError).toBe(true));
    // The failure takes no club off the list, and more is no longer offered. Reading again is left
    // to `refetch`.
    expect(state()).toEqual([19, { ...settled, hasMoreLocations: false }]);
    act(() => void result.current.refetch());
    // The repeated request asks for 40 again, so the page that failed isn't lost.
    await waitFor(() => expect(asked).toEqual([20, 40, 40]));
    await act(async () => answer());
    // All 27 clubs came, less the unreadable one. 27 is below the limit of 40, so there are no
    // more.
    await waitFor(() => expect(state()).toEqual([26, { ...settled, hasMoreLocations: false }]));

    // Another point empties the list at once, before its own request is answered, and the limit
    // starts over at 20.
    rerender({ latitude: 2 });
    expect(state()).toEqual([0, { ...settled, hasMoreLocations: false, isLoadingLocations: true }]);
    await waitFor(() => expect(asked).toEqual([20, 40, 40, 20]));
  });

  // A latitude of 0 is a real place and must not be taken for a missing one, which the second row
  // checks. The last row has no position of the device, and the search falls back to a default
  // point instead of the home.
  test.each([
    ['home', { latitude: 41, longitude: -73 }, { latitude: 5, longitude: 6 }, 41],
    ['home', { latitude: 0, longitude: -73 }, { latitude: 0, longitude: 6 }, 0],
    ['nearby', { latitude: 41, longitude: -73 }, { latitude: 5, longitude: 6 }, 5],
    ['nearby', { latitude: 41, longitude: -73 }, {}, 40.7128],
  ] as const)('%s with a home at %j and a device at %j are searched around %s', (mode, home, device, latitude) => {
    const { store, inStore } = setUp();
    store.dispatch(setHomeCoordinates(home as never));
    store.dispatch(setLocationCoordinates({ coords: device } as never));
    store.dispatch(setLocationMode(mode));
    const { result } = renderHook(() => useEffectiveCoordinates(), { wrapper: inStore });
    expect(result.current.effectiveCoords.latitude).toBe(latitude);
  });

  test('stay listed while the device finds the same place some meters off', () => {
    const { store, inStore } = setUp();
    const find = (latitude: number) =>
      act(() => void store.dispatch(setLocationCoordinates({ coords: { latitude, longitude: 6 } })));
    store.dispatch(setLocationMode('nearby'));
    find(5);
    const { result } = renderHook(() => useEffectiveCoordinates().effectiveCoords, { wrapper: inStore });
    // 0.0005 degrees of latitude is about 55 meters, which keeps the old point and with it the
    // list. The 0.01 degrees further down are about 1.1 kilometers, and the point moves.
    find(5.0005);
    expect(result.current.latitude).toBe(5);
    find(5.01);
    expect(result.current.latitude).toBe(5.01);
  });

  // The matching club is second in the answer, so taking the first one would fail the test.
  test('are known on a merchant page by the merchant’s catalog id, not by their own', async () => {
    const at = (merchantCatalogId: string) => ({
      location: { zelkLocationId: `loc-${merchantCatalogId}`, merchantCatalogId },
    });
    const get = async () => ({ data: { nearestLocations: [at('next-door'), at('riverside')] } });
    const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
    const merchant = {
      id: '7',
      entityData: { category: 'FITNESS', catalogId: 'riverside', latitude: 40, longitude: -74 },
    };
    const { result } = renderHook(() => useMerchantClub(merchant as never), {
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    });
    await waitFor(() => expect(result.current?.zelkLocationId).toBe('loc-riverside'));
  });

  test('show their core amenities in order, and are chosen only with both ids', () => {
    // "Sauna" isn't a core amenity and is left out. "Pool" comes before "Cardio" whatever the
    // order given, and "cardio" is recognized in lower case.
    expect(getTopAmenities(['Sauna', 'cardio', 'Pool']).map(({ label }) => label)).toEqual(['Pool', 'Cardio']);
    // The partner's id isn't taken out of the combined one: without `brandLocationId` the club
    // can't be chosen. With it, that value becomes the `id` of the selection.
    expect(toSelectedLocation({ zelkLocationId: 'loc=equinox=null=7' })).toBeUndefined();
    expect(toSelectedLocation({ zelkLocationId: 'loc', brandLocationId: '7', imageUrl: '' })).toMatchObject({
      id: '7',
      region: '',
      imageUrl: expect.stringContaining('equinox-club'),
    });
  });
});

test('the gym’s page starts with the member’s own club, and nothing moves once there is something to press', async () => {
  const at = (name: string) => ({ zelkLocationId: `loc=equinox=null=${name}`, name });
  const answers: Record<string, object> = {
    '/fitness/locations/nearest': { nearestLocations: [{ location: at('Next Door'), distanceInKm: 1 }] },
    '/equinox/member': { linkStatus: 'USER_LINKED', equinoxMembershipInfo: { facilityId: 'Riverside' } },
  };
  // Holds back the member's own club while all other requests are answered, which is the moment
  // the test is about.
  let answerClub = () => {};
  const get = ({ url }: { url: string }) =>
    url.includes('Riverside')
      ? new Promise((resolve) => (answerClub = () => resolve({ data: at('Riverside') })))
      : Promise.resolve({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(<InStack component={EquinoxLanding} />, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  // The text is there before it can be pressed. Until the own club has come, the nearest club
  // isn't shown in its place, as the page would then change under the member's finger.
  await screen.findByText('Book spa');
  expect(screen.queryByText('Next Door')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Book spa' })).toBeNull();
  await act(async () => answerClub());
  // `getByText` throws when nothing matches, so these calls are checks without an `expect`.
  screen.getByText('Your club');
  screen.getByRole('button', { name: 'Book spa' });
});

// Kiritimati is 14 hours ahead of UTC, so 22:30 on Sunday, January 3 is 12:30 PM on Monday at the
// club. A phone set to UTC still has Sunday, hence the day in front of the time.
test('a class that is on another day at its club than on the member’s phone says so', () => {
  const item = {
    title: 'Vinyasa',
    zelkClassId: 'a',
    locationTz: 'Pacific/Kiritimati',
    startDateTime: '2027-01-03T22:30:00Z',
  };
  render(
    <EquinoxSignUpStateContext value={{} as EquinoxSignUpStateValue}>
      <FitnessClassRow item={item as FitnessClassRecord} now={0} />
    </EquinoxSignUpStateContext>,
  );
  expect(screen.getByText('Mon 12:30 PM')).toBeTruthy();
});

test('the classes on the gym’s page stay while they are read again, and when that fails', async () => {
  // The class starts a minute from now, so it isn't over while the test runs.
  const summaryDetails = { title: 'Vinyasa', startDateTime: new Date(Date.now() + 60_000).toISOString() };
  const classes = [{ zelkClassId: 'a', brand: 'equinox', summaryDetails }];
  const locationsByBrand = [{ brand: 'equinox', locations: [{ location: { zelkLocationId: 'loc' }, classes }] }];
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url === '/fitness/classes' ? { locationsByBrand } : {},
  }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <EquinoxSignUpStateContext value={{} as EquinoxSignUpStateValue}>
        <EquinoxClasses />
      </EquinoxSignUpStateContext>
    </Provider>,
  );
  await screen.findByText('Vinyasa');
  let fail = () => {};
  // From here on every request stays open until `fail` is called.
  get.mockReturnValue(new Promise((_, reject) => (fail = () => reject(new Error('offline')))));
  // The promise is kept outside and not awaited in the first `act`, which would otherwise wait for
  // a read that can't end yet.
  let reload = Promise.resolve();
  await act(async () => {
    reload = reloadQueries(store);
  });
  // Checked twice: here while the new read is under way, and below after it has failed.
  screen.getByText('Vinyasa');
  fail();
  await act(() => reload);
  screen.getByText('Vinyasa');
});
