import { BackHandler, DeviceEventEmitter, Keyboard, Platform } from 'react-native';
import { act } from 'react-test-renderer';
import type { RentPayment } from '../../../local-service/subsystems/rent/ledger.ts';
import { ADA_ID, DEMO_MEMBERS } from '../../../local-service/subsystems/start/members.ts';
import { type DemoScreen, findDemoScreens, getParams, signIn } from '../../lib/demo-screens';
import { PhoneApp } from './phone-app';

const MINUTE = 60_000;

let app: PhoneApp;
let demoScreens: Map<string, DemoScreen>;

// It loads the whole app, which takes a busy machine its time.
beforeAll(async () => {
  app = await PhoneApp.start();
  demoScreens = new Map(findDemoScreens('all').map((screen) => [screen.name, screen]));
}, 8 * MINUTE);

afterAll(() => app.stop());

async function openDemo(screen: DemoScreen) {
  const { getStore } = require('@core/features/store/current-store');
  const { reloadQueries } = require('@core/features/store/reload-queries');
  const { name, from } = screen;
  const params = await getParams(app.service.origin, screen);
  // The app may have loaded its lists before the screen's booking was made.
  if (typeof screen.params === 'function') await act(() => reloadQueries(getStore()));
  await app.open(from?.screen ?? name, from?.params ?? params);
  for (const button of from?.press ?? []) await app.press(button);
}

const demoOf = (name: string) => demoScreens.get(name) as DemoScreen;

/** A mistake in a file that only phones load does not show in a browser; here it does. */
test('the entry starts the app and draws the home tabs', async () => {
  const { ScreenContainer } = require('react-native-screens');
  await app.see('Wallet');
  // Nothing else takes a tab off the screen when another one is opened.
  expect(app.root.findAllByType(ScreenContainer)).not.toEqual([]);
});

test(
  'a member signs in by password and pays rent, in part by points',
  async () => {
    const { email = '', password = '' } = DEMO_MEMBERS.find(({ key }) => key === 'ada') ?? {};
    await app.press('Sign in');
    await app.press('Use my password');
    await app.fill('Email', email);
    await app.fill('Password', password);
    await app.press('Sign in');
    await app.see('Hello, Ada');
    // The tabs know the member before the sign-in has left them.
    await app.seeNoMore('Forgot your password?');

    await app.press('Rent');
    await app.press('Pay rent');
    await app.press(/^Checking/);
    await app.press('Continue');
    await app.press(/^Enter points/);
    await app.fill('Points', '1000');
    await app.press('Use these points');
    await app.see('−$5.50');
    expect(app.takeFaults()).toEqual([]);
    await app.press('Pay $2,134.50');
    await app.press('Pay without Zelk Mastercard');
    await app.see('Payment submitted');

    const { payments }: { payments: RentPayment[] } = (await app.service.world('rent'))[ADA_ID];
    const made = payments.filter(({ id }) => !id.startsWith('payment-'));
    expect(made).toEqual([expect.objectContaining({ amountCents: 2140_00, bankAccountId: 3101 })]);
    expect(app.takeFaults()).toEqual([]);
  },
  2 * MINUTE,
);

test(
  'a member goes back and forth between the tabs',
  async () => {
    await app.open('HomeTabs');
    for (const tab of ['Nearby', 'Travel', 'Nearby', 'Rent', 'My Home', 'Nearby']) {
      await app.press(tab);
      await app.wait(500);
    }
    expect(app.takeFaults()).toEqual([]);
  },
  2 * MINUTE,
);

test('a half-typed bank account is kept while the member looks at the form for a card', async () => {
  await app.open('AddPaymentScreenV2', {});
  await app.press('Bank account');
  await app.fill('Account number', '123456789');
  await app.press('Card');
  await app.press('Bank account');
  expect(app.root.findAllByProps({ value: '123456789' })).not.toEqual([]);
});

