export type ToastPosition = 'top-center' | 'bottom-center';

/** What the queue needs to know of a toast; how it is drawn is the host's matter. */
export interface QueuedToast {
  /** Grows with every request, so that a replaced toast starts its time anew. */
  turn: number;
  id?: string;
  /** What the toast says. A text that is on its way already is not shown twice. */
  text: string;
  position: ToastPosition;
  /** Milliseconds; Infinity stays until it is dismissed. */
  duration: number;
}

/** More at once would cover what the member is doing. Toasts that stay take no turn from those that pass. */
const MOST_PASSING = 2;

const isSame = (one: QueuedToast, other: QueuedToast) =>
  one.id || other.id
    ? one.id === other.id
    : one.text !== '' && one.text === other.text && one.position === other.position;

/** Adds a toast at the end, or in the place of the one that it repeats. */
export function addToast<Toast extends QueuedToast>(toasts: readonly Toast[], toast: Toast): Toast[] {
  const place = toasts.findIndex((present) => isSame(present, toast));
  if (place < 0) return [...toasts, toast];
  return toasts.map((present, index) => (index === place ? toast : present));
}

/** The toasts that are on screen at one edge; the others wait until there is room. */
export function toastsOnScreen<Toast extends QueuedToast>(toasts: readonly Toast[], position: ToastPosition): Toast[] {
  let passing = 0;
  return toasts.filter((toast) => {
    if (toast.position !== position) return false;
    return toast.duration === Number.POSITIVE_INFINITY || ++passing <= MOST_PASSING;
  });
}

export interface DrawnToast<Toast> {
  toast: Toast;
  /** It has been dismissed and is on its way out of sight. */
  isLeaving: boolean;
}

/** What is drawn next: the toasts on screen, and in their old places those that still have to leave. */
export function withLeaving<Toast extends { key: string }>(
  drawn: readonly DrawnToast<Toast>[],
  onScreen: readonly Toast[],
): DrawnToast<Toast>[] {
  const present = new Map(onScreen.map((toast) => [toast.key, toast]));
  const kept = drawn.map(({ toast }) => {
    const next = present.get(toast.key);
    present.delete(toast.key);
    return { toast: next ?? toast, isLeaving: !next };
  });
  return [...kept, ...[...present.values()].map((toast) => ({ toast, isLeaving: false }))];
}
