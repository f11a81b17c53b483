import {
  type ComponentType,
  createElement,
  type FunctionComponent,
  type JSXElementConstructor,
  lazy,
  useLayoutEffect,
} from 'react';

/**
 * Stands in for a screen that could not be loaded and hands the failure to whatever keeps it from spreading. Only once
 * it is on the page: React draws a screen more than once before that, and each time would load again.
 */
function Unloaded({ error, forget }: { error: unknown; forget(): void }) {
  useLayoutEffect(() => {
    forget();
    throw error;
  }, [error, forget]);
  return null;
}

/**
 * `getComponent: lazyScreen(() => import('./screens/Trip'))`: the module comes when the screen is first opened, in a
 * browser as a file of its own. After a failed load the next opening tries again.
 */
export function lazyScreen<Props>(
  load: () => Promise<{ default: JSXElementConstructor<Props> }>,
): () => JSXElementConstructor<Props> {
  let screen: JSXElementConstructor<Props> | undefined;
  const forget = () => {
    screen = undefined;
  };
  const loadOrFail = () =>
    load().catch((error: unknown) => ({ default: () => createElement(Unloaded, { error, forget }) }));
  return () => {
    screen ??= lazy(loadOrFail as never) as unknown as JSXElementConstructor<Props>;
    return screen;
  };
}

/** The same for a part of a screen: where React's own `lazy` stays broken, this one loads when it is tried again. */
export function lazyPart<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): FunctionComponent<Props> {
  const getPart = lazyScreen(load);
  return (props) => createElement(getPart(), props);
}

const LONGEST_PAUSE_MS = 30_000;

/** For parts that nobody waits for: a connection that is lost for a moment delays them and breaks nothing. */
export function untilLoaded<Module>(load: () => Promise<Module>, pauseMs = 1000): () => Promise<Module> {
  return () =>
    load().catch(async (error: unknown) => {
      console.warn('A part of the app could not be loaded yet', error);
      await new Promise((done) => setTimeout(done, pauseMs));
      return untilLoaded(load, Math.min(pauseMs * 2, LONGEST_PAUSE_MS))();
    });
}

const LONGEST_WORK_MS = 1000;

/** For what the first screen does without: its files are asked for once that screen is drawn and answers. */
export function whenIdle<Module>(load: () => Promise<Module>): () => Promise<Module> {
  return async () => {
    await new Promise<unknown>((done) => {
      if (typeof requestIdleCallback === 'function') requestIdleCallback(done, { timeout: LONGEST_WORK_MS });
      else setTimeout(done);
    });
    return load();
  };
}
