import { navigationRef } from '@core/services/navigation/navigation-ref';

const isOpen = (name: string) =>
  navigationRef.isReady() && navigationRef.getRootState()?.routes.some((route) => route.name === name) === true;

/**
 * Ends what waits for a screen once the screen is gone. The screen says so itself, unless it never came up: its part of
 * the app could not be loaded, and the member has closed what stood in its place.
 */
export function endWithScreen(name: string, waiting: Promise<unknown>, end: () => void): void {
  let hasBeenOpen = isOpen(name);
  const stop = navigationRef.addListener('state', () => {
    if (isOpen(name)) hasBeenOpen = true;
    else if (hasBeenOpen) end();
  });
  waiting.then(stop, stop);
}