test(
  'the system’s Back leads through the stages of a balance transfer, not out of it',
  async () => {
    const { navigationRef } = require('@core/services/navigation/navigation-ref');
    await openDemo(demoOf('BalanceTransferScreen'));
    await app.press('Get started');
    await app.seeNoMore('Get started');
    await act(async () => navigationRef.goBack());
    await app.see('Get started');
  },
  2 * MINUTE,
);

if (Platform.OS === 'android') {
  test(
    'the system’s Back leads through the stages of a screen that stands alone, then home, and only then out of the app',
    async () => {
      const { navigationRef } = require('@core/services/navigation/navigation-ref');
      const exit = jest.spyOn(BackHandler, 'exitApp').mockReturnValue();
      const goBack = () => act(async () => void DeviceEventEmitter.emit('hardwareBackPress'));
      await openDemo(demoOf('BalanceTransferScreen'));
      // What a sign-in leaves behind when a guest asked for this screen.
      const { name, params } = navigationRef.getCurrentRoute();
      await act(async () => navigationRef.resetRoot({ routes: [{ name, params }] }));
      await app.press('Get started');
      await app.seeNoMore('Get started');
      await goBack();
      await app.see('Get started');
      await goBack();
      expect(navigationRef.getRootState().routes).toEqual([expect.objectContaining({ name: 'HomeTabs' })]);
      expect(exit).not.toHaveBeenCalled();
      await goBack();
      expect(exit).toHaveBeenCalled();
    },
    2 * MINUTE,
  );
}

test(
  'a transfer that ends on another screen leaves that screen in place, and its receipt waits behind it',
  async () => {
    const { navigationRef } = require('@core/services/navigation/navigation-ref');
    const exchange = '/loyalty/wallet/exchange';
    await app.open('TransferPoints', { recordId: 'aeroplan' });
    await app.press('I understand that this transfer is final');
    await app.service.push({ path: exchange, fault: { kind: 'hold' } });
    await app.press(/^Transfer [\d,]+ points$/);
    await app.see('Sending your points.');
    await act(async () => navigationRef.navigate('Referrals'));
    await app.service.clearFaults();
    await app.see('points are on their way');
    expect(navigationRef.getCurrentRoute().name).toBe('Referrals');

    await act(async () => navigationRef.goBack());
    await app.see('Transfer complete');
    expect(await app.service.countOf(exchange)).toBe(1);
  },
  2 * MINUTE,
);

test(
  'a booking whose response never reached this phone is among the trips',
  async () => {
    await app.open('YourTrips');
    await app.see('Upcoming');
    // The page may still be reading the trips, and doesn't ask twice at once.
    await app.settle();
    expect(app.text()).not.toContain('1 ride');
    await getParams(app.service.origin, demoOf('BlacklaneConfirmation'));
    await app.open('YourTrips');
    await app.see('1 ride');
  },
  2 * MINUTE,
);

test(
  'the change of a flight that was canceled elsewhere leads on in place of being offered again',
  async () => {
    const screen = demoOf('BladeChangeCheckout');
    const { bladeOrderId = '', ...flight } = (await getParams(app.service.origin, screen)) as Record<string, string>;
    await app.open('BladeChangeCheckout', { bladeOrderId, ...flight });
    await app.see('Booked seats');
    const path = `/travel/blade/bookings/${bladeOrderId}/cancellation`;
    const params: DemoScreen['params'] = (ask) => ask('POST', path, { refundMethod: 'ORIGINAL_PAYMENT' });
    await getParams(app.service.origin, { ...screen, params });
    // Whether the other flight costs more depends on the day.
    await app.press(/^(Change for|Confirm change)/);
    await app.press('Got it');
    await app.press('Choose another flight');
    await app.see('This flight can’t be changed anymore');
  },
  2 * MINUTE,
);

