import { Dimensions, type HostInstance } from 'react-native';

/** Called with the percentage of the view that is on screen, whenever it changes. */
export type VisibilityListener = (percent: number) => void;

/** How far inside each edge of the window a view has to be, in points. */
export type VisibilityInsets = Readonly<Record<'top' | 'bottom' | 'left' | 'right', number>>;

const POLL_MS = 250;

const checks = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

const overlap = (start: number, length: number, limit: number) =>
  length > 0 ? Math.max(0, Math.min(start + length, limit) - Math.max(start, 0)) / length : 0;

/** Phones have no visibility events, and a placement doesn't own its scroll view, so one timer measures all views. */
export function observeVisibility(
  view: HostInstance,
  listener: VisibilityListener,
  insets?: VisibilityInsets,
): () => void {
  const { top = 0, bottom = 0, left = 0, right = 0 } = insets ?? {};
  let last = 0;
  const check = () =>
    view.measureInWindow((x, y, width, height) => {
      const window = Dimensions.get('window');
      const across = overlap(x - left, width, window.width - left - right);
      const percent = Math.round(100 * across * overlap(y - top, height, window.height - top - bottom));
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
