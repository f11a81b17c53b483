import { onRetryFailed } from '@platform/connectivity/failed-requests';
import {
  type ComponentType,
  createContext,
  createElement,
  type FunctionComponent,
  type JSXElementConstructor,
  lazy,
  type ReactNode,
  use,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';

/** A part of the app that isn't here yet: its file couldn't be fetched. */
export class NotLoadedError extends Error {}

/**
 * Stands in for a screen that could not be loaded and hands the failure to whatever keeps it from spreading. Only once
 * it is on the page: React draws a screen more than once before that, and each time would load again.
 */
function Unloaded({ error, forget }: { error: unknown; forget(): void }) {
  useLayoutEffect(() => {
    forget();
    throw new NotLoadedError(String(error), { cause: error });
  }, [error, forget]);
  return null;
}

/** What a screen shows until its module is here. */
export const ScreenPlaceholder = createContext<ReactNode>(null);

/** It doesn't suspend: React keeps whatever takes a fallback's place back for 300 ms, and most modules come sooner. */
function makeScreen<Props extends object>(
  load: () => Promise<{ default: JSXElementConstructor<Props> }>,
  loadReceipt?: () => Promise<unknown>,
): JSXElementConstructor<Props> {
  let found: JSXElementConstructor<Props> | undefined;
  let loading: Promise<JSXElementConstructor<Props>> | undefined;
  const forget = () => {
    found = undefined;
    loading = undefined;
  };
  async function loadOrFail() {
    try {
      found = (await load()).default;
      if (loadReceipt) void untilLoaded(whenIdle(loadReceipt))();
    } catch (error) {
      found = () => createElement(Unloaded, { error, forget });
    }
    return found;
  }
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each screen, when it is first opened.
  function LazyScreen(props: Props) {
    const placeholder = use(ScreenPlaceholder);
    const [screen, setScreen] = useState(() => {
      loading ??= loadOrFail();
      return { component: found };
    });
    useEffect(() => {
      let isOpen = true;
      if (!screen.component) void loading?.then((component) => isOpen && setScreen({ component }));
      return () => {
        isOpen = false;
      };
    }, [screen]);
    return screen.component ? createElement(screen.component, props) : placeholder;
  }
  return LazyScreen;
}

/**
 * `getComponent: lazyScreen(() => import('./screens/Trip'))`: the module comes when the screen is first opened, in a
 * browser as a file of its own. After a failed load the next opening tries again.
 *
 * A form names the module of the screen that follows it too, such as a receipt. It comes once the form shows: if the
 * connection goes down right after a payment, the member must not read that something went wrong.
 */
export function lazyScreen<Props extends object>(
  load: () => Promise<{ default: JSXElementConstructor<Props> }>,
  loadReceipt?: () => Promise<unknown>,
): () => JSXElementConstructor<Props> {
  let screen: JSXElementConstructor<Props> | undefined;
  // Hundreds of screens are registered and few are opened.
  return () => {
    screen ??= makeScreen(load, loadReceipt);
    return screen;
  };
}

/** A part of a screen that loads when it is first shown. Where React's own `lazy` stays broken, this one tries again. */
export function lazyPart<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): FunctionComponent<Props> {
  let part: ComponentType<Props> | undefined;
  const forget = () => {
    part = undefined;
  };
  const loadOrFail = () =>
    load().catch((error: unknown) => ({ default: () => createElement(Unloaded, { error, forget }) }));
  return (props) => {
    part ??= lazy(loadOrFail as typeof load) as unknown as ComponentType<Props>;
    return createElement(part, props);
  };
}

const LONGEST_PAUSE_MS = 30_000;

/**
 * For parts that nobody waits for: a connection that is lost for a moment delays them and breaks nothing. They come as soon
 * as it is back.
 */
export function untilLoaded<Module>(load: () => Promise<Module>, pauseMs = 1000): () => Promise<Module> {
  return () =>
    load().catch(async (error: unknown) => {
      console.warn('A part of the app could not be loaded yet', error);
      let stop = () => {};
      await new Promise<unknown>((done) => {
        stop = onRetryFailed(done);
        setTimeout(done, pauseMs);
      });
      stop();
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
