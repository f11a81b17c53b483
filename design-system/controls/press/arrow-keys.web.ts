import type { KeyboardEvent } from 'react';

const steps: Record<string, number> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 };
const entries = ['menuitem', 'menuitemradio', 'menuitemcheckbox', 'option', 'tab', 'radio'].map(
  (role) => `[role="${role}"]:not([aria-disabled="true"])`,
);

const entriesOf = (container: Element) => [...container.querySelectorAll<HTMLElement>(entries.join())];

function target(all: HTMLElement[], key: string): HTMLElement | undefined {
  const at = all.indexOf(document.activeElement as HTMLElement);
  if (key === 'Home') return all[0];
  if (key === 'End') return all.at(-1);
  const step = steps[key];
  if (step) return all[(at + step + all.length) % all.length];
  if (key.length !== 1 || key === ' ') return undefined;
  const inOrder = [...all.slice(at + 1), ...all.slice(0, at + 1)];
  return inOrder.find((entry) => entry.textContent?.trim().toLowerCase().startsWith(key.toLowerCase()));
}

type KeyPress = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'preventDefault'>;

export function moveByKey(container: Element, event: KeyPress) {
  if (event.ctrlKey || event.metaKey || event.altKey) return;
  // Tabs stand side by side. Up and down scroll the page, also after a press on a tab.
  if (container.getAttribute('role') === 'tablist' && /^Arrow(Up|Down)$/.test(event.key)) return;
  const next = target(entriesOf(container), event.key);
  if (!next) return;
  event.preventDefault();
  next.focus();
}

/** For what holds menu items, options, tabs or radios: arrows, Home, End and first letters move between them. */
export function moveFocusByArrows(): object {
  return { onKeyDown: (event: KeyboardEvent) => moveByKey(event.currentTarget, event) };
}

/** Moves the focus into a list that has opened: to what is chosen, else to its first entry. */
export function focusChosen(container: unknown) {
  const list = container as HTMLElement | null;
  if (!list?.querySelector) return;
  const chosen = list.querySelector<HTMLElement>('[aria-selected="true"], [aria-checked="true"]');
  (chosen ?? entriesOf(list)[0])?.focus({ preventScroll: !chosen });
}
