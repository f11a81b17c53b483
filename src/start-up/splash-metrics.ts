import { startUpMetrics } from '@platform/start-up-metrics';

export type StartUpMark = 'appRender' | 'providersMounted' | 'linkingResolved' | 'navigatorReady' | 'splashHidden';

const marks: Partial<Record<StartUpMark, number>> = {};

/** A mark is taken once: the start happens once. */
export function takeMark(mark: StartUpMark) {
  marks[mark] ??= performance.now();
}

/** Milliseconds between two moments of the start; nothing when one of them never came. */
export function between(start: StartUpMark | 'start', end: StartUpMark): number | undefined {
  const from = start === 'start' ? globalThis.__appStartTime : marks[start];
  const to = marks[end];
  return from === undefined || to === undefined ? undefined : to - from;
}

export const trackSplashScreenLinkingResolvedTime = () => takeMark('linkingResolved');
export const trackSplashScreenNavReadyTime = () => takeMark('navigatorReady');

export function sendSplashScreenMetrics() {
  takeMark('splashHidden');
  try {
    startUpMetrics.send({
      linkingMs: between('start', 'linkingResolved'),
      navReadyMs: between('start', 'navigatorReady'),
      splashMs: between('start', 'splashHidden'),
    });
  } catch {
    // Measuring must not disturb what it measures.
  }
}
