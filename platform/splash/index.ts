import * as SplashScreen from 'expo-splash-screen';

/** Keeps the splash up after the first frame, and lets it fade when it goes. */
export function keepSplash(fadeMs: number) {
  SplashScreen.preventAutoHideAsync().catch(() => {});
  SplashScreen.setOptions({ fade: true, duration: fadeMs });
}

export function hideSplash() {
  SplashScreen.hideAsync().catch(() => {});
}
