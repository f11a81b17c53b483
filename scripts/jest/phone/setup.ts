import 'react-native-gesture-handler/jestSetup';

// Native code that no preset stands in for. The key-value store notices Jest and keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'));
jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock'));
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('expo-notifications', () => ({
  requestPermissionsAsync: async () => ({ granted: false }),
  getLastNotificationResponse: jest.fn(() => null),
  clearLastNotificationResponse: () => {},
  addNotificationResponseReceivedListener: () => ({ remove() {} }),
}));
jest.mock('react-native-maps', () => require('./react-native-maps'));
jest.mock('react-native-passkeys', () => ({ isSupported: () => false }));
jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: 'DateTimePicker',
  DateTimePickerAndroid: { open() {}, dismiss: async () => true },
}));
jest.mock('react-native-pdf', () => 'Pdf');
jest.mock('expo-audio', () => ({ RecordingPresets: {} }));
jest.mock('expo-video', () => {
  const player = { play() {}, pause() {}, addListener: () => ({ remove() {} }) };
  return { VideoView: 'VideoView', useVideoPlayer: () => player };
});
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
// Without an installed version the source's own one counts, which is never too old.
jest.mock('expo-application', () => ({ nativeApplicationVersion: null }));
