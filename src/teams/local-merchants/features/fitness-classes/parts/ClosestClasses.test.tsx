import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClosestClasses } from './ClosestClasses';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('@core/features/location/use-effective-location', () => ({ useEffectiveLocation: () => ({}) }));

const studioOf = (brand: string, classes: [title: string, hours: number, availability?: object][]) => ({
  brand,
  locations: [
    {
      location: { zelkLocationId: brand, name: brand, coordinates: { latitude: 0, longitude: 0 } },
      classes: classes.map(([title, hours, availability]) => ({
        zelkClassId: title,
        brand,
        summaryDetails: { title, startDateTime: new Date(Date.now() + hours * HOUR_MS).toISOString(), availability },
      })),
    },
  ],
});

test('only classes that can still be booked are suggested', async () => {
  const free = { canBook: true, availableSpots: 3 };
  const locationsByBrand = [
    studioOf('form', [
      ['Begun', -1, free],
      ['Full', 1, { canBook: false, availableSpots: 0 }],
      ['Reformer', 2, free],
    ]),
    // The gym keeps its own list of spots.
    studioOf('equinox', [['Yoga', 3]]),
  ];
  const get = async ({ url }: { url: string }) => ({
    data: url === '/fitness/nearby-classes' ? { locationsByBrand } : {},
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ClosestClasses />
    </Provider>,
  );
  await screen.findByText('Reformer');
  expect(['Begun', 'Full', 'Yoga'].filter((title) => screen.queryByText(title))).toEqual(['Yoga']);
});
