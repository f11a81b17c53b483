import { MapMarker, MapView } from '@platform/map';
import { MapClusters } from '@platform/map/MapClusters';
import type { MapHandle } from '@platform/map/types';
import { createRef } from 'react';
import { Platform, Text } from 'react-native';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';

const place = (id: string, latitude: number, longitude = -74) => ({ id, latitude, longitude });
const places = [
  place('a', 40.7),
  place('b', 40.701),
  place('c', 40.7035),
  place('far away', 48),
  place('nowhere', Number.NaN),
];

test('the map clusters what is in view, and a press on a cluster shows each of its places', async () => {
  const animateToRegion = jest.fn();
  const onIdle = jest.fn();
  const map = createRef<MapHandle>();
  const drawMap = (separateId?: string, colorScheme: 'light' | 'dark' = 'light') => (
    <MapView
      ref={map}
      label="Map"
      colorScheme={colorScheme}
      initialTarget={{ center: place('', 40.7), zoom: 12 }}
      onIdle={onIdle}
    >
      <MapClusters
        items={places}
        separateId={separateId}
        renderCluster={(count) => <Text>{count}</Text>}
        renderItem={(item) => (
          <MapMarker point={item} label={item.id}>
            <Text>{item.id}</Text>
          </MapMarker>
        )}
      />
    </MapView>
  );
  let renderer: ReactTestRenderer | undefined;
  await act(async () => {
    renderer = create(drawMap(), { createNodeMock: () => ({ animateToRegion }) });
  });
  const { root, update, unmount } = renderer as ReactTestRenderer;
  const all = (type: string): ReactTestInstance[] => root.findAll((node) => node.type === type);
  const labels = () => all('NativeMarker').map(({ props }) => props.accessibilityLabel);

  const [frame] = root.findAll(({ props }) => props.onLayout);
  act(() => frame?.props.onLayout({ nativeEvent: { layout: { width: 390, height: 600 } } }));
  // A native map ignores what it is told before it is ready.
  map.current?.moveTo({ center: place('', 40.7003) });
  expect(animateToRegion).not.toHaveBeenCalled();
  act(() => all('NativeMap')[0]?.props.onMapReady());
  expect(animateToRegion).toHaveBeenCalledWith(expect.objectContaining({ latitude: 40.7003 }), 0);
  expect(labels()).toEqual(['3 places']);
  act(() => update(drawMap('b')));
  expect(labels()).toEqual(['2 places', 'b']);
  act(() => update(drawMap()));

  act(() => all('NativeMarker')[0]?.props.onPress());
  const [region] = animateToRegion.mock.lastCall;
  act(() => all('NativeMap')[0]?.props.onRegionChangeComplete(region, {}));
  expect(labels().sort()).toEqual(['a', 'b', 'c']);
  expect(onIdle).toHaveBeenLastCalledWith(expect.objectContaining({ region }), { isGesture: false });

  // A new color scheme may take a new native map, which begins where the member is.
  const drawn = all('NativeMap')[0];
  act(() => update(drawMap(undefined, 'dark')));
  const isNew = all('NativeMap')[0] !== drawn;
  expect(isNew).toBe(Platform.OS === 'android');
  if (isNew) expect(all('NativeMap')[0]?.props.initialRegion).toEqual(region);
  expect(labels().sort()).toEqual(['a', 'b', 'c']);
  act(() => unmount());
});

if (Platform.OS === 'android') {
  test('a build without a map key draws no native map, and tells the lists beside it what lies in view', async () => {
    const key = process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY;
    delete process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY;
    const [map, onReady, onIdle] = [createRef<MapHandle>(), jest.fn(), jest.fn()];
    const initialTarget = { center: place('', 40.7), zoom: 12 };
    const props = { ref: map, label: 'Map', colorScheme: 'light', initialTarget, onReady, onIdle } as const;
    let renderer: ReactTestRenderer | undefined;
    await act(async () => {
      renderer = create(<MapView {...props} />);
    });
    const { root, toJSON } = renderer as ReactTestRenderer;
    const [frame] = root.findAll(({ props }) => props.onLayout);
    act(() => frame?.props.onLayout({ nativeEvent: { layout: { width: 390, height: 600 } } }));
    expect(JSON.stringify(toJSON())).not.toContain('NativeMap');
    expect(JSON.stringify(toJSON())).toContain('Map unavailable');
    expect(onReady).toHaveBeenCalledWith(expect.objectContaining({ zoom: 12 }));

    map.current?.moveTo({ center: { latitude: 48, longitude: 2 } });
    expect(onIdle.mock.calls[0]?.[0]).toMatchObject({ center: { latitude: 48 }, zoom: 12 });
    process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY = key;
  });
}
