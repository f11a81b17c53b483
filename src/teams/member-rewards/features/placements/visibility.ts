import { Dimensions, type HostInstance } from 'react-native';

/** Called with the percentage of the view that is on screen, whenever it changes. */
export type VisibilityListener = (percent: number) => void;

const POLL_MS = 250;

const checks = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

const overlap = (start: number, length: number, limit: number) =>
  length > 0 ? Math.max(0, Math.min(start + length, limit) - Math.max(start, 0)) / length : 0;

/** Phones have no visibility events, and a placement doesn't own its scroll view, so one timer measures all views. */
export function observeVisibility(view: HostInstance, listener: VisibilityListener): () => void {
  let last = 0;
  const check = () =>
    view.measureInWindow((x, y, width, height) => {
      const window = Dimensions.get('window');
      const percent = Math.round(100 * overlap(x, width, window.width) * overlap(y, height, window.height));
      if (percent === last || !checks.has(check)) return;
      last = percent;
      listener(percent);
    });
  checks.add(check);
  timer ??= setInterval(() => {
    for (const each of checks) each();
  }, POLL_MS);

  return () => {
    checks.delete(check);
    if (checks.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}
