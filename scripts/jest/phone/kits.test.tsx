import { OfferVideo } from '@app/shared/offers/OfferVideo';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { pages } from '@kit/gallery/pages';
import { CoreImage } from '@kit/images/CoreImage';
import { FONT } from '@kit/tokens/typography';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { inAppBrowser } from '@platform/in-app-browser';
import { requestLocationPermission } from '@platform/location';
import { configureLocation } from '@platform/location/settings';
import { passkeys } from '@platform/passkeys';
import { IssuerPage } from '@platform/three-ds/IssuerPage';
import { PAGE_ENDED } from '@platform/three-ds/types';
import { Video } from '@platform/video';
import { WebView } from '@platform/web-view';
import { showSystemView } from '@platform/window-overlay/system-views';
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { Image } from 'expo-image';
import { useVideoPlayer } from 'expo-video';
import type { ReactNode } from 'react';
import { AppState, BackHandler, DeviceEventEmitter, Platform } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';

async function render(element: ReactNode, nativeView = {}): Promise<ReactTestRenderer> {
  let rendered: ReactTestRenderer | undefined;
  await act(async () => {
    rendered = create(<GestureHandlerRootView>{element}</GestureHandlerRootView>, { createNodeMock: () => nativeView });
  });
  return rendered as ReactTestRenderer;
}

test.each(pages.filter(({ group }) => group === 'Kits'))('the gallery page "$title" renders', async ({ load }) => {
  const { default: Page } = await load();
  const page = await render(<Page />);
  expect(page.root.findAllByType('Text' as never).length).toBeGreaterThan(0);
  act(() => page.unmount());
});

test('a web view hears only its own origin and loads only web addresses', async () => {
  const onMessage = jest.fn();
  const { root } = await render(
    <WebView
      source={{ uri: 'https://partner.test/sign-in' }}
      accessibilityLabel="Partner"
      shouldNavigate={(url) => !url.includes('code=')}
      onMessage={onMessage}
    />,
  );
  const { props } = root.findByType('WebView' as never);
  for (const url of ['https://partner.test.evil.test/', 'http://partner.test/', 'https://partner.test/done']) {
    props.onMessage({ nativeEvent: { url, data: url } });
  }
  expect(onMessage.mock.calls).toEqual([['https://partner.test/done']]);

  const addresses = [
    'https://partner.test/terms',
    'https://zelk.test/?code=1',
    'file:///etc/hosts',
    'zelkrewards://rent',
  ];
  const loaded = addresses.filter((url) => props.onShouldStartLoadWithRequest({ url, isTopFrame: true }));
  expect(loaded).toEqual(['https://partner.test/terms']);
});

test('a link to a window of its own leaves the page in a web view as it is', async () => {
  const open = jest.spyOn(inAppBrowser, 'open').mockResolvedValue();
  const { root } = await render(
    <WebView source={{ uri: 'https://store.test/checkout' }} accessibilityLabel="Checkout" />,
  );
  const { onOpenWindow } = root.findByType('WebView' as never).props;
  for (const targetUrl of ['https://store.test/terms', 'file:///etc/hosts'])
    onOpenWindow({ nativeEvent: { targetUrl } });
  expect(open.mock.calls).toEqual([['https://store.test/terms']]);
});

test('a web page that refuses a password stays for another try, unless it fails or is the first one', async () => {
  const source = { uri: 'https://partner.test/sign-in' };
  const open = async () => (await render(<WebView source={source} accessibilityLabel="Partner" />)).root;
  const answer = (root: ReactTestInstance, statusCode: number) => {
    const { props } = root.findByType('WebView' as never);
    act(() => props.onHttpError({ nativeEvent: { url: source.uri, statusCode } }));
    return root.findAllByType('WebView' as never).length;
  };
  expect(answer(await open(), 404)).toBe(0);
  const root = await open();
  act(() => root.findByType('WebView' as never).props.onLoad({ nativeEvent: { url: source.uri } }));
  expect([401, 503].map((status) => answer(root, status))).toEqual([1, 0]);
});

