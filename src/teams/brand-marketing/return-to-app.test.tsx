import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { JoinAmbrelCard } from './features/circle/parts/JoinAmbrelCard';
import AmbrelEntryFlow from './features/circle/screens/AmbrelEntryFlow';
import AmbrelFeedDetailScreen from './features/circle/screens/AmbrelFeedDetail';
import ExperiencesSection from './features/experiences/parts/ExperiencesSection';
import ExperienceBookingsScreen from './features/experiences/screens/ExperienceBookingsScreen';
import { HubHero } from './features/member-day/hub/HubHero';
import SwagCheckoutConfirmationScreen from './features/merch/screens/SwagCheckoutConfirmationScreen';
import SwagOrderScreen from './features/merch/screens/SwagOrderScreen';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

const booking = { id: '1', experienceId: 'dinner', title: 'Dinner', startsAt: '2099-01-01T20:00:00Z' };
const order = { id: '1', orderNumber: 'Z1', lineItems: [], subtotalCents: 0, totalCents: 0 };
const experienceWith = (availability: number) => ({
  id: 'dinner',
  title: 'Dinner',
  media: [],
  merchant: {},
  metadata: { bookingStartTime: '2020-01-01T12:00:00Z' },
  quantities: { 1: { isAvailable: availability > 0 } },
  occurrences: [
    {
      occurrenceId: 'night',
      startsAt: '2099-01-01T20:00:00Z',
      ticketOptions: [
        {
          ticketOptionId: 'seat',
          occurrenceId: 'night',
          availability,
          minQuantity: 1,
          maxQuantity: 2,
          costCents: 2000,
        },
      ],
    },
  ],
});
const offer = { offerId: 'dinner', offerValue: { type: 'CREDIT' } };
const campaigns = (status: string) => ({ campaigns: [{ campaignId: 'lina', ranked: [{ ...offer, status }] }] });
const blogPost = {
  id: 'table',
  title: 'The kitchen table',
  tags: [],
  publishDateTime: '2026-01-01T12:00:00Z',
  content: [],
  campaignId: 'lina',
  benefitCtas: [
    { state: 'ISSUED', ctaText: 'How to use it', sheetId: 'how-to' },
    { state: 'REDEEMED', ctaText: 'Enjoyed' },
  ],
};

interface Case {
  Screen: ComponentType<never>;
  params?: object;
  path: string;
  before: [answer: unknown, text: string];
  after: [answer: unknown, text: string | RegExp];
}

test.each<[string, Case]>([
  [
    'a decided application to the circle',
    {
      Screen: JoinAmbrelCard,
      path: '/ambrel/membership',
      before: [{ isAmbrel: false, applicationStatus: 'PENDING' }, 'Your application is in review'],
      after: [{ isAmbrel: true }, 'New stories and gifts from your neighborhood'],
    },
  ],
  [
    'a circle’s credit that was used at the restaurant',
    {
      Screen: AmbrelFeedDetailScreen,
      params: { postId: 'table', blogPost },
      path: '/ambrel/campaigns',
      before: [campaigns('ISSUED'), 'How to use it'],
      after: [campaigns('REDEEMED'), 'Enjoyed'],
    },
  ],
  [
    'a reminder of the member day that was sent',
    {
      Screen: () => <HubHero isVellora={false} />,
      path: '/vellora/reminder',
      before: [{ isOn: true }, 'We’ll text you'],
      after: [{ isOn: false }, 'Notify me'],
    },
  ],
  [
    'an experience that its host has canceled',
    {
      Screen: ExperienceBookingsScreen,
      path: '/experience-bookings',
      before: [[{ ...booking, status: 'PURCHASED' }], 'Dinner'],
      after: [[{ ...booking, status: 'CANCELLED' }], / · Canceled$/],
    },
  ],
  [
    'an order that was shipped',
    {
      Screen: SwagOrderScreen,
      params: { orderId: '1' },
      path: '/collection/orders/1',
      before: [{ ...order, status: 'CONFIRMED' }, 'Confirmed'],
      after: [{ ...order, status: 'SHIPPED' }, 'On its way'],
    },
  ],
  [
    'a confirmed order that was canceled',
    {
      Screen: SwagCheckoutConfirmationScreen,
      params: { orderId: '1' },
      path: '/collection/orders/1',
      before: [{ ...order, status: 'CONFIRMED' }, 'Order confirmed'],
      after: [{ ...order, status: 'CANCELLED' }, 'Canceled'],
    },
  ],
  [
    'an experience that has filled up',
    {
      Screen: ExperiencesSection,
      path: '/experiences',
      before: [[experienceWith(20)], 'Dinner'],
      after: [[experienceWith(0)], 'Sold out'],
    },
  ],
])('a page that was left open shows %s once the member returns', async (_, { Screen, params, path, before, after }) => {
  let answer = before[0];
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith(path)) return { data: answer };
    return { data: url.endsWith('/ambrel/membership') ? { isAmbrel: true } : { tags: {} } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  followDeviceSignals(store);
  renderScreen(store, { Screen }, { params });
  await screen.findByText(before[1]);
  answer = after[0];
  await leaveAndReturn();
  await screen.findByText(after[1]);
});

test.each<[string, ComponentType<never>, object | undefined, string]>([
  ['a story', AmbrelFeedDetailScreen, { postId: 'table', blogPost }, 'The kitchen table'],
  ['the way to the circle', JoinAmbrelCard, undefined, 'New stories and gifts from your neighborhood'],
  ['the circle’s welcome', AmbrelEntryFlow, undefined, 'Don’t show again'],
])('%s stays for a member who returns after hours, but without a connection', async (_, Screen, params, text) => {
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/ambrel/membership') ? { isAmbrel: true } : { tags: {}, campaigns: [] },
  }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  followDeviceSignals(store);
  renderScreen(store, { Screen }, { params });
  await screen.findByText(text);
  get.mockClear();
  get.mockRejectedValue({ isAxiosError: true, request: {} });
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3 * 3_600_000);
  await leaveAndReturn();
  clock.mockRestore();
  expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: expect.stringMatching(/membership$/) }));
  screen.getByText(text);
});