/** Android draws a sheet far from the screen that opens it, whose data it still needs. */
test.each<[sheet: string, open: () => Promise<void>, shows: string]>([
  [
    'claim of an award',
    async () => {
      await app.open('ResidentAwards');
      await app.press(/^Referral Offer/);
      await app.press('$60 off rent');
      await app.press('Deposit award');
    },
    'Award deposited',
  ],
  [
    'question about a repeated card payment',
    async () => {
      for (const _ of ['first', 'repeated']) {
        await openDemo(demoOf('CardPaymentScreen'));
        await app.press(/^Other amount/);
        await app.fill('Amount', '5.55');
        await app.press('Continue');
        await app.press('Review');
        await app.press('Pay $5.55');
        await app.see('One time payment');
      }
    },
    'Pay $5.55 anyway',
  ],
  [
    'points for a changed hotel stay',
    async () => {
      await openDemo(demoOf('HotelChange'));
      await app.press(/^Choose /);
      await app.press(/^Use points/);
    },
    'Use maximum',
  ],
  [
    'pickup of a ride',
    async () => {
      await openDemo(demoOf('RideInvitationScreen'));
      await app.press(/^Pickup/);
    },
    'Favorites',
  ],
  [
    'ride home from a restaurant',
    async () => {
      await app.open('DiningCheckoutStack', { orderId: 'order-1042' });
      await app.press('Get a ride');
    },
    'Call ride',
  ],
])(
  'the sheet with the %s opens',
  async (_, open, shows) => {
    await open();
    await app.see(shows);
    expect(app.takeFaults()).toEqual([]);
  },
  2 * MINUTE,
);

const TABS = [
  { tab: 'CatalogHome', shows: 'Hello, Ada' },
  { tab: 'NeighborhoodHome', shows: 'Neighborhood favorites' },
  { tab: 'TravelHome', shows: 'Search flights' },
  { tab: 'RentHome', shows: 'Balance due' },
  { tab: 'WalletHome', shows: 'Card balance' },
];

test.each(TABS)(
  'the tab $tab draws its contents',
  async ({ tab, shows }) => {
    await app.open('HomeTabs', { screen: tab });
    await app.see(shows);
    expect(app.takeFaults()).toEqual([]);
  },
  MINUTE,
);

test(
  'every screen and its sheets open for a member who has data for them, in dark and over the keyboard',
  async () => {
    const { completeLogin } = require('@app/teams/platform/features/auth/complete-login');
    const { builtScreens } = require('@app/navigation/screens');
    const { themeTypes } = require('@kit/theme/options');
    const { APP_THEME } = require('@platform/key-value/keys');
    const { zelkStorage } = require('@platform/key-value/zelk-storage');

    const screens = (builtScreens as { name: string }[]).map(
      ({ name }): DemoScreen => demoScreens.get(name) ?? { name, member: 'ada' },
    );
    zelkStorage.setString(APP_THEME, themeTypes.Dark);
    jest.spyOn(Keyboard, 'metrics').mockReturnValue({ screenX: 0, screenY: 364, width: 390, height: 336 });

    const broken: string[] = [];
    let signedIn = 'ada';
    for (const screen of screens.sort((one, other) => one.member.localeCompare(other.member))) {
      const { name, member, shows = '' } = screen;
      if (member !== signedIn) {
        const tokens = await signIn(app.service.origin, member);
        act(() => completeLogin(tokens));
        await app.wait(500);
        signedIn = member;
      }
      await openDemo(screen)
        .then(() => app.settle())
        .then(() => app.see(shows))
        .then(() => app.unfold())
        .catch((failure) => broken.push(`${name}: ${failure.message}`));
      broken.push(...app.takeFaults().map((fault) => `${name}: ${fault}`));
      if ((await app.openSheets()) === 0) continue;
      await app.settle();
      broken.push(...app.takeFaults().map((fault) => `a sheet of ${name}: ${fault}`));
    }
    expect(broken).toEqual([]);
  },
  20 * MINUTE,
);
