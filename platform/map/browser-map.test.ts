import { waitFor } from '@testing-library/react';
import * as L from 'leaflet';
import { createBrowserMap } from './browser-map';

const HOME = { latitude: 40.68, longitude: -73.97 };
const RESTAURANT = { latitude: 40.685, longitude: -73.975 };

it.each([600, 500])(
  'keeps layers on their places when the page draws no frame of a flight, and the map is then %i high',
  async (height) => {
    // The test's browser has no transforms to detect, and without them the library never animates.
    Object.assign(L.Browser, { any3d: true });
    let resize = () => {};
    jest.spyOn(globalThis, 'ResizeObserver').mockImplementation((onResize) => {
      resize = onResize as () => void;
      return { observe() {}, disconnect() {} } as unknown as ResizeObserver;
    });
    const element = document.createElement('div');
    const setHeight = (value: number) => Object.defineProperty(element, 'clientHeight', { value, configurable: true });
    Object.defineProperty(element, 'clientWidth', { value: 390 });
    setHeight(600);
    const onIdle = jest.fn();
    const map = createBrowserMap(
      element,
      () => ({ initialTarget: { center: HOME, zoom: 15 }, label: 'Map', colorScheme: 'light', onIdle }),
      () => {},
    );
    const marker = L.marker([RESTAURANT.latitude, RESTAURANT.longitude], { icon: L.divIcon() }).addTo(map.leaflet);

    const now = Date.now();
    const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
    map.moveTo({ center: RESTAURANT });
    setHeight(height);
    resize();
    clock.mockReturnValue(now + 450);
    await waitFor(() => expect(map.getViewport()?.center.latitude).toBeCloseTo(RESTAURANT.latitude, 4));
    clock.mockRestore();

    const drawnAt = L.DomUtil.getPosition(marker.getElement() as HTMLElement);
    expect(drawnAt).toEqual(map.leaflet.latLngToLayerPoint(marker.getLatLng()).round());
    expect(onIdle).not.toHaveBeenCalledWith(expect.anything(), { isGesture: true });
    map.destroy();
  },
);