test('a video goes on when the member returns to the app, unless it has ended', async () => {
  const player = useVideoPlayer(null);
  const play = jest.spyOn(player, 'play');
  const listen = jest.spyOn(player, 'addListener');
  const follow = jest.spyOn(AppState, 'addEventListener');
  const { unmount } = await render(<Video uri="https://clips.test/round.mp4" />);
  const comeBack = () => follow.mock.lastCall?.[1]('active');
  comeBack();
  expect(play).toHaveBeenCalledTimes(2);
  const end = listen.mock.calls.find(([event]) => event === 'playToEnd')?.[1] as () => void;
  end();
  comeBack();
  expect(play).toHaveBeenCalledTimes(2);
  act(() => unmount());
});

test('a video with the system’s controls stops under another screen, and starts again only by the member', async () => {
  const player = useVideoPlayer(null);
  const play = jest.spyOn(player, 'play').mockClear();
  const pause = jest.spyOn(player, 'pause');
  const clip = (isPaused: boolean) => <Video uri="https://clips.test/article.mp4" hasControls isPaused={isPaused} />;
  const { update, unmount } = await render(clip(false));
  for (const isPaused of [true, false])
    act(() => update(<GestureHandlerRootView>{clip(isPaused)}</GestureHandlerRootView>));
  expect([play, pause].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  act(() => unmount());
});

test('a video stops under a page that a link opens in an iPhone’s browser', async () => {
  const pause = jest.spyOn(useVideoPlayer(null), 'pause').mockClear();
  const { unmount } = await render(<Video uri="https://clips.test/post.mp4" />);
  expect(pause).not.toHaveBeenCalled();
  const { promise: page, resolve: close } = Promise.withResolvers<void>();
  await act(async () => void showSystemView(() => page));
  // Android stops the videos of an app that another one covers.
  expect(pause).toHaveBeenCalledTimes(Platform.OS === 'ios' ? 1 : 0);
  await act(async () => close());
  act(() => unmount());
});

test.each([true, false])('a video that repeats lets the phone lock (repeats: %s)', async (isLooping) => {
  await render(<Video uri="https://clips.test/cover.mp4" isMuted isLooping={isLooping} />);
  expect(useVideoPlayer(null).keepScreenOnWhilePlaying).toBe(!isLooping);
});

test('the member’s music goes on after the last video with sound', async () => {
  const setActive = jest.spyOn(require('expo-audio'), 'setIsAudioActiveAsync');
  const { update, unmount } = await render(<Video uri="https://clips.test/round-1.mp4" />);
  expect(useVideoPlayer(null).audioMixingMode).toBe(Platform.OS === 'ios' ? 'auto' : 'duckOthers');
  jest.useFakeTimers();
  act(() => update(<Video uri="https://clips.test/round-2.mp4" />));
  jest.runAllTimers();
  expect(setActive).not.toHaveBeenCalled();
  act(() => unmount());
  jest.runAllTimers();
  expect(setActive.mock.calls).toEqual(Platform.OS === 'ios' ? [[false]] : []);
  jest.useRealTimers();
});

test('a card’s moving picture stands still out of sight', async () => {
  const observe = jest.spyOn(require('@app/shared/offers/visibility'), 'observeVisibility').mockReturnValue(() => {});
  const { root } = await render(<OfferVideo url="https://clips.test/cover.mp4" />);
  await act(async () => void (await import('@platform/video')));
  const isPaused = () => root.findByType(Video).props.isPaused;
  expect(isPaused()).toBe(true);
  const report = observe.mock.lastCall?.[1] as (percent: number) => void;
  act(() => report(40));
  expect(isPaused()).toBe(false);
  act(() => report(0));
  expect(isPaused()).toBe(true);
});

test('a card issuer’s check may end on another of its hosts', async () => {
  const onEnd = jest.fn();
  const { root } = await render(<IssuerPage acsUrl="https://issuer.test/acs" encodedCReq="abc" onEnd={onEnd} />);
  const { onMessage } = root.findByType('WebView' as never).props;
  onMessage({ nativeEvent: { url: 'https://notify.test/ended', data: PAGE_ENDED } });
  expect(onEnd).toHaveBeenCalled();
});

if (Platform.OS === 'android') {
  test('a web page that the system ended in the background opens again where it was', async () => {
    const { root } = await render(
      <WebView source={{ uri: 'https://partner.test/sign-in' }} accessibilityLabel="Partner" />,
    );
    const view = () => root.findByType('WebView' as never).props;
    act(() => view().onNavigationStateChange({ url: 'https://partner.test/code' }));
    expect(view().source.uri).toBe('https://partner.test/sign-in');
    act(() => view().onRenderProcessGone({ nativeEvent: { didCrash: false } }));
    expect(view().source.uri).toBe('https://partner.test/code');
  });

  test('the system’s Back leads to the web page before, and out of the view from the first one', async () => {
    const goBack = jest.fn();
    const exit = jest.spyOn(BackHandler, 'exitApp').mockReturnValue();
    const { root } = await render(
      <WebView source={{ uri: 'https://store.test/address' }} accessibilityLabel="Checkout" />,
      { goBack },
    );
    const view = root.findByType('WebView' as never);
    const openPage = (url: string, canGoBack: boolean) =>
      act(() => view.props.onNavigationStateChange({ url, canGoBack }));
    openPage('https://store.test/payment', true);
    DeviceEventEmitter.emit('hardwareBackPress');
    expect(goBack).toHaveBeenCalledTimes(1);
    expect(exit).not.toHaveBeenCalled();
    openPage('https://store.test/address', false);
    DeviceEventEmitter.emit('hardwareBackPress');
    expect(goBack).toHaveBeenCalledTimes(1);
    expect(exit).toHaveBeenCalled();
  });

  test('the system’s Back leaves the check of a card’s issuer, whose posted pages can’t be shown again', async () => {
    const goBack = jest.fn();
    const issuer = <IssuerPage acsUrl="https://issuer.test/acs" encodedCReq="abc" onEnd={() => {}} />;
    const { root } = await render(issuer, { goBack });
    const { onNavigationStateChange } = root.findByType('WebView' as never).props;
    act(() => onNavigationStateChange({ url: 'https://issuer.test/code', canGoBack: true }));
    DeviceEventEmitter.emit('hardwareBackPress');
    expect(goBack).not.toHaveBeenCalled();
  });

  test('the system asks for the day, then the time, and the result keeps to the bounds', async () => {
    const [minimumDate, tooEarly] = [new Date('2027-03-09T15:00:00Z'), new Date('2027-03-09T08:00:00Z')];
    const open = jest
      .spyOn(DateTimePickerAndroid, 'open')
      .mockImplementation(({ onValueChange }) => onValueChange?.({} as never, tooEarly));
    const onResult = jest.fn();
    const options = { mode: 'datetime', value: minimumDate, minimumDate } as const;
    await render(<DateTimePickerDialog isOpen title="Pickup" {...options} onResult={onResult} />);
    expect(open.mock.calls.map(([{ mode }]) => mode)).toEqual(['date', 'time']);
    expect(onResult.mock.calls).toEqual([[{ type: 'set', date: minimumDate }]]);
  });
}

test('a picture that the local service names by its path gets a full URL', async () => {
  const picture = await render(<CoreImage source={{ uri: '/-/pictures/dish/sushi/1' }} />);
  expect(picture.root.findByType(Image).props.source.uri).toMatch(/^http:\/\/[^/]+\/-\/pictures\/dish\/sushi\/1$/);
});

test('a screen reader stops only at pictures that have a name', async () => {
  const names = ['Osteria Lina', '', undefined];
  const pictures = await render(names.map((alt, index) => <CoreImage key={index} alt={alt} />));
  expect(pictures.root.findAllByType(Image).map(({ props }) => props.accessible)).toEqual([true, false, false]);
});

test('a picture that was lost with the connection is loaded again when that is back', async () => {
  const picture = await render(<CoreImage source={{ uri: 'https://i.test/lina.png' }} />);
  const lost = picture.root.findByType(Image);
  await act(async () => lost.props.onError({ error: 'The connection was lost' }));
  expect(picture.root.findByType(Image)).toBe(lost);
  await act(async () => retryFailed());
  expect(picture.root.findByType(Image)).not.toBe(lost);
});

test('the numbers of a contact are labeled in words', async () => {
  const phones = ['workMobile', 'iPhone', 'McDonald’s', undefined].map((label, id) => ({ id, label }));
  const Contact = { getAllDetails: async () => [{ phones }] };
  jest.doMock('expo-contacts', () => ({ Contact, ContactField: {}, ContactsSortOrder: {} }));
  const [contact] = await require('@platform/contacts').contactsKit.list();
  const labels = contact.phoneNumbers.map(({ label }: { label: string }) => label);
  expect(labels).toEqual(['work mobile', 'iPhone', 'McDonald’s', '']);
});

test('the camera is asked for again on Android, where only that tells whether the member changed the setting', async () => {
  jest.doMock('expo-camera', () => ({
    Camera: { getCameraPermissionsAsync: async () => ({ granted: false, canAskAgain: false }) },
  }));
  const known = await require('@platform/camera-permission').cameraPermission.check();
  expect(known).toBe(Platform.OS === 'android' ? 'denied' : 'blocked');
});

test('an Android phone whose position is off for all apps offers to switch it on', async () => {
  const enableNetworkProviderAsync = jest.fn(() => Promise.reject(new Error('The member declined')));
  jest.doMock('expo-location', () => ({
    requestForegroundPermissionsAsync: async () => ({ granted: true }),
    hasServicesEnabledAsync: jest.fn(async () => false).mockResolvedValueOnce(true),
    enableNetworkProviderAsync,
  }));
  configureLocation({ skipPermissionRequests: false, authorizationLevel: 'whenInUse' });
  expect(await requestLocationPermission()).toBe('granted');
  expect(enableNetworkProviderAsync).not.toHaveBeenCalled();
  expect(await requestLocationPermission()).toBe('granted');
  expect(enableNetworkProviderAsync).toHaveBeenCalledTimes(Platform.OS === 'android' ? 1 : 0);
});

test('a phone asks for its own passkey at a sign-in until that one is deleted', async () => {
  const kit = require('react-native-passkeys');
  jest.spyOn(kit, 'create').mockResolvedValue({ id: 'made-here', response: {} });
  const ask = jest.spyOn(kit, 'get').mockResolvedValue({ id: 'made-here', response: {} });
  await passkeys.create({} as never);
  for (const credentialId of ['on-another-phone', 'made-here']) {
    await passkeys.get({} as never, true);
    await passkeys.signalUnknownCredential({ rpId: '', credentialId }).catch(() => {});
  }
  await expect(passkeys.get({} as never, true)).rejects.toMatchObject({ error: 'no-credentials' });
  expect(ask).toHaveBeenCalledTimes(2);
});

test('a device goes by the name that its owner knows it by', () => {
  const [facts, name] = {
    ios: [{ manufacturer: 'Apple', modelId: 'iPhone12,8', modelName: 'iPhone SE (2nd generation)' }, 'iPhone SE'],
    android: [{ manufacturer: 'samsung', modelId: null, modelName: 'SM-S928U' }, 'Samsung SM-S928U'],
  }[Platform.OS as 'ios' | 'android'];
  jest.isolateModules(() => {
    jest.doMock('expo-device', () => facts);
    expect(require('@platform/device').getDeviceFacts().name).toBe(name);
  });
});

test('the fonts of card numbers and emphasized words are there before the first text, which a phone keeps as it is', async () => {
  const loadAsync = jest.fn(async (_fonts: object) => {});
  await jest.isolateModulesAsync(async () => {
    jest.doMock('expo-font', () => ({ loadAsync }));
    await require('@kit/typography/fonts').loadTextFonts();
  });
  const [first, last] = [loadAsync.mock.calls[0]?.[0], loadAsync.mock.lastCall?.[0]];
  expect(Object.keys(last ?? {})).toContain(FONT.monoRegular);
  // Android slants the upright letters.
  const italics = { fontFamily: FONT.regular, fontDefinitions: [{}, { style: 'italic' }] };
  if (Platform.OS === 'ios') expect(first).toMatchObject([italics]);
});
