import { on } from '@core/services/events/event-bus';
import { useSyncExternalStore } from 'react';

interface LinkingSheets {
  open?: 'enrollment' | 'error';
  /** Kept while the error sheet slides away. */
  errorMessage?: string;
  /** The partner that the error is about. */
  lpid?: string;
}

// Outside any screen, because the linking screen closes before its error is shown.
let sheets: LinkingSheets = {};
const listeners = new Set<() => void>();

function update(change: LinkingSheets) {
  sheets = { ...sheets, ...change };
  for (const listener of [...listeners]) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export const useLinkingSheets = () => useSyncExternalStore(subscribe, () => sheets);

/** Whether a screen that shows these is open, in sight or under another. */
export const hasLinkingSheets = () => listeners.size > 0;

export const openLoyaltyEnrollmentSheet = () => update({ open: 'enrollment' });
export const openPartnerEnrollmentErrorSheet = (errorMessage: string, lpid?: string) =>
  update({ open: 'error', errorMessage, lpid });
export const closeLinkingSheets = () => update({ open: undefined });

export function dismissLoyaltyEnrollmentSheet() {
  if (sheets.open === 'enrollment') closeLinkingSheets();
}

on('onSessionEnded', closeLinkingSheets);
