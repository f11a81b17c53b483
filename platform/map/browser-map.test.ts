import { waitFor } from '@testing-library/react';
import * as L from 'leaflet';
import { createBrowserMap } from './browser-map';

const HOME = { latitude: 40.68, longitude: -73.97 };
const RESTAURANT = { latitude: 40.685, longitude: -73.975 };

it('keeps layers on their places when the page draws no frame during a move', async () => {
  // The test's browser has no transforms to detect, and without them the library never animates.
  Object.assign(L.Browser, { any3d: true });
  const element = document.createElement('div');
  Object.defineProperties(element, { clientWidth: { value: 390 }, clientHeight: { value: 600 } });
  const map = createBrowserMap(
    element,
    () => ({ initialTarget: { center: HOME, zoom: 15 }, label: 'Map', colorScheme: 'light' }),
    () => {},
  );
  const marker = L.marker([RESTAURANT.latitude, RESTAURANT.longitude], { icon: L.divIcon() }).addTo(map.leaflet);

  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
  map.moveTo({ center: RESTAURANT });
  clock.mockReturnValue(now + 450);
  await waitFor(() => expect(map.getViewport()?.center.latitude).toBeCloseTo(RESTAURANT.latitude, 4));
  clock.mockRestore();

  const drawnAt = L.DomUtil.getPosition(marker.getElement() as HTMLElement);
  expect(drawnAt).toEqual(map.leaflet.latLngToLayerPoint(marker.getLatLng()).round());
  map.destroy();
});
