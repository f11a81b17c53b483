import { renderScreen } from '@app/navigation/test-support';
import { MapLocationProvider } from '@app/shared/tabs/map-location';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { PlacesHeading } from './PlacesHeading';

function Places() {
  const [category, setCategory] = useState<string>();
  return (
    <>
      <button type="button" onClick={() => setCategory('Dining')}>
        Dining
      </button>
      <PlacesHeading
        category={category}
        count={category ? 9 : 26}
        isAway={false}
        onExplore={category ? () => {} : undefined}
      />
    </>
  );
}

test('a screen reader says how many places a category has, whose number the page leaves out', async () => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Places }, { wrapper: MapLocationProvider });
  fireEvent.click(screen.getByText('Dining'));
  expect((await screen.findByText('9 results')).closest('[aria-live=polite]')).toBeTruthy();
});
