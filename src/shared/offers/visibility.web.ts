import { PERCENT_THRESHOLDS } from '@core/features/placements/viewability';
import type { HostInstance } from 'react-native';
import type { VisibilityInsets, VisibilityListener } from './visibility';

const threshold = [0, ...PERCENT_THRESHOLDS.map((percent) => percent / 100)];

export function observeVisibility(
  view: HostInstance,
  listener: VisibilityListener,
  insets?: VisibilityInsets,
): () => void {
  const { top = 0, bottom = 0, left = 0, right = 0 } = insets ?? {};
  const observer = new IntersectionObserver(
    // Rounded up, so that a view's first sliver counts.
    (entries) => listener(Math.ceil(100 * (entries.at(-1)?.intersectionRatio ?? 0))),
    { threshold, rootMargin: [top, right, bottom, left].map((inset) => `${-inset}px`).join(' ') },
  );
  observer.observe(view as unknown as Element);
  return () => observer.disconnect();
}
