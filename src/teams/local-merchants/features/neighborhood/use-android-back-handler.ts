import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import * as Native from 'react-native';

const SECOND_PRESS_MS = 2000;

/** `onOverlayBack` returns true when it closed something. With nothing to close, it takes two presses to leave the app. */
export function useAndroidBackHandler({ onOverlayBack }: { onOverlayBack: () => boolean }) {
  const navigation = useNavigation();
  const isInFront = useEffectEvent(() => navigation.isFocused());
  const closeOverlay = useEffectEvent(onOverlayBack);

  // Listening anew at each focus would put this before a sheet that is open on the screen.
  useEffect(() => {
    if (Native.Platform.OS !== 'android') return;
    let firstPress: ReturnType<typeof setTimeout> | undefined;
    const subscription = Native.BackHandler.addEventListener('hardwareBackPress', () => {
      if (!isInFront()) return false;
      if (closeOverlay()) return true;
      // Left to the navigator, the press would open the tab before this one.
      if (firstPress) {
        Native.BackHandler.exitApp();
        return true;
      }
      Native.ToastAndroid.show('Press back again to exit', Native.ToastAndroid.SHORT);
      firstPress = setTimeout(() => {
        firstPress = undefined;
      }, SECOND_PRESS_MS);
      return true;
    });
    return () => {
      subscription.remove();
      clearTimeout(firstPress);
    };
  }, []);
}
