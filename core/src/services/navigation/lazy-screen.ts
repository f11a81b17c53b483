import { type ComponentType, lazy } from 'react';

type ScreenModule = { default: ComponentType<never> };

/**
 * `getComponent: lazyScreen(() => import('./screens/Trip'))`: the module comes when the screen is first opened, in a
 * browser as a file of its own. After a failed load the next opening tries again.
 */
export function lazyScreen(load: () => Promise<ScreenModule>): () => ComponentType<never> {
  let screen: ComponentType<never> | undefined;
  const loadOrForget = () =>
    load().catch((error: unknown) => {
      screen = undefined;
      throw error;
    });
  return () => {
    screen ??= lazy(loadOrForget as never) as unknown as ComponentType<never>;
    return screen;
  };
}
