import { renderHook } from '@testing-library/react';
import * as Native from 'react-native';
import { useAndroidBackHandler } from './use-android-back-handler';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

test('back closes an overlay first; after that, only a second press within two seconds leaves', () => {
  jest.useFakeTimers();
  jest.replaceProperty(Native.Platform, 'OS', 'android');
  jest.spyOn(Native.BackHandler, 'addEventListener').mockReturnValue({ remove() {} });
  // The browser's side of React Native, which the tests run on, has no toast.
  Object.assign(Native, { ToastAndroid: { show: jest.fn() } });
  const onOverlayBack = jest.fn(() => false).mockReturnValueOnce(true);
  renderHook(() => useAndroidBackHandler({ onOverlayBack }));
  const listener = jest.mocked(Native.BackHandler.addEventListener).mock.calls[0]?.[1] as () => boolean;
  const isHandledAfter = (milliseconds: number) => {
    jest.advanceTimersByTime(milliseconds);
    return listener();
  };
  expect([0, 100, 2100, 1900].map(isHandledAfter)).toEqual([true, true, true, false]);
  expect(jest.mocked(Native.ToastAndroid.show).mock.calls.map(([text]) => text)).toEqual(
    Array(2).fill('Press back again to exit'),
  );
});
