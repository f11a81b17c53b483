import type { ReactNode } from 'react';
import { addToast, type QueuedToast, type ToastPosition } from './toast-queue';

export type ToastType = 'regular' | 'positive' | 'negative' | 'warning';

export interface ToastViewProps {
  title?: string;
  heading?: string;
  /** A kind that the kit doesn't know is drawn as a regular one. */
  type?: ToastType | (string & {});
  showClose?: boolean;
  icon?: ReactNode;
  onPress?: () => void;
  onClose?: () => void;
  rightElement?: ReactNode;
}

export interface ToastOptions {
  /** Milliseconds, 5000 when not given; a long text stays longer. Infinity stays until it is dismissed. */
  duration?: number;
  position?: ToastPosition;
  id?: string;
  /** Called once when the toast has left, by itself or not. */
  onDismiss?: () => void;
}

export interface Toast extends QueuedToast {
  /** Names the place on screen; a toast that replaces another keeps it. */
  key: string;
  /** When it was shown. */
  since: number;
  card?: ToastViewProps;
  /** Drawn in place of the kit's card. */
  node?: ReactNode;
  /** Filled with its kind's own strong color. */
  isRich?: boolean;
  onDismiss?: () => void;
}

const DEFAULT_DURATION = 5000;
/** For each character, which leaves slow readers the time to find the toast, too. */
const READING_MS = 70;

/** A text that is meant to be read stays until it can be. What is meant to be brief has a shorter time than usual. */
const timeFor = (text: string, duration: number) =>
  duration < DEFAULT_DURATION ? duration : Math.max(duration, text.length * READING_MS);

/** What a failure is told with. */
const FAILURE_TYPES: ToastViewProps['type'][] = ['negative', 'warning'];

let isSessionEnding = false;
let turn = 0;
let toasts: readonly Toast[] = [];
const followers = new Set<() => void>();

function change(next: readonly Toast[]) {
  toasts = next;
  for (const redraw of [...followers]) redraw();
}

function present(content: Pick<Toast, 'card' | 'node' | 'isRich'>, text: string, options: ToastOptions = {}): string {
  if (isSessionEnding && FAILURE_TYPES.includes(content.card?.type)) return '';
  const { position = 'top-center', id, onDismiss } = options;
  const duration = timeFor(text, options.duration ?? DEFAULT_DURATION);
  turn++;
  const queued = { turn, text, duration, position, id: id || undefined };
  const toast: Toast = { ...content, ...queued, key: `${turn}`, since: Date.now(), onDismiss };
  const next = addToast(toasts, toast);
  const place = next.indexOf(toast);
  toast.key = toasts[place]?.key ?? toast.key;
  change(next);
  return toast.key;
}

const textOf = ({ heading, title }: ToastViewProps) => [heading, title].filter(Boolean).join('. ');

/** Shows toasts in the host near the app's root. Holds no components, so any code may import it. */
export const toastPresenter = {
  /** The kit's card; returns what `dismiss` takes when the toast has no id. */
  show: (card: ToastViewProps, options?: ToastOptions) => present({ card }, textOf(card), options),
  /** A card of the caller's own. `text` is what a screen reader says. */
  custom: (node: ReactNode, { text = '', ...options }: ToastOptions & { text?: string } = {}) =>
    present({ node }, text, options),
  error: (heading: string, description?: string) => banner('negative', heading, description),
  info: (heading: string, description?: string) => banner('regular', heading, description),
  dismiss(id: string) {
    const toast = toasts.find((present) => present.id === id || present.key === id);
    if (!toast) return;
    change(toasts.filter((present) => present !== toast));
    toast.onDismiss?.();
  },
  /** For a new attempt, whose progress and receipt an earlier failure would seem to deny. Newer ones are still unread. */
  dismissFailures(readingMs: number) {
    const latest = Date.now() - readingMs;
    for (const { key, card, duration, since } of toasts) {
      const isPassingFailure = FAILURE_TYPES.includes(card?.type) && duration !== Number.POSITIVE_INFINITY;
      if (isPassingFailure && since <= latest) toastPresenter.dismiss(key);
    }
  },
  /**
   * For a sign-out. Toasts without a time limit tell of a member whom the next one must not hear of. And the changes that
   * are still on their way are given up: the screens that wait for them would call that a failure at once, although the
   * service may well carry them out.
   */
  endSession() {
    for (const { key, duration } of toasts) if (duration === Number.POSITIVE_INFINITY) toastPresenter.dismiss(key);
    isSessionEnding = true;
    setTimeout(() => {
      isSessionEnding = false;
    });
  },
};

function banner(type: ToastType, heading: string, description?: string) {
  const card = description ? { type, heading, title: description } : { type, title: heading };
  return present({ card, isRich: type === 'negative' }, textOf(card));
}

export const presentedToasts = () => toasts;

export function followToasts(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}
