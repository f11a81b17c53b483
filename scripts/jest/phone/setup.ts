import 'react-native-gesture-handler/jestSetup';

// Native code that no preset stands in for. The key-value store notices Jest and keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'));
jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock'));
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  randomUUID: () => jest.requireActual('node:crypto').randomUUID(),
}));
jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(async () => ({ granted: false, canAskAgain: true })),
  requestPermissionsAsync: async () => ({ granted: false, canAskAgain: true }),
  getLastNotificationResponse: jest.fn(() => null),
  clearLastNotificationResponse: jest.fn(),
  addNotificationResponseReceivedListener: jest.fn(() => ({ remove() {} })),
}));
jest.mock('react-native-maps', () => require('./react-native-maps'));
process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY = 'key';
jest.mock('@preeternal/react-native-cookie-manager', () => ({
  __esModule: true,
  default: {
    get: async () => ({}),
    set: async () => true,
    clearByName: async () => true,
    clearAll: async () => true,
    flush: async () => {},
  },
}));
jest.mock('react-native-passkeys', () => ({ __esModule: true, isSupported: () => false, create() {}, get() {} }));
jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: 'DateTimePicker',
  DateTimePickerAndroid: { open() {}, dismiss: async () => true },
}));
jest.mock('../../../platform/app-group', () => ({
  appGroup: { setItem: async () => {}, removeItem: async () => {} },
}));
jest.mock('../../../platform/system-bars/navigation-buttons', () => ({ setNavigationButtons() {} }));
jest.mock('react-native-pdf', () => 'Pdf');
jest.mock('expo-audio', () => ({ RecordingPresets: {}, setIsAudioActiveAsync: async () => {} }));
jest.mock('expo-video', () => {
  const player = { play() {}, pause() {}, addListener: () => ({ remove() {} }) };
  return { VideoView: 'VideoView', useVideoPlayer: () => player };
});
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
// Without an installed version the source's own one counts, which is never too old.
jest.mock('expo-application', () => ({ nativeApplicationVersion: null }));

jest.mock('react-native/Libraries/AppState/AppState', () => ({
  __esModule: true,
  default: { currentState: 'active', addEventListener: () => ({ remove() {} }) },
}));
// Nothing has a size in Jest, and sheets open only with one.
jest.mock('../../../design-system/sheets/core/measure', () => ({
  useMeasuredHeight(report: (height: number) => void) {
    const { useLayoutEffect } = jest.requireActual('react');
    useLayoutEffect(() => report(700), []);
    return { ref: { current: null }, onLayout() {} };
  },
}));
// Nor is anything in view without one, and long pages mount only what is.
jest.mock('../../../src/shared/offers/visibility', () => ({
  observeVisibility(_: unknown, listener: (percent: number) => void) {
    const timer = setTimeout(() => listener(100), 0);
    return () => clearTimeout(timer);
  },
}));
