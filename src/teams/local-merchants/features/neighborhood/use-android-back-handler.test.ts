import { renderHook } from '@testing-library/react';
import * as Native from 'react-native';
import { useAndroidBackHandler } from './use-android-back-handler';

jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ isFocused: () => true }) }));

test('back closes an overlay first; after that, only a second press within two seconds leaves the app', () => {
  jest.useFakeTimers();
  jest.replaceProperty(Native.Platform, 'OS', 'android');
  jest.spyOn(Native.BackHandler, 'addEventListener').mockReturnValue({ remove() {} });
  // The browser's side of React Native, which the tests run on, has no toast.
  Object.assign(Native, { ToastAndroid: { show: jest.fn() } });
  const onOverlayBack = jest.fn(() => false).mockReturnValueOnce(true);
  renderHook(() => useAndroidBackHandler({ onOverlayBack }));
  const listener = jest.mocked(Native.BackHandler.addEventListener).mock.calls[0]?.[1] as () => boolean;
  const exit = jest.spyOn(Native.BackHandler, 'exitApp').mockReturnValue();
  const hasLeftAfter = (milliseconds: number) => {
    jest.advanceTimersByTime(milliseconds);
    // What it doesn't handle, the navigator does.
    expect(listener()).toBe(true);
    return exit.mock.calls.length > 0;
  };
  expect([0, 100, 2100, 1900].map(hasLeftAfter)).toEqual([false, false, false, true]);
  expect(jest.mocked(Native.ToastAndroid.show).mock.calls.map(([text]) => text)).toEqual(
    Array(2).fill('Press back again to exit'),
  );
});
