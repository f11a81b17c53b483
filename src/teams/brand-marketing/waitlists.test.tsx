import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import ExperienceDetailScreen from './features/experiences/screens/ExperienceDetailScreen';
import SwagProductDetailScreen from './features/merch/screens/SwagProductDetailScreen';

const product = (isSoldOut: boolean) => ({
  id: 'tee',
  slug: 'tee',
  title: 'Tee',
  variants: [{ id: 'tee-m', displayName: 'M', priceCents: 38_00, isSoldOut }],
});

const experience = (isSoldOut: boolean) => {
  const seat = { ticketOptionId: 'seat', occurrenceId: 'tonight', minQuantity: 1, maxQuantity: 2 };
  const ticketOptions = [{ ...seat, availability: isSoldOut ? 0 : 2 }];
  return {
    id: 'supper',
    title: 'Supper',
    metadata: { bookingStartTime: '2026-01-01T00:00:00Z' },
    quantities: { 1: { isAvailable: !isSoldOut } },
    occurrences: [{ occurrenceId: 'tonight', startsAt: '2099-03-01T00:30:00Z', ticketOptions }],
  };
};

test.each<[string, ComponentType<never>, params: object, (isSoldOut: boolean) => { id: string }]>([
  ['product', SwagProductDetailScreen, { identifier: 'tee' }, product],
  ['experience', ExperienceDetailScreen, { id: 'supper' }, experience],
])(
  'the email about free spots or stock holds on the page of the %s, too, that was left open',
  async (_, Page, params, toRecord) => {
    let isSoldOut = true;
    const get = async ({ url }: FetcherRequest) => {
      const record = toRecord(isSoldOut);
      if (url.endsWith(`/${record.id}`)) return { data: record };
      return { data: url.endsWith('-bookings') ? [] : {} };
    };
    const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    followDeviceSignals(store);
    renderScreen(store, { Page }, { params });
    await screen.findByRole('button', { name: 'Notify me' });

    isSoldOut = false;
    await leaveAndReturn();
    await screen.findByRole('button', { name: /^(Add to cart|Checkout)/ });
  },
);
